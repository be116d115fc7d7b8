import { Service, inject } from '@angular/core';
import { Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';
import type { CameraCapture } from './attendance-provider';

/** Tells the server of faces that the cloud's face service now knows. */
export interface FaceDataRecord {
  user_data: {
    /** The photo: its key in the cloud store, or the name alone of a profile photo. */
    face_image: string;
    user_id: string;
    /** Id of the face at the face service. */
    face_data: string;
    /** "1" for a profile photo, "2" for one taken for this. */
    imported_image_folder: '1' | '2';
  }[];
}

/** Requests about the faces by which students are recognised, and about the institute's camera. */
@Service()
export class FaceRecognitionProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  postingFaceData(record: FaceDataRecord, token: string) {
    return this.requests.post(this.url.getPostFaceDataUrl(), record, { token });
  }

  getStreamVideo() {
    return this.requests.get(this.url.getCCTVVideoUrl());
  }

  getStreamImage() {
    return this.requests.get(this.url.getCCTVCameraUrl<CameraCapture>());
  }
}
