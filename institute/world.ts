import { FaceService } from './face-service.ts';
import { firstRecords } from './first-records.ts';
import { Institute } from './model/institute.ts';
import { ObjectStore } from './object-store.ts';

interface WorldSettings {
  /** Key of the group that the registration service knows. */
  group?: string;
  log?: (line: string) => void;
}

/** Institutes of the group, by the last part of their domains. */
const members = new Map([
  ['north', 'Velo School North'],
  ['south', 'Velo School South'],
  ['east', 'Velo School East'],
]);

/** All that one running server plays: every institute that was asked for, and the cloud. */
export class World {
  /** Known once the server listens. */
  port = 0;
  readonly log: (line: string) => void;
  readonly store = new ObjectStore();
  readonly faces = new FaceService(this.store);
  /** Requests that no operation and no file matched. */
  readonly unanswered: string[] = [];
  /** The last one-time code sent to each user name or mobile number, whatever the institute. */
  readonly codes = new Map<string, string>();
  private readonly group?: string;
  private readonly institutes = new Map<string, Institute>();

  constructor({ group, log = console.log }: WorldSettings) {
    this.group = group;
    this.log = log;
  }

  /** The institute of a domain, founded when first asked for. */
  institute(domain: string): Institute {
    const name = domain.toLowerCase();
    let institute = this.institutes.get(name);
    if (!institute) {
      institute = new Institute(name, this.nameOf(name), this);
      this.institutes.set(name, institute);
      // Only now: some ask for the other institutes of the group, and those for this one.
      institute.settle(firstRecords);
    }
    return institute;
  }

  /** Forgets the institute of a domain, and the group of that name. */
  close(domain: string) {
    for (const name of this.institutes.keys()) {
      if (`${name}-`.startsWith(`${domain}-`)) this.institutes.delete(name);
    }
  }

  /**
   * The group's institutes for its key. A key with something more, as in "KEY-test7", names three
   * of its own: test7-north, test7-south, test7-east.
   */
  groupOf(key: string): Institute[] | undefined {
    if (!this.group || !`${key}-`.startsWith(`${this.group}-`)) return undefined;
    return this.threeOf(key.slice(this.group.length + 1));
  }

  /** The group that an institute belongs to, itself included; alone it is its own. */
  neighbours({ domain }: Institute): Institute[] {
    const member = this.memberIn(domain);
    if (!member) return [this.institute(domain)];
    return this.threeOf(domain.slice(0, -member.length - 1));
  }

  private threeOf(start: string) {
    return [...members.keys()].map((member) =>
      this.institute(start ? `${start}-${member}` : member),
    );
  }

  /** Which of the group's three a domain names, if any. */
  private memberIn(domain: string) {
    const last = domain.split('-').at(-1)!;
    return this.group && members.has(last) ? last : undefined;
  }

  private nameOf(domain: string) {
    return members.get(this.memberIn(domain) ?? '') ?? 'Velo Public School';
  }
}
