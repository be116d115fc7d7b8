import { Service, inject } from '@angular/core';
import { type ObservableInput, firstValueFrom, from } from 'rxjs';
import { today } from '../../core/dates';
import type { DynamicMenuDetails } from '../../core/dynamic-menu-details';
import { SCREEN_LOADER } from '../../core/navigation';
import { NetworkCheckProvider } from '../../core/network-check-provider';
import { ownerOf } from '../../core/owner';
import { Session, type User } from '../../core/session';
import { turns } from '../../core/turns';
import {
  AttendanceProvider,
  type AttendanceStudentList,
  type AttendanceSubmission,
  type ClassTimings,
  type FineCategories,
  type LeaveTypes,
} from '../attendance-provider';
import { type ActiveClass, type ActiveClasses, CourseProvider } from '../course-provider';
import { type Lesson, classLabel, isSameDay, isSameLesson, wasTaken, withMarks } from './lesson';

/** The students of a lesson with their marks. */
export interface LessonList extends AttendanceStudentList {
  /** Whether somebody had taken the class that day; undefined where that is not known. */
  isTaken?: boolean;
}

/** The students of a class, to take the attendance of that day without a network. */
export interface OfflineStudentList extends LessonList, Lesson {
  /** "Yes" on a working day. */
  workingCheck: string;
  /** Names the subject and its time; "" for the whole day. */
  label: string;
}

interface Kept {
  getcourse: ActiveClasses | null;
  getClass: ActiveClass[] | null;
  offlineLeave: LeaveTypes | null;
  offlineFine: FineCategories | null;
  offlineStuData: OfflineStudentList[] | null;
}

declare module '../../core/session' {
  interface StoredSession extends Kept {
    /** User and institute that all of it belongs to. */
    offlineOwner: string | null;
  }
}

type Configuration = DynamicMenuDetails['attendance_configuration'];
type Teacher = Pick<User, 'uniqueid' | 'access_token'>;

/** A browser fetches a screen when it is first opened, and so the sheet that offers a long list. */
const takingScreens = [
  'MessageModalPage',
  'EmpAttendanceStuListPage',
  'EmpAttendanceCreatePopoverPage',
  'EmpAttendanceSublistPage',
] as const;

/**
 * What taking attendance needs. The device keeps it, and it serves without a network, or where that
 * gives no answer.
 */
@Service()
export class KeptAttendance {
  private readonly course = inject(CourseProvider);
  private readonly datten = inject(AttendanceProvider);
  private readonly loadScreen = inject(SCREEN_LOADER);
  private readonly network = inject(NetworkCheckProvider);
  private readonly session = inject(Session);
  private readonly inTurn = turns();
  /** How many submissions the server has accepted. */
  private accepted = 0;

  /** Null for what is not there or is somebody else's. */
  async read<Key extends keyof Kept>(...keys: Key[]): Promise<Pick<Kept, Key>> {
    const kept = await this.session.read<'offlineOwner' | Key>('offlineOwner', ...keys);
    if (kept.offlineOwner === (await this.owner())) return kept;
    return Object.fromEntries(keys.map((key) => [key, null])) as Pick<Kept, Key>;
  }

  /** The classes that the user may take. */
  getClasses({ uniqueid, access_token }: User) {
    return this.freshOrKept('getcourse', () =>
      this.course.getClassAttendance(uniqueid, access_token),
    );
  }

  getLeaves({ uniqueid, access_token }: User) {
    return this.freshOrKept('offlineLeave', () => this.datten.getLeaves(uniqueid, access_token));
  }

  getFines({ uniqueid, access_token }: User) {
    return this.freshOrKept('offlineFine', () =>
      this.datten.getFineCategory(uniqueid, access_token),
    );
  }

  getList(lesson: Lesson, teacher: Teacher): Promise<LessonList> {
    return this.whenAnswered<LessonList>(
      () => this.askList(lesson, teacher),
      async () => (await this.lists(lesson.batch_id)).find((list) => isSameLesson(list, lesson)),
    );
  }

  /** The list as the institute has it now. */
  async askList(lesson: Lesson, { uniqueid, access_token }: Teacher): Promise<LessonList> {
    const { batch_id, date, subject_id } = lesson;
    const month = String(Number(date.slice(5, 7)));
    const [list, { dates }] = await Promise.all([
      this.datten.getStudentList({ batch_id, date, subject_id }, uniqueid, access_token),
      this.datten.getWorkingDays({ batch_id, month, subject_id: 0 }, uniqueid, access_token),
    ]);
    // Of last year's days nothing is told.
    const day = dates?.find((day) => day.date === date);
    return { ...list, isTaken: day && wasTaken(day) };
  }

  /** "Class 8(A)", if the phone knows it. */
  async className(batchId: string) {
    const { getClass } = await this.read('getClass');
    const found = getClass?.find(({ batch_id }) => String(batch_id) === String(batchId));
    return found && classLabel(found);
  }

  /** The lessons that a class has on a day. Kept as a whole, the day is one without a label. */
  getLessons(batch_id: string, date: string, { uniqueid, access_token }: User) {
    return this.whenAnswered<ClassTimings>(
      () => this.datten.sublistreport({ user_id: uniqueid, batch_id, date }, access_token),
      async () => {
        const lists = await this.lists(batch_id);
        const lessons = lists.filter((list) => list.date === date);
        const subjectsandclasstimings_list = lessons.map((lesson) => ({
          subject_id: String(lesson.subject_id),
          class_timing_id: lesson.class_timing_id,
          subjectandclass_timings: lesson.label,
        }));
        return lessons.length
          ? { status: '200', message: '', subjectsandclasstimings_list }
          : undefined;
      },
    );
  }

  /** Today's lists of a class: one for the day, or one for each subject. */
  async lists(batchId: string) {
    const { offlineStuData } = await this.read('offlineStuData');
    const isWanted = ({ batch_id, date }: Lesson) =>
      String(batch_id) === String(batchId) && date === today();
    return (offlineStuData ?? []).filter(isWanted);
  }

  /** Fetches what the classes can need today. What does not come costs the others nothing. */
  async fetchAhead(classes: ActiveClass[]) {
    if (!this.network.online()) return;
    const owner = await this.owner();
    await this.write({ getClass: classes }, owner);
    const user = await this.session.user();
    await Promise.allSettled([
      ...takingScreens.map((name) => this.loadScreen(name)),
      this.getLeaves(user),
      this.getFines(user),
    ]);
    await this.fetchLists(classes, user, owner);
  }

  private freshOrKept<Key extends 'getcourse' | 'offlineLeave' | 'offlineFine'>(
    key: Key,
    ask: () => ObservableInput<NonNullable<Kept[Key]>>,
  ) {
    return this.whenAnswered<NonNullable<Kept[Key]>>(
      async () => {
        const owner = await this.owner();
        const reply = await firstValueFrom(from(ask()));
        if (reply.status === '200') await this.write({ [key]: reply }, owner);
        return reply;
      },
      async () => (await this.read(key))[key],
    );
  }

  private async whenAnswered<Reply>(
    ask: () => Promise<Reply>,
    readKept: () => Promise<Reply | null | undefined>,
  ) {
    let failure: unknown = new Error('There is no network.');
    try {
      if (this.network.online()) return await ask();
    } catch (reason) {
      failure = reason;
    }
    const kept = await readKept();
    if (!kept) throw failure;
    return kept;
  }

  /** Nothing is kept that was asked for somebody else, or at another institute. */
  private write(values: Partial<Kept>, owner: string) {
    return this.inTurn(async () => {
      if (owner === (await this.owner())) await this.replace(values);
    });
  }

  private update<Key extends keyof Kept>(key: Key, change: (value: Kept[Key]) => Kept[Key]) {
    return this.inTurn(async () => this.replace({ [key]: change((await this.read(key))[key]) }));
  }

  /** One list after the other, so that they keep nothing else waiting. */
  private async fetchLists(classes: ActiveClass[], user: User, owner: string) {
    const configuration = user.dynamic_menu_details?.attendance_configuration;
    for (const taught of classes.filter(({ working_day }) => working_day === 'Yes')) {
      const lessons = this.lessonsOf(taught, configuration, user);
      for (const { label, ...lesson } of await lessons.catch(() => [])) {
        const list = await this.fetchList(lesson, user).catch(() => undefined);
        if ((await this.owner()) !== owner) return;
        if (list?.status !== '200') continue;
        const kept = { ...list, ...lesson, label, workingCheck: taught.working_day };
        await this.update('offlineStuData', (lists) => [
          ...(lists ?? []).filter((old) => old.date === today() && !isSameLesson(old, lesson)),
          kept,
        ]);
      }
    }
  }

  /** The server has accepted a submission: the kept list follows. */
  accept(submission: AttendanceSubmission) {
    this.accepted++;
    const follow = (list: OfflineStudentList) => {
      if (!isSameDay(list, submission)) return list;
      const marked = isSameLesson(list, submission) ? withMarks(list, submission) : list;
      return { ...marked, isTaken: true };
    };
    return this.update('offlineStuData', (lists) => (lists ?? []).map(follow));
  }

  /** What belongs to somebody else goes. */
  private async replace(values: Partial<Kept>) {
    const nothing = {
      getcourse: undefined,
      getClass: undefined,
      offlineLeave: undefined,
      offlineFine: undefined,
      offlineStuData: undefined,
    } satisfies Record<keyof Kept, undefined>;
    const offlineOwner = await this.owner();
    const isOwn = (await this.session.read('offlineOwner')).offlineOwner === offlineOwner;
    await this.session.write({ ...(!isOwn && nothing), ...values, offlineOwner });
  }

  private async fetchList(lesson: Lesson, teacher: Teacher) {
    let accepted: number;
    let list: LessonList;
    do {
      accepted = this.accepted;
      list = await this.askList(lesson, teacher);
      // A list that was asked for before a submission arrived may lack its marks.
    } while (accepted !== this.accepted);
    return list;
  }

  /** What a class has today, as far as the institute takes attendance of it. */
  private async lessonsOf(
    { batch_id, subjects_list }: ActiveClass,
    configuration: Configuration,
    { uniqueid: user_id, access_token }: Teacher,
  ) {
    const day = { batch_id, date: today() };
    if (configuration?.daywise_attendnace === 'enabled') {
      return [{ ...day, subject_id: 0, class_timing_id: '', label: '' }];
    }
    if (configuration?.subjectwise_attendance !== 'enabled') return [];
    const reply = await this.datten.sublistreport({ user_id, ...day }, access_token);
    const isTaught = (id: string) =>
      subjects_list.some(
        ({ subject_id, period }) => String(subject_id) === String(id) && period === 'Yes',
      );
    return (reply.subjectsandclasstimings_list ?? [])
      .filter(({ subject_id }) => isTaught(subject_id))
      .map(({ subject_id, class_timing_id, subjectandclass_timings }) => ({
        ...day,
        subject_id,
        class_timing_id,
        label: subjectandclass_timings,
      }));
  }

  private async owner() {
    return ownerOf(await this.session.read('uniqueid', 'domain_name'));
  }
}
