import { Component, input, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { CommentField } from '../../components/comment-field';
import { type Absent, Detail, Details } from '../../components/details';
import { RecordCard } from '../../components/record-card/record-card';
import { Status } from '../../components/status';
import { TextPipe } from '../../core/texts';
import type { ComplaintFeedback, ComplaintThread } from '../../services/admin-dashboard/complaints';
import { ComplaintStatePipe } from './complaint-state';

/** One complaint: what is known of it, how it stands, and what was said about it. */
@Component({
  selector: 'app-complaint-view',
  imports: [
    CommentField,
    ComplaintStatePipe,
    Detail,
    Details,
    IonButton,
    IonContent,
    RecordCard,
    Status,
    TextPipe,
  ],
  template: `
    <ion-content>
      <app-details class="app-card" [rows]="rows()">
        <div [appDetail]="'complain-details.complaint_status' | text">
          <p>
            <app-status [text]="status() | complaintState" [tone]="isOpen() ? 'good' : 'bad'" />
            @if (change() === 'close') {
              <ion-button size="small" fill="outline" (click)="closed.emit()">
                {{ 'complain-details.close' | text }}
              </ion-button>
            }
            @if (change() === 'reopen') {
              <ion-button size="small" fill="outline" (click)="reopened.emit()">
                {{ 'complain-details.reopen' | text }}
              </ion-button>
            }
          </p>
        </div>
      </app-details>
      @if (thread()?.status === '200') {
        @for (reply of thread()?.replies; track $index) {
          <app-record-card [title]="writer()(reply)" [aside]="reply.date">
            <span class="text">{{ reply.feedback }}</span>
          </app-record-card>
        }
      }
    </ion-content>
    @if (mayComment()) {
      <app-comment-field
        [placeholder]="'admin_complaint.placeholder' | text"
        [(text)]="comment"
        (sent)="sent.emit()"
      />
    }
  `,
  styles: `
    /* Content and footer belong to the screen's own layout. */
    :host {
      display: contents;
    }

    p {
      display: flex;
      flex-wrap: wrap;
      gap: 8px 12px;
      align-items: center;
      margin: 0;
    }

    /* It stands in line with its label. */
    ion-button {
      min-height: 36px;
      margin: -7px 0;
    }

    .text {
      color: var(--velo-ink);
      white-space: pre-line;
    }
  `,
})
export class ComplaintView {
  readonly rows = input.required<readonly (readonly [label: string, value: unknown] | Absent)[]>();
  readonly status = input.required<string>();
  readonly isOpen = input.required<boolean>();
  /** What the user may do with its state, if anything. */
  readonly change = input<'close' | 'reopen'>();
  readonly thread = input.required<ComplaintThread | undefined>();
  /** How it is told who has written a comment. */
  readonly writer = input(({ user_name }: ComplaintFeedback) => user_name);
  readonly mayComment = input(true);
  readonly comment = model.required<string>();
  readonly sent = output();
  readonly closed = output();
  readonly reopened = output();
}
