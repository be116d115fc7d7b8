import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { Alerts } from '../../../core/alerts';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Notes } from '../../../core/notes';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import type { User } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { AttendanceDrafts } from '../../../services/attendance/attendance-drafts';
import {
  AttendanceQueue,
  type SubmittedAttendance,
} from '../../../services/attendance/attendance-queue';
import {
  KeptAttendance,
  type LessonList,
  type OfflineStudentList,
} from '../../../services/attendance/kept-attendance';
import {
  type ClassTimingChoice,
  type Lesson,
  isSameLesson,
  lessonOf,
  withMarks,
} from '../../../services/attendance/lesson';
import { absenceText, isPresent, marksIn } from '../../../services/attendance/marks';
import { versionOf } from '../../../services/attendance/versions';
import type { AbsenteeEntry, WorkingDay } from '../../../services/attendance-provider';
import { attendanceConfiguration } from '../attendance-configuration';
import { FaceRecognition } from '../face-recognition';
import { LessonHeading } from '../lesson-heading';
import { marked, withDetails } from './marks';

/** The students with their marks, one for each, in the same order. */
interface MarkedList extends LessonList {
  /** What the institute has, or will have once it gets what was submitted. */
  base?: { isTaken?: boolean; loaded: AbsenteeEntry[] };
  /** With what was marked since. */
  entries?: AbsenteeEntry[];
}

/** Takes the attendance of a class on a day, or in one lesson of it, also without a network. */
@Component({
  selector: 'app-emp-attendance-stu-list',
  imports: [
    EmptyNote,
    FaceRecognition,
    IonButton,
    IonCheckbox,
    IonContent,
    IonFooter,
    IonIcon,
    LessonHeading,
    PageHeader,
    TextPipe,
  ],
  templateUrl: './emp-attendance-stu-list.html',
  styleUrl: './emp-attendance-stu-list.css',
})
export class EmpAttendanceStuListPage {
  private readonly alerts = inject(Alerts);
  private readonly drafts = inject(AttendanceDrafts);
  private readonly kept = inject(KeptAttendance);
  protected readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly queue = inject(AttendanceQueue);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  /** The class, and the day or the subject that was chosen of it. */
  readonly firstPassed = input<string>();
  readonly secondPassed = input<WorkingDay | ClassTimingChoice>();
  /** Opened without a network, in place of the other two: the list that the phone has kept. */
  readonly offlineStuList = input<OfflineStudentList>();

  protected readonly lesson = computed((): Lesson => {
    const kept = this.offlineStuList();
    if (!kept) return lessonOf(this.firstPassed()!, this.secondPassed()!);
    const { batch_id, date, subject_id, class_timing_id } = kept;
    return { batch_id, date, subject_id, class_timing_id };
  });
  protected readonly subject = computed(() => {
    const chosen = this.offlineStuList() ?? this.secondPassed()!;
    return 'label' in chosen ? chosen.label : '';
  });

  private readonly screen = this.navigation.here();
  protected readonly configuration = attendanceConfiguration();

  private readonly returns = signal(0);
  protected readonly list = loaded({
    // Whoever comes back from another screen finds a new list.
    params: () => (this.returns() ? { lesson: this.lesson() } : undefined),
    ask: (user, { lesson }) => this.getStuList(lesson, user),
    offline: 'ask',
    refused: 'back',
    title: this.texts.get('attendence.attendance_status'),
    crash: ['error in emp attendance stu list', 'getStuList/getLeaveData'],
  });
  protected readonly stuList = computed(() => this.list.value()?.student_list ?? []);
  private readonly leaves = loaded({
    params: () => this.isShow() || undefined,
    ask: (user) => this.kept.getLeaves(user),
    offline: 'ask',
    waiting: false,
    failure: 'stay',
  });
  private readonly fineCategory = loaded({
    params: () => this.leaves.value()?.status === '200' || undefined,
    ask: (user) => this.kept.getFines(user),
    offline: 'ask',
    waiting: false,
    failure: 'stay',
  });

  private readonly base = linkedSignal(() => this.list.value()?.base);
  private readonly entries = linkedSignal(() => this.list.value()?.entries ?? []);
  protected readonly rows = computed(() =>
    this.entries().map((entry, index) => ({
      student: this.stuList()[index],
      isPresent: isPresent(entry),
      absence: absenceText(entry),
      reason: entry.reason,
    })),
  );
  protected readonly absent = computed(() => this.rows().filter((row) => !row.isPresent).length);

  protected readonly isShow = computed(() => this.list.value()?.status === '200');
  protected readonly canTake = computed(
    () => this.list.value()?.attendance_taking?.[0]?.take_attendance === 'yes',
  );
  protected readonly hasDetails = computed(
    () => this.canTake() && this.configuration()?.subjectwise_attendance !== 'enabled',
  );
  /** What would be marked meanwhile could not go along any more. */
  protected readonly isSending = signal(false);

  constructor() {
    this.navigation.onEnter(() => this.returns.update((returns) => returns + 1));
  }

  protected updateOnCheckBox(index: number) {
    const entry = this.entries()[index];
    this.mark(this.entries().with(index, marked(entry, isPresent(entry) ? 0 : 3)));
  }

  /** Takes the details of an absence. */
  protected readonly createAttendance = once(async (index: number) => {
    const absence = await this.navigation.openPopover(
      'EmpAttendanceCreatePopoverPage',
      {
        stu: this.stuList()[index],
        entry: withDetails(this.entries()[index], this.base()!.loaded[index]),
        atten: this.lesson(),
        leaves: this.leaves.value(),
        fine: this.fineCategory.value(),
      },
      { cssClass: 'custom-popover', backdropDismiss: false },
    );
    if (absence) this.mark(this.entries().with(index, absence));
  });

  /** The first photo also tells who is away, unless somebody has marked the list before. */
  protected setPresent(userIds: (string | number)[]) {
    // The list may be loading again.
    if (!this.isShow()) return;
    const isFound = (index: number) => userIds.includes(this.stuList()[index].user_id);
    // Where it is not known whether the class was taken, absentees tell, but for those who are excused.
    const isAway = (entry: AbsenteeEntry) =>
      !isPresent(entry) && !entry.reason && !Number(entry.leave_type);
    // As the list came, since what is submitted makes another base. Each mark makes new entries.
    const { isTaken = this.entries().some(isAway), loaded } = this.list.value()!.base!;
    const isFirst = !isTaken && this.entries() === loaded;
    this.mark(
      this.entries().map((entry, index) => {
        if (isFound(index)) return marked(entry, 3);
        return isFirst && isPresent(entry) ? marked(entry, 0) : entry;
      }),
    );
  }

  protected readonly onSubmit = once(async () => {
    this.isSending.set(true);
    await this.send();
    this.isSending.set(false);
  });

  private readonly send = submission({
    ask: () => this.queue.submit(this.saveData()),
    offline: async () => {
      await this.queue.add(this.saveData());
      await this.showWaiting();
    },
    failure: () => this.tellKept(),
    title: this.texts.get('attendence.attendance_status'),
    leadsTo: 'back',
  });

  private async tellKept() {
    const kept = this.queue.waiting().find((waiting) => isSameLesson(waiting, this.lesson()));
    if (!kept) return this.server.showFailure();
    // Who has left the list already sees what waits.
    if (this.navigation.here() !== this.screen) return;
    // Of a colleague's version the queue itself tells.
    if (!kept.other) {
      await this.alerts.show(
        this.texts.get('network.title'),
        this.texts.get('emp_attendance_stu_list.kept'),
      );
    }
    await this.showWaiting();
  }

  /** What waits stands among the days, which lead here, or to the attendance that was taken. */
  private async showWaiting() {
    if (this.navigation.here() !== this.screen) return;
    await this.navigation.popTo('EmpCreateAttendancePage');
  }

  private saveData(): SubmittedAttendance {
    const away = this.rows().filter((row) => !row.isPresent);
    // What is marked from now on is marked over this.
    this.base.set({ isTaken: this.subject() ? undefined : true, loaded: this.entries() });
    return {
      ...this.lesson(),
      array: this.entries().filter((entry) => !isPresent(entry)),
      attendance_value: '',
      label: this.subject(),
      absentees: away.map(({ student }) => student.first_name),
      known: [versionOf(this.list.value()!, this.lesson().batch_id)],
    };
  }

  private mark(entries: AbsenteeEntry[]) {
    this.entries.set(entries);
    void this.drafts.write({ lesson: this.lesson(), ...this.base()!, entries });
  }

  private async getStuList(lesson: Lesson, user: User): Promise<MarkedList> {
    // Looked up first: what is sent while the list is on its way may be missing from it.
    const waiting = await this.queue.latest(lesson);
    const reply = await this.kept.getList(lesson, user);
    if (reply.status !== '200') return reply;
    // What waits may have arrived by the time that the list is submitted.
    const list = waiting ? { ...withMarks(reply, waiting), isTaken: true } : reply;
    // Whether a single subject was taken is not known.
    const isTaken = this.subject() ? undefined : list.isTaken;
    const base = { isTaken, loaded: marksIn(list, lesson.batch_id) };
    const { entries, isOutdated } = await this.drafts.read({ lesson, ...base });
    if (isOutdated) this.notes.toast(this.texts.get('general.changed_meanwhile'));
    return { ...list, base, entries };
  }
}
