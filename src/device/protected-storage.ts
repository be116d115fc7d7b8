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
  return (store ??= Capacitor.isNativePlatform()
    ? import('@aparajita/capacitor-secure-storage').then(({ SecureStorage }) => SecureStorage)
    : import('./browser-protected-storage').then((browser) => browser.openProtectedStorage()));
}
