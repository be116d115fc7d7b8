/*
 * Lays out one assignment as a record card: its name as the title, then the handed-in status, the
 * due date, subject, teacher and file. It holds no state of its own, as every value is read from
 * the input. Content placed inside goes between the teacher and the file, while an app-row-menu is
 * projected separately, after the file.
 */
import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { FileRow } from '../../components/file-row';
import { RecordCard } from '../../components/record-card/record-card';
import { Status } from '../../components/status';
import { TextPipe } from '../../core/texts';
import type { Assignment } from '../../services/assignment-provider';

/** An assignment in a list, with the teacher's file. What is placed inside follows the teacher. */
@Component({
  selector: 'app-assignment-card',
  imports: [FileRow, IonIcon, RecordCard, Status, TextPipe],
  template: `
    <app-record-card [title]="assignment().name" (opened)="opened.emit()">
      @if (assignment().submitted_date) {
        <app-status tone="good" [text]="'assignment Details.submit' | text" />
      }
      @if (assignment().submission_date) {
        <p class="due">
          <ion-icon name="md-calendar" aria-hidden="true" />
          <span>
            {{ 'assignment Details.submission Date' | text }}
            <bdi>{{ assignment().submission_date }}</bdi>
          </span>
        </p>
      }
      <p>{{ assignment().subject }}</p>
      <p>{{ assignment().teacher_name }}</p>
      <ng-content />
      <app-file-row [address]="assignment().file_link" [name]="assignment().file_name" />
      <ng-content select="app-row-menu" ngProjectAs="app-row-menu" />
    </app-record-card>
  `,
  styles: `
    .due {
      display: flex;
      gap: 6px;
      align-items: center;
    }
  `,
})
export class AssignmentCard {
  readonly assignment = input.required<Assignment>();
  /**
   * Carries no payload: the list that draws the card already holds the assignment in its loop and
   * passes it to its own handler.
   */
  readonly opened = output();
}
