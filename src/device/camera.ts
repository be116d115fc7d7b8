import { Camera } from '@capacitor/camera';

/** Enough to tell a face, and quickly sent. */
const longestSide = 1280;

const options = { targetWidth: longestSide, targetHeight: longestSide, webUseInput: true };

/** Takes a photo with the camera; a browser lets the user choose a file. Undefined when cancelled. */
export const takePhoto = () => readPhoto(async () => Camera.takePhoto(options));

/** Lets the user choose a photo of the device. Undefined when cancelled. */
export const choosePhoto = () =>
  readPhoto(async () => (await Camera.chooseFromGallery(options)).results[0]);

/** What the camera sees, until its tracks are stopped. Fails when the user does not allow it. */
export const openCamera = () =>
  navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });

/** "data:image/jpeg;base64,...", to show a photo or to send it as text. */
export function dataAddress(photo: Blob) {
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error!);
    reader.readAsDataURL(photo);
  });
}

async function readPhoto(pick: () => Promise<{ webPath?: string }>): Promise<File | undefined> {
  try {
    const { webPath } = await pick();
    const photo = await (await fetch(webPath!)).blob();
    URL.revokeObjectURL(webPath!);
    return new File([await asJpeg(photo)], `${Date.now()}.jpg`, { type: 'image/jpeg' });
  } catch (reason) {
    console.info('No photo:', reason);
    return undefined;
  }
}

/** Browsers hand over any kind of picture in any size. Fails when it can't be drawn. */
export async function asJpeg(photo: Blob) {
  const picture = await createImageBitmap(photo);
  const scale = Math.min(1, longestSide / Math.max(picture.width, picture.height));
  if (scale === 1 && photo.type === 'image/jpeg') return photo;
  const canvas = new OffscreenCanvas(picture.width * scale, picture.height * scale);
  const context = canvas.getContext('2d')!;
  // What is transparent would turn black.
  context.fillStyle = '#fff';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return canvas.convertToBlob({ type: 'image/jpeg', quality: 1 });
}
