/*
 * Plays a face recognition service over HTTP, with collections kept in memory and photos read from
 * the object store or from the request itself. `answer` checks the signature, picks the operation
 * by a header and turns known errors into refusals. The operations share `collections`, where
 * `IndexFaces` files each face under the person whom `look` made out, and `SearchFaces` later
 * compares those persons. A collection has to be created before faces can be indexed, listed,
 * searched or deleted in it.
 */
import { createHash, randomUUID } from 'node:crypto';
import type { ObjectStore } from './object-store.ts';
import { SignatureError, checkSignature } from './signature.ts';

interface Face {
  FaceId: string;
  ImageId: string;
  ExternalImageId?: string;
  /** In parts of the photo's width and height. */
  BoundingBox: { Left: number; Top: number; Width: number; Height: number };
  Confidence: number;
}

/** What the operations are asked; each reads its own part. */
interface Asked {
  CollectionId: string;
  ExternalImageId?: string;
  FaceId: string;
  FaceIds: string[];
  /**
   * `Bytes` is base64. Where both are given, `S3Object` wins.
   */
  Image: { Bytes?: string; S3Object?: { Bucket: string; Name: string } };
  NextToken?: string;
}

class Failure extends Error {
  readonly type: string;

  constructor(type: string, message: string) {
    super(message);
    this.type = type;
  }
}

/** Small, so that nobody takes the first page for the whole list. */
const pageSize = 10;

/**
 * A cloud face service in memory. It can't see: whoever is on a photo is on no other photo, unless
 * the file ends in names, as in "faces:Anna,Ben".
 */
export class FaceService {
  private readonly store: ObjectStore;
  /** By id, the faces of each with the name of the person. */
  readonly collections = new Map<string, Map<Face, string>>();

  constructor(store: ObjectStore) {
    this.store = store;
  }

  async answer(request: Request): Promise<Response> {
    // Read as raw bytes, since the signature is checked against the content before anything parses
    // it.
    const content = new Uint8Array(await request.arrayBuffer());
    const name = request.headers.get('x-amz-target') ?? '';
    try {
      checkSignature(request, content, this.store.keys, 'rekognition');
      // "RekognitionService.ListFaces" becomes "ListFaces". A request without the header ends up
      // as an unknown operation.
      const operation = this.operations[name.replace('RekognitionService.', '')];
      if (!operation) throw new Failure('UnknownOperationException', name);
      return Response.json(operation(JSON.parse(new TextDecoder().decode(content)) as Asked));
    } catch (error) {
      if (error instanceof SignatureError) return refusal(error.code, error.message);
      if (error instanceof Failure) return refusal(error.type, error.message);
      // Anything else, such as a body that is not JSON, is left to the caller and doesn't become a
      // refusal.
      throw error;
    }
  }

  private readonly operations: Partial<Record<string, (asked: Asked) => object>> = {
    ListCollections: ({ NextToken }) => {
      const [CollectionIds, next] = pageOf([...this.collections.keys()], NextToken);
      return { CollectionIds, NextToken: next };
    },
    CreateCollection: ({ CollectionId }) => {
      if (this.collections.has(CollectionId)) {
        throw new Failure('ResourceAlreadyExistsException', 'The collection exists already.');
      }
      this.collections.set(CollectionId, new Map());
      return { StatusCode: 200 };
    },
    DeleteCollection: ({ CollectionId }) => {
      // Called just for its error: `delete` on a map would pass over a missing collection in
      // silence.
      this.facesIn(CollectionId);
      this.collections.delete(CollectionId);
      return { StatusCode: 200 };
    },
    DetectFaces: ({ Image }) => ({ FaceDetails: this.look(Image).map(([, place]) => place) }),
    IndexFaces: ({ CollectionId, ExternalImageId, Image }) => {
      const faces = this.facesIn(CollectionId);
      // One id for the whole photo, while each face on it gets its own.
      const ImageId = randomUUID();
      const FaceRecords = this.look(Image).map(([person, place]) => {
        const Face = { FaceId: randomUUID(), ImageId, ExternalImageId, ...place };
        // The face object itself is the key, so `DeleteFaces` has to find these very objects
        // before it can remove them.
        faces.set(Face, person);
        return { Face };
      });
      return { FaceRecords };
    },
    ListFaces: ({ CollectionId, NextToken }) => {
      const [Faces, next] = pageOf([...this.facesIn(CollectionId).keys()], NextToken);
      return { Faces, NextToken: next };
    },
    DeleteFaces: ({ CollectionId, FaceIds }) => {
      const faces = this.facesIn(CollectionId);
      // Ids that are not in the collection are passed over, and the answer names just the faces
      // that were removed.
      const deleted = [...faces.keys()].filter(({ FaceId }) => FaceIds.includes(FaceId));
      for (const face of deleted) faces.delete(face);
      return { DeletedFaces: deleted.map(({ FaceId }) => FaceId) };
    },
    SearchFaces: ({ CollectionId, FaceId }) => {
      const faces = [...this.facesIn(CollectionId)];
      const searched = faces.find(([face]) => face.FaceId === FaceId);
      if (!searched) throw new Failure('InvalidParameterException', 'The face is not there.');
      // Compares the persons, not the pictures. The searched face is left out by identity, which
      // works because both steps use the same array of entries.
      const alike = faces.filter((other) => other[1] === searched[1] && other !== searched);
      const FaceMatches = alike.map(([Face]) => ({ Similarity: 99.5, Face }));
      return { SearchedFaceId: FaceId, FaceMatches };
    },
  };

  private facesIn(collection: string) {
    const faces = this.collections.get(collection);
    if (!faces) throw new Failure('ResourceNotFoundException', 'There is no such collection.');
    return faces;
  }

  /** Who is on a photo, side by side. */
  private look({ Bytes, S3Object }: Asked['Image']) {
    const file = S3Object && this.store.files.get(`${S3Object.Bucket}/${S3Object.Name}`);
    if (S3Object && !file) throw new Failure('InvalidS3ObjectException', 'There is no such photo.');
    // With neither source the photo is empty, and still counts as one person, named by the hash of
    // nothing.
    const photo = Buffer.from(file?.content ?? Buffer.from(Bytes ?? '', 'base64'));
    // Looks at the last 1000 bytes alone. Latin-1 makes one character of each byte, so no photo
    // fails to decode, but `\w` knows plain letters only: an accented one ends the list.
    const names = /faces:([\w ,]*)/.exec(photo.subarray(-1000).toString('latin1'))?.[1];
    // Without "faces:" the hash of the content is the person, so the same photo sent twice shows
    // the same one. "faces:" with no name after it gives an empty text, which the filter drops: a
    // photo of nobody.
    const people = names?.split(',') ?? [createHash('sha256').update(photo).digest('hex')];
    // Each name gets an equal strip. For "faces:Anna,Ben" it is 0.5 wide: Anna's box begins at
    // 0.1, Ben's at 0.6, and both are 0.3 wide.
    const room = 1 / people.length;
    return people
      .filter(Boolean)
      .map((person, index): [string, Omit<Face, 'FaceId' | 'ImageId'>] => [
        person.trim(),
        {
          BoundingBox: { Left: (index + 0.2) * room, Top: 0.2, Width: 0.6 * room, Height: 0.6 },
          Confidence: 99.9,
        },
      ]);
  }
}

/**
 * The token is the index at which the page begins. Of 25 items the first page hands out "10", the
 * second "20", and the third has five items and no token. Exactly ten items give no token either.
 */
function pageOf<T>(items: T[], token = '0'): [items: T[], next?: string] {
  const end = Number(token) + pageSize;
  return [items.slice(Number(token), end), end < items.length ? String(end) : undefined];
}

function refusal(type: string, message: string) {
  return Response.json({ __type: type, message }, { status: 400 });
}
