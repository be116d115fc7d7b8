/**
 * What the app asks first at each start, it asks again in the same way at the next one. So the request
 * goes out as soon as this file runs, before the rest of the app does. `main.ts` names it first.
 */

const key = 'first-request';

const earlier = localStorage.getItem(key);
/** Undefined when no answer came. */
let early = earlier === null ? undefined : send(earlier).catch(() => undefined);

function send(request: string) {
  const { address, ...init } = JSON.parse(request) as { address: string } & RequestInit;
  return fetch(address, init);
}

/** As `fetch`, for the first request of a start. */
export async function fetchFirst(address: string, { signal, ...init }: RequestInit) {
  const request = JSON.stringify({ address, ...init });
  const answer = request === earlier ? early : undefined;
  // It can be read once, and whoever signs in later need not wait for it.
  early = undefined;
  localStorage.setItem(key, request);
  return (await answer) ?? fetch(address, { ...init, signal });
}

/** Whoever was signed in has left. */
export function forgetFirstRequest() {
  early = undefined;
  localStorage.removeItem(key);
}
