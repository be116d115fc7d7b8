import { Service } from '@angular/core';
import { EndpointConfig } from './endpoint-config';
import { endpoints } from './endpoints';
import type { Address, ApiResponse } from './requests';

type Id = string | number;
type EndpointName = keyof typeof endpoints;
/** One optional argument for each id in the path. */
type PathIds<Path extends string> = Path extends `${string}:${infer Rest}`
  ? [id?: Id, ...PathIds<Rest>]
  : [];

/**
 * A getter for every operation of the institute's server. Given the ids of its path it returns the
 * whole address; without them the address ends where the ids go.
 */
type Getters = {
  [Name in Exclude<EndpointName, 'getDomain'>]: <Reply extends object = ApiResponse>(
    ...ids: PathIds<(typeof endpoints)[Name]>
  ) => Address<Name, Reply>;
};

/** The getters themselves are made below, from the table. */
const Addresses = class {} as new () => Getters;

/** Gives every server call its address, at the institute that is current when it is asked. */
@Service()
export class UrlProvider extends Addresses {
  private start = EndpointConfig.ENDPOINT;

  /** The start of every address at the current institute. */
  get base() {
    return this.start;
  }

  /** Makes `base` the start of every later address; `apiBase` builds it from an institute's domain. */
  setEndpoint(base: string) {
    this.start = base;
  }

  /** Lets a service build its address at another institute than the current one. */
  at<Result>(base: string, ask: () => Result) {
    const current = this.start;
    this.start = base;
    try {
      return ask();
    } finally {
      this.start = current;
    }
  }

  /** The domain registration under a base of the caller's choice. */
  getDomain<Reply extends object>(base: string) {
    return (base + pathOf('getDomain', [])) as Address<'getDomain', Reply>;
  }

  static {
    // Each getter is made when it is asked for: there are some 550, and a start needs one.
    const getters = new Proxy(
      {},
      {
        get: (_, name, provider: UrlProvider) =>
          Object.hasOwn(endpoints, name)
            ? (...ids: Id[]) => provider.addressOf(name as EndpointName, ids)
            : undefined,
      },
    );
    Object.setPrototypeOf(Addresses.prototype, getters);
  }

  private addressOf(name: EndpointName, ids: Id[]) {
    if (!this.start) throw new Error('No institute is chosen.');
    return this.start + pathOf(name, ids);
  }
}

/**
 * The path with its ids filled in, cut off where the first missing one would stand. After others, its
 * slash goes along.
 */
function pathOf(name: EndpointName, ids: Id[]) {
  const [, path] = endpoints[name].split(' ');
  const filled = ids.reduce<string>(
    (path, id) => path.replace(/:\w+\??/, () => encodeURIComponent(id)),
    path,
  );
  return filled.replace(ids.length ? /\/:.*$/ : /:.*$/, '');
}
