import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { FaceRecognition } from '../../../components/face-recognition/face-recognition';
import { LessonHeading } from '../../../components/lesson-heading';
import { PageHeader } from '../../../components/page-header';
import { Alerts } from '../../../core/alerts';
import { crashGuard } from '../../../core/crash-guard';
import type { DynamicMenuDetails } from '../../../core/dynamic-menu-details';
import { Navigation } from '../../../core/navigation';
import { NetworkCheckProvider } from '../../../core/network-check-provider';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { AttendanceDrafts } from '../../../services/attendance/attendance-drafts';
import { AttendanceQueue } from '../../../services/attendance/attendance-queue';
import {
  KeptAttendance,
  type OfflineStudentList,
} from '../../../services/attendance/kept-attendance';
import {
  type ClassTimingChoice,
  type Lesson,
  isSameLesson,
  lessonOf,
  withMarks,
} from '../../../services/attendance/lesson';
import {
  type AbsenteeEntry,
  AttendanceProvider,
  type AttendanceStudentList,
  type AttendanceSubmission,
  type FineCategories,
  type LeaveTypes,
  type WorkingDay,
} from '../../../services/attendance-provider';
import { absenceText, entriesOf, isPresent, marked, withDetails } from './marks';

/** Takes the attendance of a class on a day, or in one lesson of it, also without a network. */
@Component({
  selector: 'app-emp-attendance-stu-list',
  imports: [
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
  private readonly datten = inject(AttendanceProvider);
  private readonly drafts = inject(AttendanceDrafts);
  private readonly kept = inject(KeptAttendance);
  protected readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  private readonly queue = inject(AttendanceQueue);
  private readonly server = inject(Server);
  private readonly session = inject(Session);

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

  private readonly screen = this.navigation.stack().at(-1);
  private readonly configuration =
    signal<DynamicMenuDetails['attendance_configuration']>(undefined);
  protected readonly cameraAttendance = computed(
    () => this.configuration()?.camera_attendance === 'enabled',
  );
  private readonly data = signal<AttendanceStudentList | undefined>(undefined);
  protected readonly stuList = computed(() => this.data()?.student_list ?? []);
  private readonly leaves = signal<LeaveTypes | undefined>(undefined);
  private readonly fineCategory = signal<FineCategories | undefined>(undefined);

  /** One for each student, in the list's order: as they came, and as they are marked now. */
  private loaded: AbsenteeEntry[] = [];
  private readonly entries = signal<AbsenteeEntry[]>([]);
  protected readonly rows = computed(() =>
    this.entries().map((entry, index) => ({
      student: this.stuList()[index],
      isPresent: isPresent(entry),
      absence: absenceText(entry),
      reason: entry.reason,
    })),
  );
  private readonly absentees = computed(() => this.entries().filter((entry) => !isPresent(entry)));
  protected readonly absent = computed(() => this.absentees().length);

  protected readonly isShow = computed(() => !!this.data());
  protected readonly canTake = computed(
    () => this.data()?.attendance_taking?.[0]?.take_attendance === 'yes',
  );
  protected readonly hasDetails = computed(
    () => this.canTake() && this.configuration()?.subjectwise_attendance !== 'enabled',
  );
  /** What would be marked meanwhile could not go along any more. */
  protected readonly isSending = signal(false);

  constructor() {
    const load = once(() =>
      crashGuard(['error in emp attendance stu list', 'getStuList/getLeaveData'], () =>
        this.getStuList(),
      ),
    );
    this.navigation.onEnter(() => void load());
  }

  protected updateOnCheckBox(index: number) {
    const entry = this.entries()[index];
    this.mark(index, marked(entry, isPresent(entry) ? 0 : 3));
  }

  /** Takes the details of an absence. */
  protected readonly createAttendance = once(async (index: number) => {
    const absence = await this.navigation.openPopover(
      'EmpAttendanceCreatePopoverPage',
      {
        stu: this.stuList()[index],
        entry: withDetails(this.entries()[index], this.loaded[index]),
        atten: this.lesson(),
        leaves: this.leaves(),
        fine: this.fineCategory(),
      },
      { cssClass: 'custom-popover', backdropDismiss: false },
    );
    if (absence) this.mark(index, absence);
  });

  protected setPresent(userIds: (string | number)[]) {
    this.stuList().forEach(({ user_id }, index) => {
      if (userIds.includes(user_id)) this.mark(index, marked(this.entries()[index], 3));
    });
  }

  protected readonly onSubmit = once(async () => {
    const submission = this.saveData();
    if (!this.network.online()) {
      await this.queue.add(submission);
      await this.drafts.drop(this.lesson());
      return this.navigation.leave(this.screen);
    }
    this.isSending.set(true);
    const reply = await this.server.call(() => this.queue.submit(submission));
    this.isSending.set(false);
    if (!reply) return;
    if (reply.status === '200') await this.drafts.drop(this.lesson());
    await this.alerts.show(' Attendance Status', reply.message, 'ok');
    await this.navigation.leave(this.screen);
  });

  private saveData(): AttendanceSubmission {
    const { date, subject_id, batch_id, class_timing_id } = this.lesson();
    const array = this.absentees();
    return { date, array, subject_id, batch_id, class_timing_id, attendance_value: '' };
  }

  private mark(index: number, entry: AbsenteeEntry) {
    const entries = this.entries().with(index, entry);
    this.entries.set(entries);
    void this.drafts.write({ lesson: this.lesson(), loaded: this.loaded, entries });
  }

  private async getStuList() {
    this.data.set(undefined);
    this.entries.set([]);
    const lesson = this.lesson();
    const stored = await this.session.read('uniqueid', 'access_token', 'dynamic_menu_details');
    this.configuration.set(stored.dynamic_menu_details?.attendance_configuration);
    // Looked up first: what is sent while the list is on its way may be missing from it.
    const waiting = await this.queue.latest(lesson);
    const reply = await this.readList(lesson, stored.uniqueid, stored.access_token);
    if (reply?.status === '400') {
      await this.alerts.show(' Attendance Status', reply.message, 'ok');
      await this.navigation.leave(this.screen);
    }
    if (reply?.status !== '200') return;
    const list = waiting ? withMarks(reply, waiting) : reply;
    this.loaded = entriesOf(list, lesson.batch_id);
    const entries = await this.drafts.read(lesson, this.loaded);
    this.data.set(list);
    this.entries.set(entries);
    await this.getLeaveData(stored.uniqueid, stored.access_token);
  }

  private async readList(lesson: Lesson, userId: string, token: string) {
    const { batch_id, date, subject_id } = lesson;
    if (!this.network.online()) {
      const lists = await this.kept.lists(batch_id);
      const kept = lists.find((list) => isSameLesson(list, lesson));
      if (kept) return kept;
    }
    return this.server.load(() =>
      this.datten.getStudentList({ batch_id, date, subject_id }, userId, token),
    );
  }

  /** Without a network, or once it is lost, what the phone has kept serves as well. */
  private async getLeaveData(userId: string, token: string) {
    const { offlineLeave, offlineFine } = await this.kept.read('offlineLeave', 'offlineFine');
    const quiet = { waiting: false, offline: 'silent' } as const;
    const leaves = await this.server.load(() => this.datten.getLeaves(userId, token), quiet);
    this.leaves.set(leaves ?? offlineLeave ?? undefined);
    if (this.leaves()?.status !== '200') return;
    const fines = await this.server.load(() => this.datten.getFineCategory(userId, token), quiet);
    this.fineCategory.set(fines ?? offlineFine ?? undefined);
  }
}
