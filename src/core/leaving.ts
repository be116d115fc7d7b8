import { Service, inject } from '@angular/core';
import { Alerts } from './alerts';
import { Entries, type Fate, together } from './entries';
import type { Opened } from './navigation';
import { type TextKey, Texts } from './texts';

/** What leaving means to what was entered, in a title and a sentence. */
const questions: Record<'entered' | 'out' | 'unanswered', [TextKey, TextKey]> = {
  entered: ['general.unsent', 'general.unsent_note'],
  out: ['general.leave_now', 'general.out_note'],
  unanswered: ['general.leave_now', 'general.maybe_sent'],
};

/** Sees to it that what was entered and not sent is never dropped without a question. */
@Service()
export class Leaving {
  private readonly alerts = inject(Alerts);
  private readonly entries = inject(Entries);
  private readonly texts = inject(Texts);
  /** The question that waits for an answer, and how to take it back. */
  private question?: { screens: readonly Opened[]; fate: Fate; takeBack: AbortController };

  /** Whether anything was entered on these screens that the server does not have. */
  wouldLose(screens: readonly Opened[]) {
    return screens.some((screen) => this.entries.unsent(screen).length > 0);
  }

  /** Whether the user may leave these screens. */
  async mayLeave(screens: readonly Opened[]) {
    if (!this.wouldLose(screens)) return true;
    // It is being asked already.
    if (this.question) return false;
    const fate = this.fateOf(screens);
    const takeBack = new AbortController();
    this.question = { screens, fate, takeBack };
    try {
      const [title, message] = questions[fate ?? 'entered'];
      return await this.alerts.confirm(
        this.texts.get(title),
        this.texts.get(message),
        this.texts.get('general.leave'),
        takeBack.signal,
      );
    } finally {
      this.question = undefined;
    }
  }

  /** Something has gone out there, or was answered: the question may tell what is not true any more. */
  lookAgain(screen: Opened | undefined) {
    const { question } = this;
    if (!screen || !question?.screens.includes(screen)) return;
    if (this.fateOf(question.screens) !== question.fate) question.takeBack.abort();
  }

  private fateOf(screens: readonly Opened[]) {
    const entries = screens.flatMap((screen) => this.entries.unsent(screen));
    return together(entries.map(({ fate }) => fate));
  }
}
