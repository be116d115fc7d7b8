import { Service, inject } from '@angular/core';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { Texts } from '../core/texts';
import { phone } from '../device/phone';

/** Takes a photo or a video from the device, and draws a small picture of a video. */
@Service()
export class VideoCaptureProvider {
  private readonly sheets = inject(ActionSheetController);
  private readonly texts = inject(Texts);
  private isAsking = false;

  /**
   * Lets the user choose a file, or use the camera. Undefined when that is cancelled; some browsers
   * don't tell of it, and then it never ends.
   */
  async promptForVideo(): Promise<File | undefined> {
    // Elsewhere the chooser itself offers the camera.
    if (phone.platform() !== 'android') return chooseFile();
    // A second tap comes before the sheet stands there.
    if (this.isAsking) return undefined;
    this.isAsking = true;
    let file: Promise<File | undefined> | undefined;
    // The chooser opens only during a tap.
    const source = (text: string, camera?: string) => ({
      text,
      handler: () => void (file = chooseFile(camera)),
    });
    const sheet = await this.sheets.create({
      header: this.texts.get('admin_activity.source'),
      buttons: [
        source(this.texts.get('admin_activity.choose')),
        source(this.texts.get('admin_activity.take_photo'), 'image/*'),
        source(this.texts.get('admin_activity.take_video'), 'video/*'),
        { text: this.texts.get('app.cancel'), role: 'cancel' },
      ],
    });
    await sheet.present();
    await sheet.onDidDismiss();
    this.isAsking = false;
    return file;
  }

  /** The video's first frame in its full size, as the address of a PNG picture. */
  async generateThumbnail(video: File) {
    const player = document.createElement('video');
    const address = URL.createObjectURL(video);
    try {
      await new Promise((resolve, reject) => {
        player.oncanplay = resolve;
        player.onerror = () => reject(new Error(player.error?.message));
        player.muted = true;
        player.playsInline = true;
        player.preload = 'auto';
        player.src = address;
      });
      const canvas = document.createElement('canvas');
      canvas.width = player.videoWidth;
      canvas.height = player.videoHeight;
      canvas.getContext('2d')!.drawImage(player, 0, 0);
      return canvas.toDataURL();
    } finally {
      player.removeAttribute('src');
      URL.revokeObjectURL(address);
    }
  }
}

/** With a kind of `camera` it opens at once, for photos or for videos. */
function chooseFile(camera?: string) {
  return new Promise<File | undefined>((resolve) => {
    const field = document.createElement('input');
    field.type = 'file';
    if (camera) {
      field.accept = camera;
      field.capture = 'environment';
    }
    field.onchange = () => resolve(field.files?.[0]);
    field.oncancel = () => resolve(undefined);
    field.click();
  });
}
