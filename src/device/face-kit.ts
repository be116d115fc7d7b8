/** Somebody in a picture. The place of the face is given in parts of the picture's width and height. */
export interface NamedFace {
  name: string;
  left: number;
  top: number;
  width: number;
  height: number;
}

/** How unlike two faces of one person may be. */
const threshold = 0.5;

/** The kit is larger than the whole app: it and its models load with the first use. */
async function loadKit() {
  const kit = await import('@vladmandic/face-api');
  const { ssdMobilenetv1, faceLandmark68Net, faceRecognitionNet } = kit.nets;
  const needed = [ssdMobilenetv1, faceLandmark68Net, faceRecognitionNet];
  await Promise.all(
    needed.filter((net) => !net.isLoaded).map((net) => net.loadFromUri('assets/models')),
  );
  return kit;
}

/**
 * Prepares to tell people from each other within the app itself, without the cloud. The function
 * that comes back finds the faces in a photo, given by its address, or in the current frame of a
 * video. Whoever is not among the `known` is "unknown".
 */
export async function learnFaces(known: readonly { name: string; photo: string }[]) {
  const kit = await loadKit();
  const learned = await Promise.all(
    known.map(async ({ name, photo }) => {
      const picture = await kit.fetchImage(photo);
      const face = await kit.detectSingleFace(picture).withFaceLandmarks().withFaceDescriptor();
      if (!face) throw new Error(`no faces detected for ${name}`);
      return new kit.LabeledFaceDescriptors(name, [face.descriptor]);
    }),
  );
  const matcher = learned.length ? new kit.FaceMatcher(learned, threshold) : undefined;

  return async (source: string | HTMLVideoElement): Promise<NamedFace[]> => {
    const picture = typeof source === 'string' ? await kit.fetchImage(source) : source;
    const faces = await kit.detectAllFaces(picture).withFaceLandmarks().withFaceDescriptors();
    return faces.map(({ detection, descriptor }) => {
      const { left, top, width, height } = detection.relativeBox;
      const name = matcher?.findBestMatch(descriptor).label ?? 'unknown';
      return { name, left, top, width, height };
    });
  };
}
