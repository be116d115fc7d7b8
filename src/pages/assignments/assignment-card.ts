import { Component, input, output } from '@angular/core';
import { FileRow } from '../../components/file-row';
import { RecordCard } from '../../components/record-card/record-card';
import type { Assignment } from '../../services/assignment-provider';

/** An assignment in a list, with the teacher's file. What is placed inside follows the teacher. */
@Component({
  selector: 'app-assignment-card',
  imports: [FileRow, RecordCard],
  template: `
    <app-record-card
      [title]="assignment().subject"
      [aside]="assignment().submission_date"
      (opened)="opened.emit()"
    >
      <p>{{ assignment().name }}</p>
      <p>{{ assignment().teacher_name }}</p>
      <ng-content />
      <app-file-row [address]="assignment().file_link" [name]="assignment().file_name" />
      <ng-content select="app-row-menu" ngProjectAs="app-row-menu" />
    </app-record-card>
  `,
})
export class AssignmentCard {
  readonly assignment = input.required<Assignment>();
  readonly opened = output();
}
