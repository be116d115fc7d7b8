import { Service } from '@angular/core';
import type { Opened } from './navigation';
import type { TextKey } from './texts';

/** What has become of an entry since it was sent. */
type Fate = 'out' | 'unanswered';

/** Something that the user enters on a screen. */
export interface Entry {
  /** The server does not have it yet. */
  isUnsent(): boolean;
  /** What leaving would cost, if it is more than the entry. */
  readonly cost?: TextKey;
  /** Now it has. */
  settle?(): void;
  /** It is sent by itself, as a comment is: no form takes it along. */
  readonly isApart?: boolean;
  /** Something was accepted beside a form: it may have been this, and then its field goes. */
  mayBeSent?: boolean;
  /** Undefined while it is only entered, or was refused. */
  fate?: Fate;
  /** With what it went out last, as long as nothing newer is entered. */
  sending?: object;
}

/** What users have entered and not sent yet, by screen: none is left without a question. */
@Service()
export class Entries {
  /** Fields of other screens search or filter: nothing that is sent would be lost with them. */
  private readonly forms = new WeakSet<Opened>();
  private readonly entries = new WeakMap<Opened, Set<Entry>>();

  /** What is entered on this screen is meant to be sent. */
  expect(screen: Opened | undefined) {
    if (screen) this.forms.add(screen);
  }

  add(screen: Opened | undefined, entry: Entry) {
    if (screen) this.entries.set(screen, this.of(screen).add(entry));
  }

  /** What the server does not have yet of what was entered there. */
  unsent(screen: Opened) {
    return this.forms.has(screen) ? [...this.of(screen)].filter((entry) => entry.isUnsent()) : [];
  }

  /** The server has accepted the form of this screen, what was sent beside it, or all there is. */
  settle(screen: Opened | undefined, accepted: 'form' | 'beside' | 'all') {
    for (const entry of screen ? this.of(screen) : []) {
      if (accepted === 'beside') entry.mayBeSent = true;
      else if (accepted === 'all' || !entry.isApart) entry.settle?.();
    }
  }

  /**
   * What stands in the screen's form, or in the field `beside` it, goes out. Returns what notes that it
   * was answered, or was not: this concerns nothing that was entered or sent since.
   */
  sendOut(screen: Opened | undefined, sent: 'form' | 'beside') {
    const sending = {};
    const entries = [...(screen ? this.of(screen) : [])].filter(
      (entry) => !!entry.isApart === (sent === 'beside') && entry.isUnsent(),
    );
    for (const entry of entries) Object.assign(entry, { sending, fate: 'out' });
    return (fate?: 'unanswered') => {
      for (const entry of entries) if (entry.sending === sending) entry.fate = fate;
    };
  }

  /** Its files go first: until the returned function is called, nothing of what it names is out. */
  holdBack(screen: Opened | undefined) {
    const held = [...(screen ? this.of(screen) : [])].filter(({ fate }) => fate === 'out');
    for (const entry of held) entry.fate = undefined;
    return () => {
      for (const entry of held) entry.fate = 'out';
    };
  }

  private of(screen: Opened) {
    return this.entries.get(screen) ?? new Set<Entry>();
  }
}
