import { settings } from '../settings';

/** Where the servers are, and what the build is for. Getters of `UrlProvider` give the addresses. */
export const EndpointConfig = {
  /** API base of the central registration service, which knows every institute. */
  ENDPOINT: `${settings.scheme}${settings.apiHost}/v1/`,
  /** Follows an institute's domain in its API base. */
  finalURL: `-v1.${settings.serviceDomain}/v1/`,
  /** Key of the institute group that this build serves; empty for single institutes. */
  school: settings.school,
  appleAppId: settings.appleAppId,
};

/**
 * The API base of an institute. Empty when the domain is not a plain host name: addresses then fail
 * to build, so that nothing, a password least of all, is sent to a host that a slip names.
 */
export function apiBase(domain: string | null) {
  const host = domain?.trim().toLowerCase() ?? '';
  return /^[a-z\d][a-z\d.-]*$/.test(host) ? settings.scheme + host + EndpointConfig.finalURL : '';
}
