import { Service, inject } from '@angular/core';
import { today } from '../../core/dates';
import type { DynamicMenuDetails } from '../../core/dynamic-menu-details';
import { Session } from '../../core/session';
import { turns } from '../../core/turns';
import {
  AttendanceProvider,
  type AttendanceStudentList,
  type AttendanceSubmission,
  type FineCategories,
  type LeaveTypes,
} from '../attendance-provider';
import type { ActiveClass, ActiveClasses } from '../course-provider';
import { type Lesson, isSameLesson, withMarks } from './lesson';
import { ownerOf } from './owner';

/** The students of a class, to take the attendance of that day without a network. */
export interface OfflineStudentList extends AttendanceStudentList, Lesson {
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

/** What the device keeps so that attendance can be taken without a network. */
@Service()
export class KeptAttendance {
  private readonly datten = inject(AttendanceProvider);
  private readonly session = inject(Session);
  private readonly inTurn = turns();
  /** How many submissions the server has accepted. */
  private accepted = 0;

  /** Null for what is not there or is somebody else's. */
  async read<Key extends keyof Kept>(...keys: Key[]): Promise<Pick<Kept, Key>> {
    const kept = await this.session.read<'offlineOwner' | Key>('offlineOwner', ...keys);
    if (kept.offlineOwner === (await this.user())) return kept;
    return Object.fromEntries(keys.map((key) => [key, null])) as Pick<Kept, Key>;
  }

  write(values: Partial<Kept>) {
    return this.inTurn(() => this.replace(values));
  }

  update<Key extends keyof Kept>(key: Key, change: (value: Kept[Key]) => Kept[Key]) {
    return this.inTurn(async () => this.replace({ [key]: change((await this.read(key))[key]) }));
  }

  /** Today's lists of a class: one for the day, or one for each subject. */
  async lists(batchId: string) {
    const { offlineStuData } = await this.read('offlineStuData');
    const isWanted = ({ batch_id, date }: Lesson) =>
      String(batch_id) === batchId && date === today();
    return (offlineStuData ?? []).filter(isWanted);
  }

  /**
   * Fetches today's lists, one after the other, so that they keep nothing else waiting. One that
   * does not come costs the others nothing.
   */
  async fetchLists(classes: ActiveClass[], configuration: Configuration) {
    const user = await this.user();
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    for (const taught of classes.filter(({ working_day }) => working_day === 'Yes')) {
      const lessons = this.lessonsOf(taught, configuration, uniqueid, access_token);
      for (const { label, ...lesson } of await lessons.catch(() => [])) {
        const list = await this.fetchList(lesson, uniqueid, access_token).catch(() => undefined);
        if ((await this.user()) !== user) return;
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
    return this.update('offlineStuData', (lists) =>
      (lists ?? []).map((list) =>
        isSameLesson(list, submission) ? withMarks(list, submission) : list,
      ),
    );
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
    const offlineOwner = await this.user();
    const isOwn = (await this.session.read('offlineOwner')).offlineOwner === offlineOwner;
    await this.session.write({ ...(!isOwn && nothing), ...values, offlineOwner });
  }

  private async fetchList(lesson: Lesson, userId: string, token: string) {
    const { batch_id, date, subject_id } = lesson;
    let accepted: number;
    let list: AttendanceStudentList;
    do {
      accepted = this.accepted;
      list = await this.datten.getStudentList({ batch_id, date, subject_id }, userId, token);
      // A list that was asked for before a submission arrived may lack its marks.
    } while (accepted !== this.accepted);
    return list;
  }

  /** What a class has today, as far as the institute takes attendance of it. */
  private async lessonsOf(
    { batch_id, subjects_list }: ActiveClass,
    configuration: Configuration,
    user_id: string,
    token: string,
  ) {
    const day = { batch_id, date: today() };
    if (configuration?.daywise_attendnace === 'enabled') {
      return [{ ...day, subject_id: 0, class_timing_id: '', label: '' }];
    }
    if (configuration?.subjectwise_attendance !== 'enabled') return [];
    const reply = await this.datten.sublistreport({ user_id, ...day }, token);
    const isTaught = (id: string) =>
      subjects_list.some(({ subject_id, period }) => subject_id === id && period === 'Yes');
    return (reply.subjectsandclasstimings_list ?? [])
      .filter(({ subject_id }) => isTaught(subject_id))
      .map(({ subject_id, class_timing_id, subjectandclass_timings }) => ({
        ...day,
        subject_id,
        class_timing_id,
        label: subjectandclass_timings,
      }));
  }

  private async user() {
    return ownerOf(await this.session.read('uniqueid', 'domain_name'));
  }
}
