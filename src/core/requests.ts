import { Service } from '@angular/core';
import { Observable, defer } from 'rxjs';

/** What every reply of the server carries; profiles have their status in `mstatus`. */
export interface ApiResponse {
  /** "200" success, "400" refused or nothing found, "401" session over. */
  status: string;
  /** For the user to read. */
  message: string;
}

export interface RequestOptions {
  /** Session token, sent in the header `access-token`. */
  token?: string;
  /** Session token, sent as "Authorization: Bearer". */
  bearer?: string;
  headers?: Record<string, string>;
}

/** Sends the services' requests. Shows nothing, keeps nothing, tries nothing twice. */
@Service()
export class Requests {
  /** Asks when somebody subscribes. */
  get<Reply extends object>(address: string, options: RequestOptions = {}): Observable<Reply> {
    return defer(() => send<Reply>(address, { headers: headersOf(options) }));
  }

  /** Sends a form as it is, and anything else as JSON. */
  post<Reply extends object>(address: string, body: unknown, options: RequestOptions = {}) {
    const headers = headersOf(options);
    if (body instanceof FormData) return send<Reply>(address, { method: 'POST', headers, body });
    headers['Content-Type'] = 'application/json';
    return send<Reply>(address, { method: 'POST', headers, body: JSON.stringify(body) });
  }
}

function headersOf({ token, bearer, headers }: RequestOptions): Record<string, string> {
  return {
    ...(token !== undefined && { 'access-token': token }),
    ...(bearer !== undefined && { Authorization: `Bearer ${bearer}` }),
    ...headers,
  };
}

async function send<Reply extends object>(address: string, init: RequestInit): Promise<Reply> {
  const response = await fetch(address, init);
  if (!response.ok) {
    const body = (await response.json().catch(() => ({}))) as { error?: string };
    throw new Error(body.error ?? 'server error');
  }
  const reply = (await response.json()) as Reply & { status?: unknown; mstatus?: unknown };
  // Servers send the status as text or as a number; screens compare it with text.
  if (typeof reply.status === 'number') reply.status = String(reply.status);
  if (typeof reply.mstatus === 'number') reply.mstatus = String(reply.mstatus);
  return reply;
}
