import { Component, computed, effect, inject, linkedSignal, untracked } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { choice } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { classWords } from '../../../core/class-words';
import { today } from '../../../core/dates';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { NetworkCheckProvider } from '../../../core/network-check-provider';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { TextPipe, Texts } from '../../../core/texts';
import { AttendanceQueue } from '../../../services/attendance/attendance-queue';
import {
  KeptAttendance,
  type OfflineStudentList,
} from '../../../services/attendance/kept-attendance';
import { classLabel, wasTaken, weekdayOf } from '../../../services/attendance/lesson';
import {
  AttendanceProvider,
  type WorkingDay,
  type WorkingDays,
  type WorkingDaysRequest,
} from '../../../services/attendance-provider';
import { attendanceConfiguration } from '../attendance-configuration';
import { showToday } from '../show-today';
import { WaitingAttendanceList } from './waiting-attendance';

/** A line of the list: a day of the month or, without a network, what can be taken today. */
interface Row {
  date: string;
  text: string;
  isWorkingDay: boolean;
  isTaken?: boolean;
  open?: () => Promise<void>;
}

/** The way into the attendance of a class: its days, month by month. */
@Component({
  selector: 'app-emp-create-attendance',
  imports: [
    ChoiceField,
    EmptyNote,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    PageHeader,
    SelectField,
    SwitchInstituteComponent,
    TextPipe,
    WaitingAttendanceList,
  ],
  templateUrl: './emp-create-attendance.html',
  styleUrl: './emp-create-attendance.css',
})
export class EmpCreateAttendancePage {
  private readonly datten = inject(AttendanceProvider);
  private readonly kept = inject(KeptAttendance);
  protected readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  protected readonly queue = inject(AttendanceQueue);
  private readonly server = inject(Server);
  protected readonly texts = inject(Texts);

  private readonly screen = this.navigation.here();
  protected readonly words = classWords();
  protected readonly configuration = attendanceConfiguration();

  protected readonly section = choice({
    from: loaded({
      ask: (user) => this.kept.getClasses(user),
      offline: 'ask',
      failure: () => this.leaveWithoutClasses(),
      refused: 'back',
      answered: ({ status, active_class_details }) => {
        if (status !== '200') return;
        const classes = entriesOf(active_class_details);
        if (classes.length === 1) this.section.id.set(String(classes[0].batch_id));
        void this.kept.fetchAhead(classes);
      },
      crash: ['error in createattendance', 'getcoursedata'],
    }),
    list: ({ active_class_details }) => active_class_details,
    option: (taught) => ({ value: taught.batch_id, label: classLabel(taught) }),
  });

  private readonly waitingCount = computed(() => this.queue.waiting().length);
  /** Without a network there is only today. */
  protected readonly isOnline = this.network.online;
  private readonly thisMonth = computed(() => String(Number(today().slice(5, 7))));
  protected readonly month = linkedSignal(this.thisMonth);
  protected readonly months = computed(() =>
    this.texts.months('long').map((month, place) => ({
      ...month,
      disabled: place >= Number(today().slice(5, 7)),
    })),
  );

  private readonly days = loaded({
    params: () => {
      const [batch_id, month] = [this.section.id(), this.month()];
      const isChosen = batch_id || month !== this.thisMonth();
      return isChosen ? { batch_id, month, subject_id: 0 } : undefined;
    },
    ask: ({ uniqueid, access_token }, request) =>
      this.getWorkingDays(request, uniqueid, access_token),
    offline: 'ask',
  });
  protected readonly rows = computed((): Row[] => {
    const reply = this.days.value();
    if (reply?.status !== '200') return [];
    return reply.kept
      ? this.keptRows(reply.kept)
      : entriesOf(reply.dates).map((day) => this.row(day));
  });
  protected readonly today = today;
  protected readonly weekdayOf = weekdayOf;

  /** The day on which the classes were asked for, unless the network was lost since. */
  private askedOn = today();

  constructor() {
    // A day may have been taken meanwhile.
    this.navigation.onNews(() => this.refresh());
    effect(() => {
      this.network.online();
      today();
      // What has waited is sent by itself.
      this.waitingCount();
      untracked(() => this.refresh());
    });
    // Of what the phone has kept, all is of today.
    showToday(() => (this.days.value()?.kept ? undefined : this.days.asked()));
  }

  /** What the phone had kept, or is of yesterday, gives way to what the institute has. */
  private refresh() {
    if (!this.network.online()) this.askedOn = '';
    // Under another screen, it waits for the way back.
    else if (this.navigation.stack().at(-1) === this.screen) {
      if (this.askedOn !== today()) this.section.from.reload();
      this.askedOn = today();
      this.days.reload();
    }
  }

  /** Without a network, what waits can still be looked at. */
  private async leaveWithoutClasses() {
    if (!this.network.online()) return;
    await this.server.showFailure();
    await this.navigation.leave(this.screen);
  }

  /** Where no answer comes, today's lists that the phone has kept serve as well. */
  private async getWorkingDays(
    request: WorkingDaysRequest,
    userId: string,
    token: string,
  ): Promise<WorkingDays & { kept?: OfflineStudentList[] }> {
    const kept = await this.kept.lists(request.batch_id);
    // The days that stand there already are more than that.
    const known = this.days.value() ?? { status: '200', message: '', kept };
    if (!this.network.online()) return known;
    const reply = this.datten.getWorkingDays(request, userId, token);
    return kept.length ? reply.catch(() => known) : reply;
  }

  private row(day: WorkingDay): Row {
    const { date } = day;
    const isWorkingDay = day.working_day === 'yes';
    const canOpen = isWorkingDay && date <= today();
    return {
      date,
      text: date,
      isWorkingDay,
      isTaken: wasTaken(day),
      open: canOpen ? () => this.sublist(day) : undefined,
    };
  }

  private keptRows(lists: OfflineStudentList[]): Row[] {
    if (!lists.length) {
      const text = this.texts.get('emp_create_attendance.not_kept');
      return [{ date: today(), text, isWorkingDay: false }];
    }
    return lists.map((offlineStuList) => ({
      date: offlineStuList.date,
      text: offlineStuList.label || offlineStuList.date,
      isWorkingDay: true,
      isTaken: !offlineStuList.label && offlineStuList.isTaken,
      open: () => this.navigation.push('EmpAttendanceStuListPage', { offlineStuList }),
    }));
  }

  /** Opens a day, by subject once one is chosen. */
  private readonly sublist = once(async (day: WorkingDay) => {
    const batch_id = this.section.id();
    const { daywise_attendnace, subjectwise_attendance } = this.configuration() ?? {};
    // Where attendance is taken in both ways, the phone keeps the day as a whole.
    const isWhole = daywise_attendnace === 'enabled' && !this.network.online();
    const chosen =
      subjectwise_attendance === 'enabled' && !isWhole
        ? await this.navigation.openPopover(
            'EmpAttendanceSublistPage',
            { data: day, batch_id, flag: 'sublist' },
            { cssClass: 'custom-popover1' },
          )
        : day;
    if (!chosen) return;
    // Without a network there is only the list that the phone keeps.
    const isView = wasTaken(day) && this.network.online();
    const screen = isView ? 'EmpAttendanceViewPage' : 'EmpAttendanceStuListPage';
    await this.navigation.push(screen, { firstPassed: batch_id, secondPassed: chosen });
  });
}
