/*
 * Lays out one complaint for the pages that show one: labelled rows, its status with an optional
 * button, the comments, and a field for a new one. It loads and saves nothing itself. Records,
 * thread and comment come in as inputs; a wish to change the state goes out through `changed`, and
 * sending goes through the `comment` object. The page must pass new inputs before anything here
 * looks different.
 */
import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { CommentField, type NewComment } from '../../components/comment-field';
import { type Absent, Detail, Details } from '../../components/details';
import { Status } from '../../components/status';
import { TextPipe } from '../../core/texts';
import type { ComplaintFeedback, ComplaintThread } from '../../services/admin-dashboard/complaints';
import { ComplaintReplies } from './complaint-replies';
import { LongText } from './long-text';

/** The subject leads, and the complaint itself has room; all else is told beside them. */
type Row = readonly [label: string, value: unknown, part?: 'subject' | 'complaint'];

/**
 * Names the action, not the state it starts from: an open complaint is offered 'close'.
 */
export type Change = 'close' | 'reopen';

/** One complaint: what is known of it, how it stands, and what was said about it. */
@Component({
  selector: 'app-complaint-view',
  imports: [
    CommentField,
    ComplaintReplies,
    Detail,
    Details,
    IonButton,
    IonContent,
    LongText,
    Status,
    TextPipe,
  ],
  template: `
    <ion-content>
      <app-details small class="app-card">
        @for (row of rows(); track $index) {
          @if (row) {
            @let part = row[2];
            <div [appDetail]="row[0]" [attr.plain]="part && ''" [class]="part">
              @if (part === 'complaint') {
                <app-long-text>{{ row[1] }}</app-long-text>
              } @else {
                {{ row[1] }}
              }
            </div>
          }
        }
        <div plain class="state" [appDetail]="'complain-details.complaint_status' | text">
          <p>
            <app-status [text]="status() || 'closed'" [tone]="isOpen() ? 'good' : 'bad'" />
            @if (change(); as change) {
              <ion-button
                size="small"
                fill="outline"
                [disabled]="isChanging()"
                (click)="changed.emit(change)"
              >
                {{ (change === 'close' ? 'complaint.close' : 'complain-details.reopen') | text }}
              </ion-button>
            }
          </p>
        </div>
      </app-details>
      <app-complaint-replies [thread]="thread()" [writer]="writer()" />
    </ion-content>
    @if (mayComment()) {
      <app-comment-field
        [placeholder]="'admin_complaint.placeholder' | text"
        [(text)]="comment().text"
        (sent)="comment().send()"
      />
    }
  `,
  styles: `
    /* Content and footer belong to the screen's own layout. */
    :host {
      display: contents;
    }

    .subject,
    .complaint {
      margin-block: 4px;
    }

    div.subject {
      font-size: var(--velo-text-large);
      font-weight: 650;
    }

    .state {
      margin-top: 12px;
    }

    p {
      display: flex;
      flex-wrap: wrap;
      gap: 8px 16px;
      align-items: center;
      margin: 0;
    }

    app-status {
      font-size: var(--velo-text);
    }

    ion-button {
      min-height: 44px;
      margin: 0;
    }
  `,
})
export class ComplaintView {
  /**
   * Drawn in the order given, and a falsy entry is skipped, so a page can leave a row out in
   * place. The third element becomes the CSS class and sets `plain`; ['Text', 'Too loud',
   * 'complaint'] also puts its value inside `app-long-text`, which can cut it short.
   */
  readonly rows = input.required<readonly (Row | Absent)[]>();
  /**
   * Only the words of the mark, shown as the page passes them, or as 'closed' when empty. Its
   * colour comes from `isOpen`, so the page has to keep the two in step.
   */
  readonly status = input.required<string>();
  readonly isOpen = input.required<boolean>();
  /** What the user may do with its state, if anything. */
  readonly change = input<Change>();
  /** It is on its way. */
  readonly isChanging = input(false);
  /**
   * Must be bound, but may be undefined as long as no thread has come; the list of replies is then
   * empty.
   */
  readonly thread = input.required<ComplaintThread | undefined>();
  /** How it is told who has written a comment. */
  readonly writer = input(({ user_name }: ComplaintFeedback) => user_name);
  /**
   * False removes the comment field, yet `comment` must still be bound because it is a required
   * input.
   */
  readonly mayComment = input(true);
  /**
   * The typed text is bound to this object's own `text`, so it lives with the page and not in this
   * view.
   */
  readonly comment = input.required<NewComment>();
  /**
   * Repeats the `change` that the button stood for. The button stays until the page passes another
   * `change`, and is disabled while `isChanging` is true.
   */
  readonly changed = output<Change>();
}
