import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { ExamProvider } from '../../../services/exam-provider';
import type { ExamGroupCard } from '../exam-group-card';
import { ExamHeading } from '../exam-heading';

/** An employee schedules a subject of an exam. */
@Component({
  selector: 'app-exam-popover',
  imports: [DateField, ExamHeading, IonButton, IonContent, PageHeader, TextField, TextPipe],
  template: `
    <app-page-header [title]="'exam_popover.title' | text">
      <app-exam-heading
        below
        [about]="[subject(), examDetail().cardHeaderName, examDetail().section]"
      />
    </app-page-header>

    <ion-content>
      <div class="app-card app-form">
        <app-text-field
          required
          type="number"
          [label]="'exam_popover.Minimum_Mark' | text"
          [error]="!minimum_marks() && ('exam_popover.ycemin' | text) + '.'"
          [(value)]="minimum_marks"
        />
        <app-text-field
          required
          type="number"
          [label]="'exam_popover.Maximum_Mark' | text"
          [error]="!maximum_marks() && ('exam_popover.ycemax' | text) + '.'"
          [(value)]="maximum_marks"
        />
        <app-date-field [label]="'exam_popover.Start_Time' | text" [(value)]="start_time" />
        <app-date-field [label]="'exam_popover.End_Time' | text" [(value)]="end_time" />
        <ion-button expand="block" [disabled]="!isComplete()" (click)="onSubmit()">
          {{ 'exam_popover.Schedule' | text }}
        </ion-button>
      </div>
    </ion-content>
  `,
})
export class ExamPopoverPage {
  private readonly dexam = inject(ExamProvider);

  /** Id of the subject, or of the group whose parts share a mark. */
  readonly exam = input.required<string | number>();
  /** 0 for a subject without parts. */
  readonly groupId = input.required<string | number>();
  readonly accessId = input<string | number>();
  readonly examDetail = input.required<ExamGroupCard>();
  readonly subject = input<string>();

  protected readonly maximum_marks = signal('');
  protected readonly minimum_marks = signal('');
  protected readonly start_time = signal('');
  protected readonly end_time = signal('');
  protected readonly isComplete = computed(() => !!(this.maximum_marks() && this.minimum_marks()));

  protected readonly onSubmit = submission({
    ask: ({ uniqueid, access_token }) =>
      this.dexam.getEmpExamSchedulingExam(
        uniqueid,
        this.exam(),
        this.examDetail().examgroup_Id,
        this.groupId(),
        {
          maximum_marks: this.maximum_marks(),
          minimum_marks: this.minimum_marks(),
          start_time: this.start_time(),
          end_time: this.end_time(),
        },
        access_token,
      ),
    leadsTo: 'back',
  });
}
