import { Service, inject } from '@angular/core';
import { Alerts } from './alerts';
import { Entries, together } from './entries';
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
  private question?: { screens: readonly Opened[]; takeBack: AbortController };

  /** Whether anything was entered on these screens that the server does not have. */
  wouldLose(screens: readonly Opened[]) {
    return screens.some((screen) => this.entries.unsent(screen).length > 0);
  }

  /** Whether the user may leave these screens. */
  async mayLeave(screens: readonly Opened[]) {
    const entries = screens.flatMap((screen) => this.entries.unsent(screen));
    if (!entries.length) return true;
    // It is being asked already.
    if (this.question) return false;
    const takeBack = new AbortController();
    this.question = { screens, takeBack };
    try {
      const [title, message] = questions[together(entries.map(({ fate }) => fate)) ?? 'entered'];
      const cost = entries.find(({ cost }) => cost)?.cost;
      return await this.alerts.confirm(
        this.texts.get(cost ? 'general.unsent' : title),
        this.texts.get(cost ?? message),
        this.texts.get('general.leave'),
        takeBack.signal,
      );
    } finally {
      this.question = undefined;
    }
  }

  /** The server has answered to what was sent there: whether to leave it is another question now. */
  takeBackQuestion(screen: Opened | undefined) {
    if (screen && this.question?.screens.includes(screen)) this.question.takeBack.abort();
  }
}
