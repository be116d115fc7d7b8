/*
 * Brings the body of a request, whatever its content type, into one shape of text fields, raw body
 * and files.
 */
import type { Call } from './answers.ts';

type Body = Pick<Call, 'fields' | 'body' | 'files'>;

/** Reads JSON, forms and bare texts alike. */
export async function readBody(request: Request): Promise<Body> {
  const type = request.headers.get('content-type') ?? '';
  if (type.includes('form')) return readForm(await request.formData());
  const text = await request.text();
  // An empty body stays an empty text, since JSON.parse would throw on it. Broken JSON does throw,
  // and the caller gets the error.
  const body: unknown = text && type.includes('json') ? JSON.parse(text) : text;
  const values = body && typeof body === 'object' ? Object.entries(body) : [];
  return { fields: textFields(values), body, files: [] };
}

function readForm(form: FormData): Body {
  const entries = [...form];
  return {
    fields: textFields(entries),
    body: undefined,
    files: entries.filter((entry): entry is [string, File] => entry[1] instanceof File),
  };
}

/** Numbers and switches become text, since the app sends the same id now so, now so. */
function textFields(entries: [string, unknown][]): Record<string, string> {
  // Nested objects, lists and files are left out here; they are found in body or files.
  const plain = entries.filter(([, value]) => value !== null && typeof value !== 'object');
  const fields = Object.fromEntries(plain.map(([name, value]) => [name, String(value)]));
  // A missing field reads as an empty text, not undefined. The hasOwn test keeps inherited names
  // such as "toString" from passing as fields.
  return new Proxy(fields, {
    get: (all, name: string) => (Object.hasOwn(all, name) ? all[name] : ''),
  });
}
