import { inject } from '@angular/core';
import { apiBase } from '../../core/endpoint-config';
import { Session } from '../../core/session';
import { UrlProvider } from '../../core/url-provider';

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

/**
 * Lets a changed password take the place of the one that is remembered, if any is. Of somebody who is
 * not signed in, the user name tells whether it is theirs.
 */
export function renewRemembered() {
  const session = inject(Session);
  const { base } = inject(UrlProvider);

  return async (password: string, userName?: string) => {
    const kept = await session.read('store_name', 'store_password', 'domain_name');
    if (kept.store_password === null || apiBase(kept.domain_name) !== base) return;
    if (userName !== undefined && userName !== decode(kept.store_name)) return;
    await session.write({ store_password: encode(password) });
  };
}
