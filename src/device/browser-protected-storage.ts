import { finished, openDatabase } from './browser-database';
import type { ProtectedStorage } from './protected-storage';

interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

/**
 * Keeps values encrypted in the browser's database, beside a key that scripts can use but never
 * read out.
 */
export async function openProtectedStorage(): Promise<ProtectedStorage> {
  const database = await openDatabase('velo-protected');
  const run = <T>(mode: IDBTransactionMode, work: (values: IDBObjectStore) => IDBRequest<T>) =>
    finished(work(database.transaction('values', mode).objectStore('values')));

  // Two tabs may open the store at once: the key that was stored first is everybody's.
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  await run('readwrite', (values) => values.add(fresh, '')).catch(() => undefined);
  const key = await run('readonly', (values) => values.get('') as IDBRequest<CryptoKey>);

  return {
    async getItem(name) {
      const sealed = await run(
        'readonly',
        (values) => values.get(name) as IDBRequest<Sealed | undefined>,
      );
      if (!sealed) return null;
      const text = await crypto.subtle.decrypt(
        { name: 'AES-GCM', iv: sealed.iv },
        key,
        sealed.data,
      );
      return new TextDecoder().decode(text);
    },
    async setItem(name, value) {
      const iv = crypto.getRandomValues(new Uint8Array(12));
      const text = new TextEncoder().encode(value);
      const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, text);
      await run('readwrite', (values) => values.put({ iv, data } satisfies Sealed, name));
    },
    async removeItem(name) {
      await run('readwrite', (values) => values.delete(name));
    },
  };
}
