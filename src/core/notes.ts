import { Service, computed, signal } from '@angular/core';
import type { Opened } from './navigation';

interface Waiting {
  /** "" for a screen that is not covered: only a line under its title bar moves. */
  text: string;
  /** A tap beside the indicator closes it; the request goes on. */
  closable: boolean;
  /** Whoever leaves this screen, or goes on from it, does not wait any longer. */
  screen?: Opened;
}

interface Note {
  text: string;
  /** Takes the place of an earlier note about the same thing. */
  about?: string;
}

/** What the app says in passing: that it is waiting, and short notes at the bottom of the screen. */
@Service()
export class Notes {
  private readonly waits = signal<Waiting[]>([]);
  private readonly notes = signal<readonly Note[]>([]);
  /** All that is being waited for, the latest last. */
  readonly waiting = this.waits.asReadonly();
  /** What fails together says the same thing: it is shown once. */
  readonly shown = computed(() => [...new Set(this.notes().map(({ text }) => text))]);

  /** Covers the screen until the returned function is called, if there is a text. */
  wait(text: string, { closable = true, ...others }: Partial<Omit<Waiting, 'text'>> = {}) {
    const waiting = { text, closable, ...others };
    this.waits.update((waits) => [...waits, waiting]);
    return () => this.waits.update((waits) => waits.filter((other) => other !== waiting));
  }

  /** The user taps beside the indicator. */
  closeWaiting() {
    this.waits.update((waits) => waits.filter((waiting) => !waiting.closable));
  }

  /** Shows a note for three seconds, in place of an earlier one `about` the same thing. */
  toast(text: string, about?: string) {
    if (!text) return;
    const note = { text, about };
    this.notes.update((notes) => [
      ...notes.filter((other) => !about || other.about !== about),
      note,
    ]);
    setTimeout(() => this.notes.update((notes) => notes.filter((other) => other !== note)), 3000);
  }
}
