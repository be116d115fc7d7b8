import { Service, computed, effect, inject, signal, untracked } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { apiBase } from '../../core/endpoint-config';
import { Events } from '../../core/events';
import { Navigation } from '../../core/navigation';
import { NetworkCheckProvider } from '../../core/network-check-provider';
import { Session, type StoredSession } from '../../core/session';
import { Texts } from '../../core/texts';
import { turns } from '../../core/turns';
import { UrlProvider } from '../../core/url-provider';
import { backgroundMode } from '../../device/background-mode';
import { lastingStorage } from '../../device/lasting-storage';
import { phone } from '../../device/phone';
import { AttendanceProvider, type AttendanceSubmission } from '../attendance-provider';
import { AttendanceDrafts } from './attendance-drafts';
import { KeptAttendance } from './kept-attendance';
import { type Lesson, isSameLesson } from './lesson';
import { ownerOf } from './owner';

/** What was submitted, and by what the user knows it again. Earlier versions kept only the first. */
export interface SubmittedAttendance extends AttendanceSubmission {
  /** Names the subject and its time; "" for the whole day. */
  label?: string;
  /** The names of those who were away. */
  absentees?: string[];
}

/** A submission that the server has not accepted yet. */
export interface WaitingAttendance extends SubmittedAttendance {
  /** Who took it, and at which institute. */
  user_id: string;
  domain_name: string | null;
  /** Tells it from all others; higher than that of those before it. */
  place: number;
  /** Why the server refuses it. */
  refusal?: string;
}

type User = Pick<StoredSession, 'uniqueid' | 'domain_name' | 'access_token'>;

/** In milliseconds: after a failed try the next follows soon, then ever later. */
const firstPause = 5_000;
const longestPause = 30 * 60_000;

/**
 * Attendance that was submitted. It stays on the device until the server has accepted it, and is
 * sent, oldest first, by itself: at once, when the network or its owner comes back, and again and
 * again as long as no answer comes. A newer submission of a lesson takes the place of an older one.
 */
@Service()
export class AttendanceQueue {
  private readonly datten = inject(AttendanceProvider);
  private readonly drafts = inject(AttendanceDrafts);
  private readonly events = inject(Events);
  private readonly kept = inject(KeptAttendance);
  private readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  private readonly platform = inject(Platform);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly url = inject(UrlProvider);

  private readonly own = signal<readonly WaitingAttendance[]>([]);
  /** What waits of the signed-in user. */
  readonly waiting = this.own.asReadonly();

  /** Two queues, since storing must never wait for a request. */
  private readonly storing = turns();
  private readonly sending = turns();
  private isWanted = false;
  private isRunning = false;
  /** Those whose answer the user is waiting for. */
  private readonly submitted = new Set<number>();
  private pause = firstPause;
  private nextTry?: ReturnType<typeof setTimeout>;
  private backHides = false;

  constructor() {
    // Whoever signs in gets a new first screen.
    const root = computed(() => this.navigation.stack().at(0));
    effect(() => {
      root();
      this.network.online();
      untracked(() => void this.sendAll());
    });
    // The app comes back from the background.
    document.addEventListener('visibilitychange', () => {
      if (document.visibilityState === 'visible') void this.sendAll();
    });
  }

  /** Keeps a submission until there is a network. */
  async add(submission: SubmittedAttendance) {
    await this.keep(submission, Date.now());
    this.waitForNextTry();
  }

  /** Sends a submission now. When no answer comes it is sent later. */
  async submit(submission: SubmittedAttendance) {
    const place = Date.now();
    this.submitted.add(place);
    try {
      const waiting = await this.keep(submission, place);
      return await this.sending(async () => this.post(waiting, await this.user()));
    } finally {
      this.submitted.delete(place);
      this.waitForNextTry();
    }
  }

  drop({ place }: WaitingAttendance) {
    return this.change((all) => all.filter((other) => other.place !== place));
  }

  /** What waits of a lesson: the server does not know it yet. */
  async latest(lesson: Lesson) {
    await this.refresh();
    return this.own().findLast((waiting) => isSameLesson(waiting, lesson));
  }

  /** Sends all that waits, also what was refused. */
  sendAll() {
    this.pause = firstPause;
    return this.run();
  }

  /** Asked again meanwhile, it goes through the queue once more. */
  private async run() {
    this.isWanted = true;
    if (this.isRunning) return;
    this.isRunning = true;
    try {
      while (this.isWanted) {
        this.isWanted = false;
        await this.sendInOrder();
      }
    } finally {
      this.isRunning = false;
    }
    this.waitForNextTry();
  }

  private async sendInOrder() {
    await this.refresh();
    if (!this.network.online()) return;
    for (const { place } of this.own()) {
      if (!(await this.sending(() => this.sendNext(place)))) return;
    }
  }

  /** False when what follows had better wait too. */
  private async sendNext(place: number) {
    await this.refresh();
    const next = this.own().find((waiting) => waiting.place === place);
    // Something newer may have taken its place.
    if (!next || this.submitted.has(place)) return true;
    const user = await this.user();
    if (!isOf(next, user) || !this.isCurrent(next)) return false;
    try {
      return (await this.post(next, user)).status !== '401';
    } catch {
      return false;
    }
  }

  private waitForNextTry() {
    // Trying again does not change a refusal.
    const isLeft = this.own().some(({ refusal }) => refusal === undefined);
    this.keepAppOpen(isLeft);
    this.planNextTry(isLeft);
  }

  private planNextTry(isLeft: boolean) {
    clearTimeout(this.nextTry);
    // The network tells when it is back.
    if (!isLeft || !this.network.online()) return;
    this.nextTry = setTimeout(() => void this.run(), this.pause);
    this.pause = Math.min(this.pause * 2, longestPause);
  }

  /** During a switch, requests go to another institute than the stored one already. */
  private isCurrent({ domain_name }: WaitingAttendance) {
    const base = apiBase(domain_name);
    return base !== '' && this.url.getCreateAttendanceUrl().startsWith(base);
  }

  private async post(waiting: WaitingAttendance, { uniqueid, access_token }: User) {
    const { date, array, subject_id, batch_id, class_timing_id, attendance_value } = waiting;
    const submission = { date, array, subject_id, batch_id, class_timing_id, attendance_value };
    const reply = await this.datten.createAttendance(submission, uniqueid, access_token);
    if (reply.status === '200') {
      await this.kept.accept(submission);
      await this.drop(waiting);
    } else if (reply.status !== '401') {
      const refusal = reply.message ?? '';
      await this.change((all) =>
        all.map((other) => (other.place === waiting.place ? { ...other, refusal } : other)),
      );
    }
    return reply;
  }

  /** Puts it behind all that waits already. The marks are no draft any more. */
  private async keep(submission: SubmittedAttendance, place: number) {
    const { uniqueid: user_id, domain_name } = await this.user();
    const waiting = { ...submission, user_id, domain_name, place };
    const isReplaced = (other: WaitingAttendance) =>
      isOf(other, { uniqueid: user_id, domain_name }) && isSameLesson(other, submission);
    await this.change((all) => [...all.filter((other) => !isReplaced(other)), waiting]);
    await this.drafts.drop(submission);
    return waiting;
  }

  private refresh() {
    return this.change((all) => all);
  }

  /** Changes what is stored, and finds out what of it is the user's own. */
  private change(update: (all: WaitingAttendance[]) => WaitingAttendance[]) {
    return this.storing(async () => {
      const user = await this.user();
      const all = await lastingStorage.change<WaitingAttendance[] | AttendanceSubmission>(
        'offlineAttendanceData',
        (stored) => {
          if (Array.isArray(stored)) return update(stored);
          // Nobody is there to whom an earlier version's submission could belong.
          if (stored && !user.uniqueid) return stored;
          return update(stored ? [withOwner(stored, user)] : []);
        },
      );
      this.own.set(Array.isArray(all) ? all.filter((waiting) => isOf(waiting, user)) : []);
      await this.count(this.own().length);
    });
  }

  /** The home shows how much waits. */
  private async count(attendanceWaiting: number) {
    const stored = await this.session.read('attendanceWaiting');
    if ((stored.attendanceWaiting ?? 0) === attendanceWaiting) return;
    await this.session.write({ attendanceWaiting });
    this.events.publish('attendance:waiting', attendanceWaiting);
  }

  private user(): Promise<User> {
    return this.session.read('uniqueid', 'domain_name', 'access_token');
  }

  /** The phone must not end the app while something waits, so the back button only hides it. */
  private keepAppOpen(isLeft: boolean) {
    if (!isLeft) return backgroundMode.disable();
    if (phone.platform() !== 'android') return;
    backgroundMode.enable(this.texts.get('emp_create_attendance.waiting'));
    if (this.backHides) return;
    this.backHides = true;
    this.platform.backButton.subscribeWithPriority(20, (goBack) => {
      if (this.own().length) void phone.moveToBackground();
      else goBack();
    });
  }
}

function isOf(
  { user_id, domain_name }: WaitingAttendance,
  user: Pick<User, 'uniqueid' | 'domain_name'>,
) {
  return ownerOf({ uniqueid: user_id, domain_name }) === ownerOf(user);
}

/** What an earlier version left becomes that of the first who is signed in: they took it. */
function withOwner(submission: AttendanceSubmission, { uniqueid, domain_name }: User) {
  return { ...submission, user_id: uniqueid, domain_name, place: 1 };
}
