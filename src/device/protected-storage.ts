import { Capacitor } from '@capacitor/core';

/** Secrets on this device: the phone's own key store, or values encrypted by the browser. */
export interface ProtectedStorage {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
}

let store: Promise<ProtectedStorage> | undefined;

/** Loaded when first needed: a visitor who has not signed in has no secrets. */
export function protectedStorage() {
  store ??= open();
  // A browser may have no network just then: whoever needs it next tries again.
  store.catch(() => (store = undefined));
  return store;
}

async function open(): Promise<ProtectedStorage> {
  if (Capacitor.isNativePlatform()) return openKeyStore();
  return (await import('./browser-protected-storage')).openProtectedStorage();
}

async function openKeyStore(): Promise<ProtectedStorage> {
  const { KeychainAccess, SecureStorage } = await import('@aparajita/capacitor-secure-storage');
  // A bus tells where it is while the phone is locked. Backups must not carry secrets elsewhere.
  await SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlockThisDeviceOnly);
  // A promise can't end with a plugin: it has every method one asks for, also that of a promise.
  return {
    getItem: (key) => SecureStorage.getItem(key),
    setItem: (key, value) => SecureStorage.setItem(key, value),
    removeItem: (key) => SecureStorage.removeItem(key),
  };
}
