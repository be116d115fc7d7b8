/*
 * Checks that a request was signed with the known keys. The signature's parts are read from the
 * query or the headers into one Signature, then access key, date, checksum and signature are
 * tested in that order. For the last test the request is brought into its canonical form and
 * signed again with the secret key. A request that passes returns nothing; one that fails throws a
 * SignatureError.
 */
import { createHash, createHmac, timingSafeEqual } from 'node:crypto';

/** Who may write, and until when a signature counts. */
export interface Keys {
  accessKey: string;
  secretKey: string;
}

/** Why a request may not pass; `code` is the cloud store's own name for it. */
export class SignatureError extends Error {
  readonly code: string;

  constructor(code: string, message: string) {
    super(message);
    this.code = code;
  }
}

interface Signature {
  credential: string;
  signedHeaders: string[];
  signature: string;
  /** "20261223T101500Z" */
  date: string;
  /** So long the signature counts from its date, in seconds. */
  lasts: number;
  payload: string;
}

const minutes = 60;

/**
 * Checks AWS Signature Version 4, whether it came in the header or in the query. A signature counts
 * for one service of the cloud only.
 */
export function checkSignature(
  request: Request,
  body: Uint8Array,
  keys: Keys,
  service: 's3' | 'rekognition',
) {
  const url = new URL(request.url);
  const given = url.searchParams.has('X-Amz-Signature') ? inQuery(url) : inHeader(request.headers);
  // The credential reads key/day/region/service/end. Its service is skipped, because the caller's
  // own goes into the scope and the key: a signature for another service then does not match.
  const [accessKey, day, region, , end] = given.credential.split('/');
  if (accessKey !== keys.accessKey) {
    throw new SignatureError('InvalidAccessKeyId', 'The access key is not known.');
  }
  checkDate(given);
  // Only the store wants the checksum told.
  given.payload ||= sha256(body);
  if (given.payload !== 'UNSIGNED-PAYLOAD' && given.payload !== sha256(body)) {
    throw new SignatureError('XAmzContentSHA256Mismatch', 'The content is not what was signed.');
  }
  const scope = [day, region, service, end].join('/');
  const text = ['AWS4-HMAC-SHA256', given.date, scope, sha256(canonical(request, url, given))];
  // Each step signs the next word with the result of the one before, starting from the secret key,
  // so the final key holds for one day, region and service.
  const key = [day, region, service, 'aws4_request'].reduce<string | Buffer>(
    hmac,
    `AWS4${keys.secretKey}`,
  );
  const expected = hmac(key, text.join('\n'));
  const actual = Buffer.from(given.signature, 'hex');
  // The lengths must be compared first, as timingSafeEqual throws when they differ. They do for a
  // missing signature or one that is not proper hex.
  if (actual.length !== expected.length || !timingSafeEqual(actual, expected)) {
    throw new SignatureError('SignatureDoesNotMatch', 'The signature does not fit the request.');
  }
}

function inQuery({ searchParams }: URL): Signature {
  const value = (name: string) => searchParams.get(`X-Amz-${name}`) ?? '';
  // Without X-Amz-Expires the signature lasts a day, 24 * 60 * 60 = 86400 seconds.
  return {
    credential: value('Credential'),
    signedHeaders: value('SignedHeaders').split(';'),
    signature: value('Signature'),
    date: value('Date'),
    lasts: Number(value('Expires') || 24 * 60 * minutes),
    payload: 'UNSIGNED-PAYLOAD',
  };
}

function inHeader(headers: Headers): Signature {
  const authorization = headers.get('authorization') ?? '';
  if (!authorization.startsWith('AWS4-HMAC-SHA256 ')) {
    throw new SignatureError('AccessDenied', 'Writing needs a signed request.');
  }
  const part = (name: string) => new RegExp(`${name}=([^,\\s]+)`).exec(authorization)?.[1] ?? '';
  return {
    credential: part('Credential'),
    signedHeaders: part('SignedHeaders').split(';'),
    signature: part('Signature'),
    date: headers.get('x-amz-date') ?? '',
    lasts: 15 * minutes,
    payload: headers.get('x-amz-content-sha256') ?? '',
  };
}

function checkDate({ date, lasts, credential }: Signature) {
  // Turns "20261223T101500Z" into "2026-12-23T10:15:00Z", which Date.parse can read.
  const signed = Date.parse(
    date.replace(/^(\d{4})(\d\d)(\d\d)T(\d\d)(\d\d)(\d\d)Z$/, '$1-$2-$3T$4:$5:$6Z'),
  );
  const age = (Date.now() - signed) / 1000;
  // Written with a negation so that an unreadable date, whose age is NaN, is refused too. A clock
  // may run ahead by just under 15 minutes, and the day in the credential must be that of the
  // date.
  if (!(age > -15 * minutes) || credential.split('/')[1] !== date.slice(0, 8)) {
    throw new SignatureError('RequestTimeTooSkewed', 'The date of the request is wrong.');
  }
  if (age > lasts) throw new SignatureError('AccessDenied', 'Request has expired');
}

/** The request in the one form that both sides sign. */
function canonical({ method, headers }: Request, url: URL, given: Signature) {
  // The signature can't be part of what it signs. Pairs are sorted after encoding, since the
  // signer orders the encoded text.
  const query = [...url.searchParams]
    .filter(([name]) => name !== 'X-Amz-Signature')
    .map(([name, value]) => `${encode(name)}=${encode(value)}`)
    .sort();
  // The line break after every header is part of the form; joined below, it leaves an empty line
  // before the list of names.
  const lines = given.signedHeaders.map(
    (name) => `${name}:${(headers.get(name) ?? '').trim().replace(/\s+/g, ' ')}\n`,
  );
  return [
    method,
    url.pathname.split('/').map(decodeURIComponent).map(encode).join('/'),
    query.join('&'),
    lines.join(''),
    given.signedHeaders.join(';'),
    given.payload,
  ].join('\n');
}

/**
 * Encodes also the five characters that encodeURIComponent leaves alone but the signature's rules
 * do not: "*" becomes "%2A".
 */
function encode(text: string) {
  return encodeURIComponent(text).replace(
    /[!'()*]/g,
    (char) => `%${char.charCodeAt(0).toString(16).toUpperCase()}`,
  );
}

function sha256(data: string | Uint8Array) {
  return createHash('sha256').update(data).digest('hex');
}

function hmac(key: string | Buffer, text: string) {
  return createHmac('sha256', key).update(text).digest();
}
