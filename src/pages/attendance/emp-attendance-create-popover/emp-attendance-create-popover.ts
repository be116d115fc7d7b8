import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { FormField, disabled, form } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonInput } from '@ionic/angular/ion-input';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { PopoverController } from '@ionic/angular/popover-controller';
import { DateField } from '../../../components/date-field';
import { PopoverFrame } from '../../../components/popover-frame';
import { SelectField } from '../../../components/select-field';
import { Alerts } from '../../../core/alerts';
import { today } from '../../../core/dates';
import { EndpointConfig } from '../../../core/endpoint-config';
import { Navigation } from '../../../core/navigation';
import { Notes } from '../../../core/notes';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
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
    FormField,
    IonButton,
    IonCheckbox,
    IonInput,
    IonRadio,
    IonRadioGroup,
    IonSegment,
    IonSegmentButton,
    IonSelect,
    IonSelectOption,
    PopoverFrame,
    SelectField,
    TextPipe,
  ],
  templateUrl: './emp-attendance-create-popover.html',
  styleUrl: './emp-attendance-create-popover.css',
})
export class EmpAttendanceCreatePopoverPage {
  private readonly alerts = inject(Alerts);
  private readonly datten = inject(AttendanceProvider);
  private readonly notes = inject(Notes);
  private readonly popovers = inject(PopoverController);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  readonly stu = input.required<AttendanceStudent>();
  /** How the student is marked so far. */
  readonly entry = input.required<AbsenteeEntry>();
  readonly atten = input.required<Lesson>();
  readonly leaves = input<LeaveTypes>();
  readonly fine = input<FineCategories>();

  /** What is shown: "leave" or "fine". */
  protected readonly id = signal<string | number | undefined>('leave');

  protected readonly leaveTypes = computed(() =>
    (this.leaves()?.leave_types ?? []).map(({ id, type }) => ({ value: id, label: type })),
  );
  private readonly absence = linkedSignal(() => {
    const { leave_type, reason, is_half_day, session } = this.entry();
    return { leave_type, reason, isHalfDay: String(is_half_day) === '1', session: String(session) };
  });
  protected readonly markAttenData = form(this.absence, (path) => {
    disabled(path.leave_type, () => !this.leaveTypes().length);
  });

  private readonly fineData = signal({ fine_category_id: [] as string[], remark: '' });
  protected readonly postFine = form(this.fineData, (path) => {
    disabled(path.fine_category_id, () => !this.fine()?.data?.length);
  });
  protected readonly startDate = linkedSignal(() => this.atten().date);
  protected readonly endDate = linkedSignal(() => this.atten().date);
  protected readonly myDate = today();
  /** One group of institutes fines for the day of the attendance alone. */
  protected readonly showDate =
    !settings.schoolWithDailyFines || EndpointConfig.school !== settings.schoolWithDailyFines;

  constructor() {
    inject(Navigation).closeWithScreen(() => this.close());
  }

  protected readonly onSubmit = once(() =>
    this.id() === 'fine' ? this.sendFine() : this.passData(),
  );

  close(absence?: AbsenteeEntry) {
    return this.popovers.dismiss(absence);
  }

  private async passData() {
    const { isHalfDay, session, ...details } = this.absence();
    if (isHalfDay && !isHalf(session)) {
      this.notes.toast(this.texts.get('emp_create_attendance_popover.choose_half'));
      return;
    }
    await this.close({
      ...this.entry(),
      ...details,
      session: isHalfDay ? session : this.wholeDay(),
      is_half_day: isHalfDay ? '1' : '0',
      tardy: '0',
      fine_end_date: '',
    });
  }

  /** A half that was chosen before the box was unticked counts no more. */
  private wholeDay() {
    const { is_half_day, session } = this.entry();
    return String(is_half_day) !== '1' && isHalf(session) ? session : '0';
  }

  private async sendFine() {
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    const data = {
      user_id: uniqueid,
      batch_id: this.atten().batch_id,
      student_id: this.stu().student_id,
      ...this.fineData(),
      start_date: this.startDate(),
      end_date: this.endDate(),
      not_approved: 0 as const,
    };
    const reply = await this.server.call(() => this.datten.postFine({ data }, access_token));
    if (!reply) return;
    await this.alerts.show(this.texts.get('attendence.Status'), reply.message, 'ok');
    await this.close();
  }
}

function isHalf(session: AttendanceSession) {
  return ['1', '2'].includes(String(session));
}
