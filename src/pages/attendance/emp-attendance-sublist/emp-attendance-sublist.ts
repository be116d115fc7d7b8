/*
 * Puts one of three questions in a popover, and flag decides which data is loaded for it. A chosen
 * lesson is handed back to the opener through close. The date and the status of a task are sent
 * separately, and both fields follow the accepted signal, which holds the last values that went
 * through. A decision on a request closes the popover by way of the effect in the constructor, or
 * after a refusal if the request has left the list meanwhile.
 */
import { Component, computed, effect, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { DateField } from '../../../components/date-field';
import { PopoverFrame } from '../../../components/popover-frame';
import { SelectField } from '../../../components/select-field';
import { TextField } from '../../../components/text-field';
import { Alerts } from '../../../core/alerts';
import { dayOf } from '../../../core/dates';
import { entriesOf } from '../../../core/lists';
import { type Asked, loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import type {
  SupportTask,
  TaskApprovalRequest,
  TaskApprovalRequests,
} from '../../../services/admin-dashboard/support';
import { AdminReportProvider } from '../../../services/admin-report-provider';
import { KeptAttendance } from '../../../services/attendance/kept-attendance';
import type { ClassTimingChoice } from '../../../services/attendance/lesson';
import type { ClassTiming, WorkingDay } from '../../../services/attendance-provider';

/**
 * Three short questions: which lesson of a day a teacher takes ("sublist") and, on the support desk,
 * when a task ends and how it stands ("enddate"), and whether a request is approved ("approval").
 */
@Component({
  selector: 'app-emp-attendance-sublist',
  imports: [
    DateField,
    IonButton,
    IonRadio,
    IonRadioGroup,
    PopoverFrame,
    SelectField,
    TextField,
    TextPipe,
  ],
  templateUrl: './emp-attendance-sublist.html',
  styleUrl: './emp-attendance-sublist.css',
})
export class EmpAttendanceSublistPage {
  private readonly alerts = inject(Alerts);
  private readonly attsum = inject(AdminReportProvider);
  private readonly kept = inject(KeptAttendance);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);

  private readonly screen = this.navigation.here();

  readonly flag = input.required<'sublist' | 'enddate' | 'approval'>();
  /** The day, or what the support desk's list holds. */
  readonly data = input.required<WorkingDay | SupportTask | TaskApprovalRequest>();
  /** The list of requests that this one stands in. */
  readonly requests = input<Asked<TaskApprovalRequests>>();
  /** The class whose lessons are offered. */
  readonly batch_id = input<string>();

  /**
   * day and task are the same input under two types. The casts check nothing at run time, so it is
   * flag that tells which fields are really there.
   */
  protected readonly day = computed(() => this.data() as WorkingDay);
  protected readonly task = computed(() => this.data() as TaskApprovalRequest);

  protected readonly lessons = loaded({
    // Undefined means that there is nothing to ask for. With "sublist" the opener has to pass
    // batch_id as well, since the "!" only quiets the type check.
    params: () =>
      this.flag() === 'sublist' ? { batch_id: this.batch_id()!, date: this.day().date } : undefined,
    ask: (user, { batch_id, date }) => this.kept.getLessons(batch_id, date, user),
    offline: 'ask',
  });
  private readonly statusList = loaded({
    // False becomes undefined for "sublist", so the statuses are asked for only by the other two
    // questions.
    params: () => this.flag() !== 'sublist' || undefined,
    ask: ({ uniqueid, access_token }) =>
      this.attsum.StatusList({ user_id: uniqueid }, access_token),
    waiting: false,
    failure: 'stay',
  });
  /**
   * Stays empty until the statuses have come, and also if they could not be loaded.
   */
  protected readonly statuses = computed(() =>
    (this.statusList.value()?.status_list ?? []).map(({ status_id, status_name }) => ({
      value: status_id,
      label: status_name,
    })),
  );
  protected readonly dayOf = dayOf;
  /** As the server has accepted it. */
  private readonly accepted = linkedSignal(() => ({
    date: dayOf(this.task().task_end_date),
    status: '',
  }));
  /**
   * Can be set by hand, but is worked out anew whenever accepted gets a new object; the same goes
   * for status.
   */
  protected readonly date = linkedSignal(() => this.accepted().date);
  protected readonly status = linkedSignal(() => this.accepted().status);
  protected readonly remarks = signal('');

  private readonly told = { title: this.texts.get('message_create.aler') };

  protected readonly Updatedate = submission({
    ask: ({ access_token }, date: string) =>
      this.attsum.Updatedate({ task_id: this.task().task_id, date }, access_token),
    ...this.told,
    // The spread keeps the status that was accepted earlier, and the new object makes both fields
    // follow.
    accepted: (_, date) => this.accepted.update((accepted) => ({ ...accepted, date })),
  });

  protected readonly Updatestatus = submission({
    ask: ({ access_token }, status: string) =>
      this.attsum.Updatestatus({ task_id: this.task().task_id, status }, access_token),
    ...this.told,
    // The counterpart of Updatedate: here the accepted date is kept.
    accepted: (_, status) => this.accepted.update((accepted) => ({ ...accepted, status })),
  });

  protected readonly Approveandreject = submission({
    kind: 'support request',
    // The constructor's effect asks isDone with this same id, so the two must stay alike.
    about: () => this.task().id,
    covers: true,
    source: () => this.requests(),
    ask: ({ uniqueid, access_token }, status: 'approve' | 'close') => {
      const [{ id }, remarks] = [this.task(), this.remarks()];
      return this.attsum.TaskApproval({ user_id: uniqueid, id, status, remarks }, access_token);
    },
    ...this.told,
    refused: async ({ message }) => {
      // Started before the alert, so the list loads while the message is being read, and awaited
      // only afterwards. Without a requests input there is no answer, and the popover stays open.
      const asked = this.requests()?.fresh(true);
      await this.alerts.show(this.told.title, message);
      const latest = await asked;
      // Compared as strings, so 7 and "7" are one request. While it is still in the list, the
      // popover stays open for another try.
      const isIt = ({ id }: TaskApprovalRequest) => String(id) === String(this.task().id);
      // Somebody else has decided.
      if (latest && !entriesOf(latest.task_list_array).some(isIt)) await this.close();
    },
  });

  constructor() {
    // Also when it was sent from here before, and the request was opened once more.
    effect(() => {
      // Nothing else closes the popover after a decision that went through. The effect runs again
      // when the signals it reads change.
      if (this.Approveandreject.isDone(this.task().id)) void this.close();
    });
  }

  /** The fields show again what was accepted: anything else can be chosen once more. */
  protected async settle(sending: Promise<void>) {
    await sending;
    // The copy looks pointless but is what resets the fields: a signal ignores the same object,
    // while a new one makes date and status compute again. With the 10th accepted and the 12th
    // picked but refused, the field goes back to the 10th.
    this.accepted.update((accepted) => ({ ...accepted }));
  }

  /**
   * Only a lesson brings a choice; without one, the opener of "sublist" goes no further.
   */
  close(choice?: ClassTimingChoice) {
    return this.navigation.leave(this.screen, choice);
  }

  /**
   * Renames the fields to those of a ClassTimingChoice and adds the day, so the next screen needs
   * nothing else. The label is what later screens look for to tell a single lesson from a whole
   * day.
   */
  protected getclasstimingid(lesson: ClassTiming) {
    return this.close({
      sub_id: lesson.subject_id,
      class_timings_id: lesson.class_timing_id,
      data: this.day(),
      label: lesson.subjectandclass_timings,
    });
  }
}
