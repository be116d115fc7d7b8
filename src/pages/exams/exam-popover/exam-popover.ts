/*
 * Sets the marks and days of a subject in an exam. Where scheduledAs is given, the exam's schedule
 * is loaded first and its entries of that name go to current; the one picked, set, fills the form.
 * Marks and days can then be edited until another entry is picked. onSubmit sends the marks
 * together with times(), which joins the days with the hours set before.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { DateField } from '../../../components/date-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { TryAgain } from '../../../components/try-again';
import { dayIn } from '../../../core/dates';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { ExamProvider, type ScheduledSubject } from '../../../services/exam-provider';
import type { ExamGroupCard } from '../exam-group-card';
import { ExamHeading } from '../exam-heading';
import { timeOf } from '../exam-time';

/** An employee schedules a subject of an exam, or changes what is set. */
@Component({
  selector: 'app-exam-popover',
  imports: [
    ChoiceField,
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
          @if (hasNamesakes()) {
            <app-choice-field required [label]="'exam_popover.current' | text" [choice]="current" />
          }
          @if (set() || !hasNamesakes()) {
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
            <app-date-field
              [label]="'exam_popover.End_Time' | text"
              [min]="start_time()"
              [(value)]="end_time"
            />
            <ion-button expand="block" [disabled]="!isComplete()" (click)="onSubmit()">
              {{ 'exam_popover.Schedule' | text }}
            </ion-button>
          }
        </div>
      }
      <app-try-again [list]="schedules" />
    </ion-content>
  `,
})
export class ExamPopoverPage {
  private readonly dexam = inject(ExamProvider);
  private readonly texts = inject(Texts);

  /** Id of the subject, or of the group whose parts share a mark. */
  readonly exam = input.required<string | number>();
  /** 0 for a subject without parts. */
  readonly groupId = input.required<string | number>();
  readonly accessId = input<string | number>();
  readonly examDetail = input.required<ExamGroupCard>();
  readonly subject = input<string>();
  /** Its name in the exam's schedule, where it stands already. */
  readonly scheduledAs = input<string>();

  protected readonly schedules = loaded({
    // Without a scheduled name there is nothing to load, and isReady opens the empty form at once.
    params: () => (this.scheduledAs() ? this.examDetail() : undefined),
    ask: ({ uniqueid, access_token }, { batch_Id, examgroup_Id }) =>
      this.dexam.getEmpExamScheduleDetails(uniqueid, batch_Id, examgroup_Id, access_token),
    refused: 'tell',
    // The written return type keeps the type of schedules from depending on this body, which reads
    // current, itself built from schedules.
    answered: (): void => {
      // With a single entry there is no field to pick it, so it is picked here; without one the id
      // becomes "".
      if (!this.hasNamesakes()) this.current.id.set(String(this.current.options()[0]?.value ?? ''));
    },
  });
  /** What is sent replaces all that is set, so the form must not open before that is known. */
  protected readonly isReady = computed(() => !this.scheduledAs() || !!this.schedules.value());
  /** The schedule knows subjects only by name: of several with the same, the user tells which. */
  protected readonly current = choice({
    from: this.schedules,
    list: ({ schedule }) =>
      entriesOf(schedule).filter(({ subject }) => subject === this.scheduledAs()),
    // The description serves as the value too, as the name cannot tell namesakes apart.
    option: (entry) => ({ value: this.describe(entry), label: this.describe(entry) }),
  });
  protected readonly hasNamesakes = computed(() => this.current.options().length > 1);
  protected readonly set = this.current.value;

  /**
   * Typed text stays until another entry is picked. Without an entry it is empty, while a mark of
   * 0 gives "0".
   */
  protected readonly maximum_marks = linkedSignal(() => String(this.set()?.maximum_mark ?? ''));
  protected readonly minimum_marks = linkedSignal(() => String(this.set()?.minimum_mark ?? ''));
  /**
   * The day alone; times() puts the hour back.
   */
  protected readonly start_time = linkedSignal(() => dayIn(this.set()?.start_time ?? ''));
  /** An exam of one day stays one when it is moved, and none ends before it begins. */
  protected readonly end_time = linkedSignal<{ set?: ScheduledSubject; start: string }, string>({
    source: () => ({ set: this.set(), start: this.start_time() }),
    // With start and end on the 10th, moving the start to the 12th moves the end along. With an
    // end on the 12th, a start moved from the 10th to the 11th leaves it, and one moved to the
    // 14th pulls it to the 14th.
    computation: ({ set, start }, before) => {
      // What the user has set counts only for the same entry; another one brings its own end.
      const last = before?.source.set === set ? before : undefined;
      const end = last ? last.value : dayIn(set?.end_time ?? '');
      // An empty day on either side leaves the end as it is, so choosing a start does not fill in
      // an end.
      return end && start && (end === last?.source.start || end < start) ? start : end;
    },
  });
  /**
   * The text "0" counts as filled in. The days may stay empty.
   */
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
          ...this.times(),
        },
        access_token,
      ),
    leadsTo: 'back',
  });

  /**
   * A start of "2024-05-10 14:00" stays; an end moved from "2024-05-12 09:00" to the same day
   * becomes "2024-05-10 09:00". That is before the start as text, so the end goes out as
   * "2024-05-10" alone.
   */
  private times() {
    const day = this.end_time();
    const start_time = moveTo(this.start_time(), this.set()?.start_time);
    const end_time = moveTo(day, this.set()?.end_time);
    // On one day, the hour of the last one may come too early.
    return { start_time, end_time: day && end_time < start_time ? day : end_time };
  }

  private describe(entry: ScheduledSubject) {
    const [noTime, marks, toPass] = (['no_time', 'max', 'min'] as const).map((key) =>
      this.texts.get(`Exam_Schedule.${key}`),
    );
    const time = timeOf(entry) || noTime;
    return `${time} (${marks}: ${entry.maximum_mark}, ${toPass} ${entry.minimum_mark})`;
  }
}

/** The form asks for the day alone: the hour that is set stays. */
function moveTo(day: string, time: string | null | undefined) {
  const before = dayIn(time ?? '');
  // An untouched day sends back the stored text unchanged.
  if (day === before) return time ?? '';
  // Swaps only the leading digits and dashes, so the hour behind them stays. A cleared day gives
  // "", and a day where none was set goes out without an hour.
  return day && before ? time!.replace(/^[\d-]+/, day) : day;
}
