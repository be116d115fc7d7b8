import { Capacitor } from '@capacitor/core';
import { finished, openDatabase } from './browser-database';
import { storage } from './storage';

let database: Promise<IDBDatabase> | undefined;

/**
 * Values that stay even when the app is killed right after a change has ended:
 *
 *     const queue = await lastingStorage.change<Queue>('queue', (queue) => [...(queue ?? []), entry]);
 *
 * A phone has written what `storage` keeps before it ends an app. A browser takes seconds for that,
 * and then forgets the latest of it; its database does not.
 */
export const lastingStorage = {
  /** Takes null for what nobody has written yet. One change of a key must follow the other. */
  change<Value>(key: string, change: (value: Value | null) => Value): Promise<Value> {
    return (Capacitor.isNativePlatform() ? changeOnPhone : changeInBrowser)(key, change);
  },
};

async function changeOnPhone<Value>(key: string, change: (value: Value | null) => Value) {
  const stored = (await storage.read(key)) as Value | null;
  const value = change(stored);
  if (value !== stored) await storage.write(key, value);
  return value;
}

async function changeInBrowser<Value>(key: string, change: (value: Value | null) => Value) {
  // An earlier version kept it there. It counts only until something newer is written.
  const older = (await storage.read(key)) as Value | null;
  database ??= openDatabase('velo');
  const transaction = (await database).transaction('values', 'readwrite', { durability: 'strict' });
  const written = new Promise((resolve, reject) => {
    transaction.oncomplete = resolve;
    transaction.onabort = () => reject(transaction.error ?? new Error('Nothing was written.'));
  });
  const values = transaction.objectStore('values');
  const stored = (await finished(values.get(key) as IDBRequest<Value | undefined>)) ?? older;
  const value = change(stored);
  if (value !== stored) values.put(value, key);
  await written;
  if (older !== null && value !== older) await storage.remove(key);
  return value;
}
