import { Capacitor } from '@capacitor/core';
import { Preferences } from '@capacitor/preferences';

const phoneStore = {
  read: async (key: string) => (await Preferences.get({ key })).value,
  write: (key: string, value: string) => Preferences.set({ key, value }),
  remove: (key: string) => Preferences.remove({ key }),
};

/** What the plugin does in a browser, where it would load a file for it before anything can show. */
const nameOf = (key: string) => `CapacitorStorage.${key}`;
const browserStore = {
  read: (key: string) => localStorage.getItem(nameOf(key)),
  write: (key: string, value: string) => localStorage.setItem(nameOf(key), value),
  remove: (key: string) => localStorage.removeItem(nameOf(key)),
};

const isPhone = Capacitor.isNativePlatform();
const store = isPhone ? phoneStore : browserStore;

/** Values on this device that survive restarts, kept as JSON text. */
export const storage = {
  /** All tabs of a browser have the same values, and each may change them. */
  isShared: !isPhone,

  async read(key: string): Promise<unknown> {
    const value = await store.read(key);
    return value === null ? null : parse(value);
  },
  async write(key: string, value: unknown) {
    await store.write(key, JSON.stringify(value));
  },
  async remove(key: string) {
    await store.remove(key);
  },
};

/** Runs `look` when another tab has changed a value, or may have while this one slept. */
export function watchOtherTabs(look: () => void) {
  if (isPhone) return;
  addEventListener('storage', look);
  addEventListener('pageshow', look);
}

/** Earlier versions also kept bare text. */
function parse(value: string): unknown {
  try {
    return JSON.parse(value);
  } catch {
    return value;
  }
}
