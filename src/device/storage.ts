import { Preferences } from '@capacitor/preferences';

/** Values on this device that survive restarts, kept as JSON text. */
export const storage = {
  async read(key: string): Promise<unknown> {
    const { value } = await Preferences.get({ key });
    return value === null ? null : parse(value);
  },
  write: (key: string, value: unknown) => Preferences.set({ key, value: JSON.stringify(value) }),
  remove: (key: string) => Preferences.remove({ key }),
};

/** Earlier versions also kept bare text. */
function parse(value: string): unknown {
  try {
    return JSON.parse(value);
  } catch {
    return value;
  }
}
