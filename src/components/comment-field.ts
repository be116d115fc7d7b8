import {
  Component,
  type WritableSignal,
  inject,
  input,
  model,
  output,
  signal,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import type { ObservableInput } from 'rxjs';
import { askBeforeLosing } from '../core/entered';
import { together } from '../core/entries';
import { Navigation } from '../core/navigation';
import type { ApiResponse } from '../core/requests';
import { Session } from '../core/session';
import type { Source } from '../core/standings';
import { type SendOptions, type Sender, submission } from '../core/submission';
import { TextPipe } from '../core/texts';
import { turns } from '../core/turns';

export interface Posting extends Pick<SendOptions, 'offline'> {
  /** What brings the comments. It is asked again when the user comes back to the screen. */
  source: Source;
  post: (sender: Sender, comment: string) => ObservableInput<ApiResponse>;
  /**
   * What an empty one leads to: nothing, or the user is told. Blanks are not sent then either. Without
   * it, the server judges them.
   */
  empty?: 'ignored' | readonly [title: string, message: string];
  /** Title of the server's message, which shows in an alert. */
  title?: string;
  told?: 'silent';
  refused?: (reply: ApiResponse) => unknown;
  /** The server has it: what else changes at once. */
  accepted?: (comment: string) => unknown;
  /** It stays in the field. */
  keepsText?: boolean;
  /** Once the user has read that it is posted, the screen ends, unless something else is to be sent. */
  leadsTo?: 'back';
}

/** What the user is writing. */
export interface NewComment {
  readonly text: WritableSignal<string>;
  send(): Promise<void>;
}

/** A comment as it went out. */
interface Draft {
  id: number;
  text: string;
  /** The server has it. */
  isPosted?: boolean;
}

/** Whoever comes back to a screen may have comments on their way there: all of a person's have one line. */
const lines = new WeakMap<object, ReturnType<typeof turns>>();

/**
 * The user's next comment, for the field below:
 *
 *     protected readonly comment = newComment({
 *       source: this.comments,
 *       post: ({ uniqueid, access_token }, comment) =>
 *         this.posts.comment({ user_id: uniqueid, comment }, access_token),
 *     });
 *
 * It stands there until the server has accepted it. Meanwhile another one can be written, and sent:
 * each goes out once, in the order of the taps.
 */
export function newComment({
  source,
  post,
  empty,
  accepted,
  keepsText = false,
  ...options
}: Posting): NewComment {
  const navigation = inject(Navigation);
  const { person } = inject(Session).holder();
  const line = lines.get(person) ?? turns();
  lines.set(person, line);
  const text = signal('');
  /** A further tap means this one. The same text after another comment, or once it is posted, is new. */
  let latest: Draft = { id: 0, text: '' };

  const submit = submission({
    ...options,
    source,
    about: ({ id }) => id,
    inTurn: line,
    required: ({ text }) => (empty ? [text] : []),
    missing: empty === 'ignored' ? undefined : empty,
    ask: (sender: Sender, draft: Draft) => {
      draft.isPosted = false;
      return post(sender, draft.text);
    },
    accepted: (_, draft) => {
      draft.isPosted = true;
      // The user may be writing the next one already.
      const isInField = draft === latest && draft.text === text();
      if (isInField && !keepsText) text.set('');
      if (draft === latest && !keepsText) latest = { id: draft.id + 1, text: '' };
      accepted?.(draft.text);
    },
  });

  const draftOf = (comment: string): Draft =>
    comment === latest.text ? latest : { id: latest.id + 1, text: comment };
  /** Those on their way, until the user has read what came of them. */
  const waiting = new Set<Draft>();
  // Blanks are no loss.
  const unsent = () =>
    [...new Set([draftOf(text()), ...waiting])].filter(
      ({ text, isPosted }) => text.trim() && !isPosted,
    );
  askBeforeLosing(
    () => unsent().length > 0,
    () => together(unsent().map(({ id }) => submit.fateOf(id))),
  );

  // There may be others, or one's own that was sent before the screen was left and opened again.
  let isFirst = true;
  navigation.onNews(() => {
    if (!isFirst) void source.fresh();
    isFirst = false;
  });

  async function send() {
    const comment = text();
    if (empty && !comment.trim() && (comment || empty === 'ignored')) return;
    const draft = draftOf(comment);
    latest = draft;
    // It does not go a second time.
    if (submit.isOut(draft.id)) return submit(draft);
    waiting.add(draft);
    await submit(draft);
    waiting.delete(draft);
    if (draft.isPosted || draft.text === text()) return;
    // It comes back behind what is being written by now. If that is out as well, it does so by itself.
    const next = draftOf(text());
    const written = waiting.has(next) || next.isPosted ? '' : text();
    text.set([written, draft.text].filter(Boolean).join(' '));
  }
  return { text, send };
}

/**
 * Below a screen's content, the field for another comment:
 *
 *     <app-comment-field
 *       [placeholder]="'admin_activity.comment' | text"
 *       [(text)]="comment.text"
 *       (sent)="comment.send()"
 *     />
 */
@Component({
  selector: 'app-comment-field',
  imports: [IonButton, IonFooter, IonIcon, IonInput, TextPipe],
  template: `
    <ion-footer>
      <form (submit)="sent.emit(); $event.preventDefault()">
        <ion-input
          [placeholder]="placeholder()"
          [attr.aria-label]="placeholder()"
          enterkeyhint="send"
          [value]="text()"
          (ionInput)="text.set($event.detail.value ?? '')"
        />
        <ion-button type="submit" fill="clear" [attr.aria-label]="'app.send' | text">
          <ion-icon slot="icon-only" name="send" flipRtl aria-hidden="true" />
        </ion-button>
      </form>
    </ion-footer>
  `,
  styles: `
    /* The footer belongs to the screen's own layout. */
    :host {
      display: contents;
    }

    form {
      display: flex;
      gap: 4px;
      align-items: center;
      padding-block: 8px calc(8px + env(safe-area-inset-bottom));
      padding-inline: 12px 4px;
      background: var(--velo-paper);
    }
  `,
})
export class CommentField {
  readonly placeholder = input.required<string>();
  readonly text = model.required<string>();
  readonly sent = output();
}
