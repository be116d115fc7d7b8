import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { TryAgain } from '../../../components/try-again';
import { dayIn } from '../../../core/dates';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { ExamProvider } from '../../../services/exam-provider';
import type { ExamGroupCard } from '../exam-group-card';
import { ExamHeading } from '../exam-heading';

/** An employee schedules a subject of an exam, or changes what is set. */
@Component({
  selector: 'app-exam-popover',
  imports: [
    DateField,
    ExamHeading,
    IonButton,
    IonContent,
    PageHeader,
    TextField,
    TextPipe,
    TryAgain,
  ],
  template: `
    <app-page-header [title]="'exam_popover.title' | text">
      <app-exam-heading
        below
        [about]="[subject(), examDetail().cardHeaderName, examDetail().section]"
      />
    </app-page-header>

    <ion-content>
      @if (isReady()) {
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
      }
      <app-try-again [list]="schedules" />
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
  /** Its name in the exam's schedule, where it may stand already. */
  readonly scheduledAs = input<string>();

  protected readonly schedules = loaded({
    params: () => (this.scheduledAs() ? this.examDetail() : undefined),
    ask: ({ uniqueid, access_token }, { batch_Id, examgroup_Id }) =>
      this.dexam.getEmpExamScheduleDetails(uniqueid, batch_Id, examgroup_Id, access_token),
  });
  /** What is sent replaces all that is set, so the form must not open before that is known. */
  protected readonly isReady = computed(() => !this.scheduledAs() || !!this.schedules.value());
  private readonly set = computed(() => {
    const namesakes = entriesOf(this.schedules.value()?.schedule).filter(
      ({ subject }) => subject === this.scheduledAs(),
    );
    // Nobody knows which of several is meant.
    return namesakes.length === 1 ? namesakes[0] : undefined;
  });

  protected readonly maximum_marks = linkedSignal(() => String(this.set()?.maximum_mark ?? ''));
  protected readonly minimum_marks = linkedSignal(() => String(this.set()?.minimum_mark ?? ''));
  protected readonly start_time = linkedSignal(() => dayIn(this.set()?.start_time ?? ''));
  protected readonly end_time = linkedSignal(() => dayIn(this.set()?.end_time ?? ''));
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
          start_time: moveTo(this.start_time(), this.set()?.start_time),
          end_time: moveTo(this.end_time(), this.set()?.end_time),
        },
        access_token,
      ),
    leadsTo: 'back',
  });
}

/** The form asks for the day alone: the hour that is set stays. */
function moveTo(day: string, time: string | null | undefined) {
  const before = dayIn(time ?? '');
  if (day === before) return time ?? '';
  return day && before ? time!.replace(/^[\d-]+/, day) : day;
}
