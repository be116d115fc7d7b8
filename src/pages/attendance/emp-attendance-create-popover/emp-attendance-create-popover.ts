/*
 * Keeps the form state of a popover with two halves for one student, an absence and a fine. The
 * absence fields start from the entry that was passed in and go back to the opener only on
 * closing, while a fine goes to the server through its own submission. Each way out looks at the
 * other half first: passData asks before an entered fine is dropped, and a fine that was sent
 * leaves the popover open while the absence still differs from the entry. Both end in close, which
 * carries the absence or nothing.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { DateField } from '../../../components/date-field';
import { HalfDayField } from '../../../components/half-day-field';
import { PopoverFrame } from '../../../components/popover-frame';
import { SelectField } from '../../../components/select-field';
import { SeveralField } from '../../../components/several-field/several-field';
import { TextField } from '../../../components/text-field';
import { Alerts } from '../../../core/alerts';
import { today } from '../../../core/dates';
import { EndpointConfig } from '../../../core/endpoint-config';
import { askBeforeLosing } from '../../../core/entered';
import { Navigation } from '../../../core/navigation';
import { Notes } from '../../../core/notes';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import type { Lesson } from '../../../services/attendance/lesson';
import {
  type AbsenteeEntry,
  AttendanceProvider,
  type AttendanceSession,
  type AttendanceStudent,
  type FineCategories,
  type LeaveTypes,
} from '../../../services/attendance-provider';
import { settings } from '../../../settings';

/**
 * What a teacher notes of one student: the details of an absence, which go back to the list, or a
 * fine, which is sent at once.
 */
@Component({
  selector: 'app-emp-attendance-create-popover',
  imports: [
    DateField,
    HalfDayField,
    IonButton,
    IonSegment,
    IonSegmentButton,
    PopoverFrame,
    SelectField,
    SeveralField,
    TextField,
    TextPipe,
  ],
  templateUrl: './emp-attendance-create-popover.html',
  styleUrl: './emp-attendance-create-popover.css',
})
export class EmpAttendanceCreatePopoverPage {
  private readonly alerts = inject(Alerts);
  private readonly datten = inject(AttendanceProvider);
  private readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly texts = inject(Texts);

  /**
   * Taken while the popover is built, since here() may name another screen later; close hands it
   * to leave.
   */
  private readonly screen = this.navigation.here();

  readonly stu = input.required<AttendanceStudent>();
  /** How the student is marked so far. */
  readonly entry = input.required<AbsenteeEntry>();
  readonly atten = input.required<Lesson>();
  readonly leaves = input<LeaveTypes>();
  readonly fine = input<FineCategories>();

  /** What is shown: "leave" or "fine". */
  protected readonly id = signal<string | number | undefined>('leave');

  /**
   * Empty as long as the opener has no leave types to pass, so the absence can be noted without
   * them.
   */
  protected readonly leaveTypes = computed(() =>
    (this.leaves()?.leave_types ?? []).map(({ id, type }) => ({ value: id, label: type })),
  );
  /**
   * Made a string whatever form the entry has it in, because hasAbsence compares strings: 0 and
   * "0" are then no change.
   */
  protected readonly leave_type = linkedSignal(() => String(this.entry().leave_type));
  protected readonly reason = linkedSignal(() => this.entry().reason);
  /**
   * "0" is the whole day, "1" and "2" are the halves, and "" stops passData until a half is
   * chosen.
   */
  protected readonly half = linkedSignal(() => halfOf(this.entry()));
  /**
   * Compares with the entry instead of noting edits, so a change that is taken back does not
   * count: from "0" to "2" is a change, and back to "0" is none.
   */
  private readonly hasAbsence = computed(() => {
    const entry = this.entry();
    const isSame = this.reason() === entry.reason && this.half() === halfOf(entry);
    return !isSame || this.leave_type() !== String(entry.leave_type);
  });

  protected readonly fines = computed(() =>
    (this.fine()?.data ?? []).map(({ id, name }) => ({ value: id, label: name })),
  );
  /**
   * Begins empty whatever the entry says, and is emptied again once the fine was sent.
   */
  protected readonly fine_category_id = signal<readonly string[]>([]);
  protected readonly remark = signal('');
  /**
   * The dates do not count, as they are filled in from the lesson before anybody has entered
   * anything.
   */
  private readonly hasFine = computed(() => this.fine_category_id().length > 0 || !!this.remark());
  protected readonly startDate = linkedSignal(() => this.atten().date);
  protected readonly endDate = linkedSignal(() => this.atten().date);
  /** A fine ends today or later, or on the day that it is for. */
  protected readonly myDate = computed(() =>
    this.atten().date < today() ? this.atten().date : today(),
  );
  /** One group of institutes fines for the day of the attendance alone. */
  protected readonly showDate =
    !settings.schoolWithDailyFines || EndpointConfig.school !== settings.schoolWithDailyFines;

  protected readonly sendFine = submission({
    ask: ({ uniqueid, access_token }) => {
      const data = {
        user_id: uniqueid,
        batch_id: this.atten().batch_id,
        student_id: this.stu().student_id,
        fine_category_id: [...this.fine_category_id()],
        remark: this.remark(),
        start_date: this.startDate(),
        end_date: this.endDate(),
        not_approved: 0 as const,
      };
      return this.datten.postFine({ data }, access_token);
    },
    // An absence that was entered beside it waits for its own button.
    leadsTo: () => {
      // Closing without a value tells the student list to keep its entry as it was.
      if (!this.hasAbsence()) return this.close();
      // Emptying both makes hasFine false, so passData does not ask about a fine that has already
      // gone out.
      this.fine_category_id.set([]);
      this.remark.set('');
      return this.id.set('leave');
    },
  });

  constructor() {
    askBeforeLosing(() => this.hasAbsence());
  }

  close(absence?: AbsenteeEntry) {
    return this.navigation.leave(this.screen, absence);
  }

  /**
   * The half is checked before the fine, so nobody is asked to give up a fine for an absence that
   * cannot be saved yet.
   */
  protected async passData() {
    const half = this.half();
    if (!half) return this.notes.toast(this.texts.get('emp_create_attendance_popover.choose_half'));
    // Whoever does not confirm is taken to the fine that is still unsent, with the absence left as
    // entered.
    if (this.hasFine() && !(await this.mayDropFine())) return this.id.set('fine');
    // Spreading the entry first keeps the fields that this form does not show. Half "2" goes back
    // as session "2" with is_half_day "1"; half "0" goes back with is_half_day "0" and the session
    // that wholeDay tells.
    return this.close({
      ...this.entry(),
      leave_type: this.leave_type(),
      reason: this.reason(),
      session: half === '0' ? this.wholeDay() : half,
      is_half_day: half === '0' ? '0' : '1',
      tardy: '0',
      fine_end_date: '',
    });
  }

  private mayDropFine() {
    return this.alerts.confirm(
      this.texts.get('general.unsent'),
      this.texts.get('general.unsent_note'),
      this.texts.get('general.leave'),
    );
  }

  /** Some servers tell the half of an absence without calling it a half day. */
  private wholeDay() {
    // An entry with session "1" and is_half_day "0" counts as a whole day here but gets its "1"
    // back, so saving does not lose it. If is_half_day was "1" and the teacher chose the whole
    // day, the session becomes "0".
    const { is_half_day, session } = this.entry();
    return String(is_half_day) !== '1' && isHalf(session) ? session : '0';
  }
}

/** "0" for a whole day; "" where it is not known which half it was. */
function halfOf({ is_half_day, session }: AbsenteeEntry) {
  // The flag may be a number or a string. is_half_day 1 with session 2 gives "2", while
  // is_half_day 1 with session 0 gives "".
  if (String(is_half_day) !== '1') return '0';
  return isHalf(session) ? String(session) : '';
}

/**
 * The other sessions, such as 0 for absent and 3 for present, name no half.
 */
function isHalf(session: AttendanceSession) {
  return ['1', '2'].includes(String(session));
}
