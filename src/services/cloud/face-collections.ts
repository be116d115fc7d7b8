import { Service, inject } from '@angular/core';
import { Session } from '../../core/session';
import { settings } from '../../settings';
import { sendSigned } from './signed-request';

/** A photo for the face service: itself in Base64, or its place in the cloud store. */
export type Picture = { Bytes: string } | { S3Object: { Bucket: string; Name: string } };

/** Where a face is, in parts of the photo's width and height. */
export interface BoundingBox {
  Left: number;
  Top: number;
  Width: number;
  Height: number;
}

export interface Face {
  FaceId: string;
  BoundingBox: BoundingBox;
  /** Id of the student whose face it is. */
  ExternalImageId?: string;
}

interface Page {
  /** Where the next page starts; missing on the last. */
  NextToken?: string;
}

/** The cloud's face service, which knows the students of each section in a collection of its own. */
@Service()
export class FaceCollections {
  private readonly session = inject(Session);

  async collectionOf(batchId: string) {
    const { bucket } = await this.session.read('bucket');
    return `${bucket}-batch-${batchId}`;
  }

  async exists(collection: string) {
    const pages = await this.askAll<{ CollectionIds: string[] }>('ListCollections', {});
    return pages.some(({ CollectionIds }) => CollectionIds.includes(collection));
  }

  create(collection: string) {
    return this.ask('CreateCollection', { CollectionId: collection });
  }

  /** Forgets all faces in it, too. */
  delete(collection: string) {
    return this.ask('DeleteCollection', { CollectionId: collection });
  }

  async countFaces(picture: Picture) {
    const { FaceDetails } = await this.ask<{ FaceDetails: unknown[] }>('DetectFaces', {
      Attributes: ['DEFAULT'],
      Image: picture,
    });
    return FaceDetails.length;
  }

  /** Adds all faces of a photo to the collection, as those of the student if one is named. */
  async addFaces(collection: string, picture: Picture, studentId?: string | number) {
    const { FaceRecords } = await this.ask<{ FaceRecords: { Face: Face }[] }>('IndexFaces', {
      CollectionId: collection,
      DetectionAttributes: [],
      // It takes text only, and some servers number their students.
      ExternalImageId: studentId?.toString(),
      Image: picture,
    });
    return FaceRecords.map(({ Face }) => Face);
  }

  async facesIn(collection: string) {
    const pages = await this.askAll<{ Faces: Face[] }>('ListFaces', { CollectionId: collection });
    return pages.flatMap(({ Faces }) => Faces);
  }

  async deleteFaces(collection: string, faces: readonly Face[]) {
    if (!faces.length) return;
    const FaceIds = faces.map(({ FaceId }) => FaceId);
    await this.ask('DeleteFaces', { CollectionId: collection, FaceIds });
  }

  /** The faces in the collection that look like one of them, the most alike first. */
  async findAlike(collection: string, { FaceId }: Face) {
    const { FaceMatches } = await this.ask<{ FaceMatches: { Face: Face }[] }>('SearchFaces', {
      CollectionId: collection,
      FaceId,
      FaceMatchThreshold: 90,
    });
    return FaceMatches.map(({ Face }) => Face);
  }

  private async askAll<Reply extends object>(operation: string, body: object) {
    const pages: (Reply & Page)[] = [];
    do {
      const NextToken = pages.at(-1)?.NextToken;
      pages.push(await this.ask<Reply & Page>(operation, { ...body, NextToken }));
    } while (pages.at(-1)?.NextToken);
    return pages;
  }

  private async ask<Reply>(operation: string, body: object, attempt = 1): Promise<Reply> {
    const keys = await this.session.read(
      'accesskey_face_recognition',
      'secretkey_face_recognition',
    );
    const response = await sendSigned(
      'rekognition',
      {
        accessKeyId: keys.accesskey_face_recognition,
        secretAccessKey: keys.secretkey_face_recognition,
      },
      settings.faceService,
      {
        method: 'POST',
        headers: {
          'content-type': 'application/x-amz-json-1.1',
          'x-amz-target': `RekognitionService.${operation}`,
        },
        body: JSON.stringify(body),
      },
    );
    const reply = (await response.json()) as Reply & { __type?: string; message?: string };
    // Somebody else may create the same collection at the same moment.
    if (response.ok || reply.__type?.includes('ResourceAlreadyExists')) return reply;
    // The service takes only a few requests a second, and a section's photos come all at once.
    if (attempt < 8 && /Throttling|ThroughputExceeded/.test(reply.__type ?? '')) {
      await new Promise((go) => setTimeout(go, Math.random() * 200 * 2 ** attempt));
      return this.ask(operation, body, attempt + 1);
    }
    throw new Error(`${operation}: ${reply.__type} ${reply.message}`);
  }
}
