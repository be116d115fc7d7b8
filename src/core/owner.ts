import { apiBase } from './endpoint-config';
import type { StoredSession } from './session';

/** A user at an institute, however its domain was typed: whose something is that is kept. */
export function ownerOf({
  uniqueid,
  domain_name,
}: Pick<StoredSession, 'uniqueid' | 'domain_name'>): string {
  return `${uniqueid} ${apiBase(domain_name)}`;
}
