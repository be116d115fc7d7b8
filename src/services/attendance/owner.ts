import { apiBase } from '../../core/endpoint-config';
import type { StoredSession } from '../../core/session';

/** Whose attendance it is: a user at an institute, however its domain was typed. */
export function ownerOf({
  uniqueid,
  domain_name,
}: Pick<StoredSession, 'uniqueid' | 'domain_name'>): string {
  return `${uniqueid} ${apiBase(domain_name)}`;
}
