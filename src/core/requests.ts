import { Service } from '@angular/core';
import { Observable, defer } from 'rxjs';
import { fetchFirst } from '../device/first-request';
import { fetchHidden } from '../device/hidden-request';
import { entriesOf } from './lists';

/** What every reply of the server carries; profiles have their status in `mstatus`. */
export interface ApiResponse {
  /** "200" success, "400" refused or nothing found, "401" session over. */
  status: string;
  /** For the user to read. */
  message: string;
}

declare const operation: unique symbol;

/**
 * Ties an address, and what is asked there, to an operation of the server and what it replies. Only
 * the compiler knows of it, and holds the demo institute to it.
 */
export interface About<Name, Reply> {
  readonly [operation]?: [name: Name, reply: Reply];
}
export type Address<Name, Reply> = string & About<Name, Reply>;

export interface RequestOptions {
  /** Session token, sent in the header `access-token`. */
  token?: string;
  /** Session token, sent as "Authorization: Bearer". */
  bearer?: string;
  headers?: Record<string, string>;
  /** Gives the request up: `AbortSignal.timeout(20_000)`. */
  signal?: AbortSignal;
  /** Goes out also while the phone hides the app. For small things only. */
  hidden?: boolean;
  /** Each start asks this first, and at the next one before the rest of the app runs. */
  first?: boolean;
}

/**
 * So many milliseconds an answer may take. A network that is there but dead would otherwise keep the
 * user waiting for good. Files may take longer.
 */
const patience = 60_000;

/** Sends the services' requests. Shows nothing, keeps nothing, tries nothing twice. */
@Service()
export class Requests {
  /** Asks when somebody subscribes. */
  get<Reply extends object, Name = unknown>(
    address: Address<Name, Reply> | string,
    options: RequestOptions = {},
  ): Observable<Reply> & About<Name, Reply> {
    return defer(() =>
      send<Reply>(address, { headers: headersOf(options), signal: options.signal }),
    );
  }

  /** Sends a form as it is, and anything else as JSON. */
  post<Reply extends object, Name = unknown>(
    address: Address<Name, Reply> | string,
    body: unknown,
    options: RequestOptions = {},
  ): Promise<Reply> & About<Name, Reply> {
    const headers = headersOf(options);
    const init = { method: 'POST', headers, signal: options.signal };
    if (body instanceof FormData) return send<Reply>(address, { ...init, body });
    headers['Content-Type'] = 'application/json';
    const ask = options.hidden ? fetchHidden : options.first ? fetchFirst : fetch;
    return send<Reply>(address, { ...init, body: JSON.stringify(body) }, ask);
  }

  /** Sends a bare text, without the quotation marks that JSON would put around it. */
  postText<Reply extends object, Name = unknown>(
    address: Address<Name, Reply> | string,
    text: string,
    options: RequestOptions = {},
  ): Promise<Reply> & About<Name, Reply> {
    return send<Reply>(address, { method: 'POST', headers: headersOf(options), body: text });
  }
}

type FormValue = string | number | File | readonly (string | number)[] | undefined;

/**
 * A form for `post`, with the values in their order. A list goes as "file[0]", "file[1]"; what is
 * undefined is left out.
 */
export function formOf<Values extends { [Name in keyof Values]: FormValue }>(values: Values) {
  const form = new FormData();
  for (const [name, value] of Object.entries<FormValue>(values)) {
    if (value instanceof File) form.append(name, value);
    else if (typeof value === 'object') {
      value.forEach((entry, place) => form.append(`${name}[${place}]`, String(entry)));
    } else if (value !== undefined) form.append(name, String(value));
  }
  return form;
}

function headersOf({ token, bearer, headers }: RequestOptions): Record<string, string> {
  return {
    ...(token !== undefined && { 'access-token': token }),
    ...(bearer !== undefined && { Authorization: `Bearer ${bearer}` }),
    ...headers,
  };
}

function carriesFile(body: RequestInit['body']) {
  return body instanceof FormData && [...body.values()].some((value) => value instanceof File);
}

async function send<Reply extends object>(
  address: string,
  init: RequestInit,
  ask: typeof fetchFirst = fetch,
): Promise<Reply> {
  const signal =
    init.signal ?? (carriesFile(init.body) ? undefined : AbortSignal.timeout(patience));
  const response = await ask(address, { ...init, signal });
  if (!response.ok) {
    const body = (await response.json().catch(() => ({}))) as { error?: string };
    throw new Error(body.error ?? 'server error');
  }
  type Answered = Reply & { status?: unknown; mstatus?: unknown };
  const reply = JSON.parse(await response.text(), (_, value) => listIn(value)) as Answered;
  // Servers send the status as text or as a number; screens compare it with text.
  if (typeof reply.status === 'number') reply.status = String(reply.status);
  if (typeof reply.mstatus === 'number') reply.mstatus = String(reply.mstatus);
  return reply;
}

/**
 * Lists may have gaps: null among records, or a record in place of the list: `{ "3": { ... }, "5":
 * { ... } }`, or `{}`. Screens get a list without. In one of plain values null may count for its place.
 * Where `{}` is no list, an empty one does as well: it has no fields either.
 */
function listIn(value: unknown) {
  if (typeof value !== 'object' || value === null) return value;
  const places = Object.keys(value);
  const hasGaps = Array.isArray(value)
    ? value.includes(null) && value.every((entry) => typeof entry === 'object')
    : places.every((place) => /^\d+$/.test(place));
  return hasGaps ? entriesOf(value as unknown[]) : value;
}
