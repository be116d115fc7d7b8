import { settings } from '../../settings';

/** Whether an institute is that of the support organisation, however people write its domain. */
export function isSupportTenant(domain: string | null | undefined) {
  const own = settings.supportDomain;
  if (!own || !domain) return false;
  return [own, own.toUpperCase(), own[0].toUpperCase() + own.slice(1)].includes(domain);
}
