/*
 * Keeps files in a map and answers HTTP requests about them in the manner of a cloud store. A GET
 * or HEAD goes straight to read; other methods must pass checkSignature before write sees them.
 * Refusals come back as XML with a code, through failure.
 */
import { createHash, randomBytes } from 'node:crypto';
import { type Keys, SignatureError, checkSignature } from './signature.ts';

interface StoredFile {
  content: Uint8Array<ArrayBuffer>;
  type: string;
  etag: string;
}

/** A cloud object store in memory. Anybody may read; writing takes a request signed with the keys. */
export class ObjectStore {
  /** New for every run. */
  readonly keys: Keys = {
    accessKey: `AKIA${randomBytes(8).toString('hex').toUpperCase()}`,
    secretKey: randomBytes(30).toString('base64url'),
  };
  /** By "BUCKET/KEY". */
  readonly files = new Map<string, StoredFile>();

  put(name: string, content: Uint8Array<ArrayBuffer>, type: string) {
    // The quotes belong to the value, since HTTP wants an ETag in quotes.
    const etag = `"${createHash('md5').update(content).digest('hex')}"`;
    this.files.set(name, { content, type: type || 'application/octet-stream', etag });
    return etag;
  }

  /** Answers a request about the file `name`. */
  async answer(request: Request, name: string): Promise<Response> {
    if (request.method === 'GET' || request.method === 'HEAD') return this.read(request, name);
    // A request's body can be read only once, so the bytes are taken here and handed both to the
    // signature check and to write.
    const content = new Uint8Array(await request.arrayBuffer());
    try {
      checkSignature(request, content, this.keys, 's3');
    } catch (error) {
      // Only a refused signature becomes a 403; other errors go on to the caller.
      if (error instanceof SignatureError) return failure(403, error.code, error.message);
      throw error;
    }
    return this.write(request, name, content);
  }

  private read({ method, headers }: Request, name: string) {
    const file = this.files.get(name);
    if (!file) return failure(404, 'NoSuchKey', 'The specified key does not exist.');
    // Players ask for a video piece by piece.
    const [, first, last] = /^bytes=(\d+)-(\d*)$/.exec(headers.get('range') ?? '') ?? [];
    const start = Number(first ?? 0);
    // The last byte of a range is included but the end of subarray is not, hence the + 1:
    // "bytes=0-99" gives subarray(0, 100). An open range such as "bytes=100-" runs to the end of
    // the file, and without a range the whole file is taken.
    const content = file.content.subarray(start, last ? Number(last) + 1 : undefined);
    // Counted from what was really cut out, as a range may reach past the end. For a file of 1000
    // bytes, "bytes=900-2000" gives 100 bytes and "bytes 900-999/1000".
    const end = start + content.length;
    return new Response(method === 'HEAD' ? null : content, {
      status: first ? 206 : 200,
      headers: {
        'accept-ranges': 'bytes',
        'content-type': file.type,
        'content-length': String(content.length),
        ...(first && { 'content-range': `bytes ${start}-${end - 1}/${file.content.length}` }),
        etag: file.etag,
        // A page that somebody hands in lies on the app's own host, and could read the token there.
        'content-security-policy': "script-src 'none'",
      },
    });
  }

  private write({ method, headers }: Request, name: string, content: Uint8Array<ArrayBuffer>) {
    if (method === 'PUT') {
      // With this header the client asks to create a file but not to replace one.
      if (headers.get('if-none-match') === '*' && this.files.has(name)) {
        return failure(412, 'PreconditionFailed', 'There is a file of this name already.');
      }
      const etag = this.put(name, content, headers.get('content-type') ?? '');
      return new Response(null, { headers: { etag } });
    }
    if (method === 'DELETE') {
      // Deleting a name that is not there gets a 204 as well.
      this.files.delete(name);
      return new Response(null, { status: 204 });
    }
    return failure(405, 'MethodNotAllowed', 'The specified method is not allowed here.');
  }
}

function failure(status: number, code: string, message: string) {
  const xml = `<?xml version="1.0" encoding="UTF-8"?>\n<Error><Code>${code}</Code><Message>${message}</Message></Error>`;
  return new Response(xml, { status, headers: { 'content-type': 'application/xml' } });
}
