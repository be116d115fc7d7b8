import { Service } from '@angular/core';
import type { Opened } from './navigation';

/** What has become of something that was sent. Undefined while it is only entered. */
export type Fate = 'out' | 'unanswered' | undefined;

/** Something that the user enters on a screen. */
export interface Entry {
  /** The server does not have it yet. */
  isUnsent(): boolean;
  /** For what goes by itself, as a comment does. All else goes with the screen's form. */
  fate?: () => Fate;
  /** The server has accepted the form. */
  settle?(): void;
}

/** What users have entered and not sent yet, by screen: none is left without a question. */
@Service()
export class Entries {
  /** What each form of a screen knows of its fate. Fields of other screens only search or filter. */
  private readonly forms = new WeakMap<Opened, (() => Fate)[]>();
  private readonly entries = new WeakMap<Opened, Set<Entry>>();

  /** What is entered on this screen is meant to be sent, with the form of this `fate` if there is one. */
  expect(screen: Opened | undefined, fate?: () => Fate) {
    if (screen) this.forms.set(screen, [...this.formsOf(screen), ...(fate ? [fate] : [])]);
  }

  add(screen: Opened | undefined, entry: Entry) {
    if (screen) this.entries.set(screen, this.of(screen).add(entry));
  }

  /** What the server does not have yet of what was entered there, and what has become of it. */
  unsent(screen: Opened) {
    if (!this.forms.has(screen)) return [];
    const ofForm = together(this.formsOf(screen).flatMap((fate) => fate() ?? []));
    return [...this.of(screen)]
      .filter((entry) => entry.isUnsent())
      .map(({ fate }) => ({ isApart: !!fate, fate: fate ? fate() : ofForm }));
  }

  /** The server has accepted the form of this screen. */
  settle(screen: Opened | undefined) {
    for (const entry of screen ? this.of(screen) : []) entry.settle?.();
  }

  private of(screen: Opened) {
    return this.entries.get(screen) ?? new Set<Entry>();
  }

  private formsOf(screen: Opened) {
    return this.forms.get(screen) ?? [];
  }
}

/** Of several things, the fate that leaving must tell of. */
export function together(fates: readonly Fate[]): Fate {
  return ([undefined, 'out', 'unanswered'] as const).find((fate) => fates.includes(fate));
}
