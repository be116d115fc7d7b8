import { Capacitor, CapacitorHttp } from '@capacitor/core';

/**
 * `fetch` for a JSON body that must go out also while the app is hidden: phones hold back what a
 * hidden page sends, but not what the app itself does.
 */
export async function fetchHidden(url: string, init: RequestInit): Promise<Response> {
  if (!Capacitor.isNativePlatform()) return fetch(url, init);
  const response = await CapacitorHttp.request({
    url,
    method: init.method,
    headers: init.headers as Record<string, string>,
    data: JSON.parse(init.body as string) as unknown,
    connectTimeout: 20_000,
    readTimeout: 20_000,
  });
  // JSON comes parsed, all else as text.
  const data: unknown = response.data;
  const body = typeof data === 'string' ? data : JSON.stringify(data);
  return new Response(body, { status: response.status });
}
