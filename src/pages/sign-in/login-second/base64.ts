/** Remembered texts are kept in Base64, of their UTF-8. */
export function encode(text: string) {
  return btoa(String.fromCharCode(...new TextEncoder().encode(text)));
}

/** Older versions took one byte for each character. */
export function decode(base64: string | null) {
  const text = atob(base64 ?? '');
  try {
    const bytes = Uint8Array.from(text, (character) => character.charCodeAt(0));
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    return text;
  }
}
