import { Service, computed, effect, inject, signal, untracked } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { apiBase } from '../../core/endpoint-config';
import { Navigation } from '../../core/navigation';
import { NetworkCheckProvider } from '../../core/network-check-provider';
import { Session, type StoredSession } from '../../core/session';
import { turns } from '../../core/turns';
import { UrlProvider } from '../../core/url-provider';
import { backgroundMode } from '../../device/background-mode';
import { phone } from '../../device/phone';
import { AttendanceProvider, type AttendanceSubmission } from '../attendance-provider';
import { KeptAttendance } from './kept-attendance';
import { type Lesson, isSameLesson } from './lesson';
import { ownerOf } from './owner';

/** A submission that waits for the network. */
interface WaitingAttendance extends AttendanceSubmission {
  /** Who took it, and at which institute. */
  user_id: string;
  domain_name: string | null;
  /** Higher than that of everything before it. */
  place: number;
}

declare module '../../core/session' {
  interface StoredSession {
    /** Earlier versions kept a single submission, without its owner. */
    offlineAttendanceData: WaitingAttendance[] | AttendanceSubmission | null;
  }
}

type User = Pick<StoredSession, 'uniqueid' | 'domain_name' | 'access_token'>;

/**
 * Attendance that was taken without a network. It stays on the device and is sent, oldest first,
 * when the network or its owner comes back. Each submission is removed only once the server has
 * accepted it; should it be sent twice, the second time changes nothing.
 */
@Service()
export class AttendanceQueue {
  private readonly datten = inject(AttendanceProvider);
  private readonly kept = inject(KeptAttendance);
  private readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  private readonly platform = inject(Platform);
  private readonly session = inject(Session);
  private readonly url = inject(UrlProvider);

  private readonly own = signal<readonly WaitingAttendance[]>([]);
  /** What waits of the signed-in user. */
  readonly waiting = this.own.asReadonly();
  /** Why the server did not accept some of it. */
  readonly refusal = signal('');

  /** Two queues, since storing must never wait for a request. */
  private readonly storing = turns();
  private readonly sending = turns();
  private isWanted = false;
  private isRunning = false;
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

  /** Keeps a submission, behind all that waits already. */
  async add(submission: AttendanceSubmission) {
    const { uniqueid, domain_name } = await this.user();
    await this.change((all) => [
      ...all,
      { ...submission, user_id: uniqueid, domain_name, place: (all.at(-1)?.place ?? 0) + 1 },
    ]);
    if (phone.platform() === 'android') await this.stayOpen();
  }

  /** Sends a new submission. Once accepted it stands for all that waits of the same lesson. */
  submit(submission: AttendanceSubmission) {
    return this.sending(async () => this.post(submission, await this.user()));
  }

  /** The last that waits of a lesson: the server does not know it yet. */
  async latest(lesson: Lesson) {
    await this.refresh();
    return this.own().findLast((waiting) => isSameLesson(waiting, lesson));
  }

  /** Sends all that waits. Asked again meanwhile, it goes through the queue once more. */
  async sendAll() {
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
  }

  private async sendInOrder() {
    await this.refresh();
    if (!this.own().length) return backgroundMode.disable();
    if (!this.network.online()) return;
    this.refusal.set('');
    for (const { place } of this.own()) {
      if (!(await this.sending(() => this.sendNext(place)))) return;
    }
    if (!this.own().length) await backgroundMode.disable();
  }

  /** False when what follows had better wait too. */
  private async sendNext(place: number) {
    await this.refresh();
    const next = this.own().find((waiting) => waiting.place === place);
    // Something newer may have been accepted in its stead.
    if (!next) return true;
    const user = await this.user();
    if (!isOf(next, user) || !this.isCurrent(next)) return false;
    const { date, array, subject_id, batch_id, class_timing_id, attendance_value } = next;
    const submission = { date, array, subject_id, batch_id, class_timing_id, attendance_value };
    try {
      const reply = await this.post(submission, user, place);
      if (reply.status !== '200') this.refusal.set(reply.message);
      return reply.status !== '401';
    } catch {
      return false;
    }
  }

  /** During a switch, requests go to another institute than the stored one already. */
  private isCurrent({ domain_name }: WaitingAttendance) {
    const base = apiBase(domain_name);
    return base !== '' && this.url.getCreateAttendanceUrl().startsWith(base);
  }

  private async post(submission: AttendanceSubmission, user: User, upTo = Infinity) {
    const reply = await this.datten.createAttendance(submission, user.uniqueid, user.access_token);
    if (reply.status !== '200') return reply;
    await this.kept.accept(submission);
    const isSettled = (waiting: WaitingAttendance) =>
      isOf(waiting, user) && isSameLesson(waiting, submission) && waiting.place <= upTo;
    await this.change((all) => all.filter((waiting) => !isSettled(waiting)));
    return reply;
  }

  private refresh() {
    return this.change((all) => all);
  }

  /** Changes what is stored, and finds out what of it is the user's own. */
  private change(update: (all: WaitingAttendance[]) => WaitingAttendance[]) {
    return this.storing(async () => {
      const user = await this.user();
      const { offlineAttendanceData: stored } = await this.session.read('offlineAttendanceData');
      const all = update(asList(stored, user));
      if (all.length && all !== stored) await this.session.write({ offlineAttendanceData: all });
      if (!all.length && stored && user.uniqueid)
        await this.session.remove('offlineAttendanceData');
      this.own.set(all.filter((waiting) => isOf(waiting, user)));
    });
  }

  private user(): Promise<User> {
    return this.session.read('uniqueid', 'domain_name', 'access_token');
  }

  /** The phone must not end the app while something waits, so the back button only hides it. */
  private async stayOpen() {
    await backgroundMode.enable();
    if (this.backHides) return;
    this.backHides = true;
    this.platform.backButton.subscribeWithPriority(20, () => void phone.moveToBackground());
  }
}

function isOf({ user_id, domain_name }: WaitingAttendance, user: User) {
  return ownerOf({ uniqueid: user_id, domain_name }) === ownerOf(user);
}

/** What an earlier version left becomes that of the first who is signed in: they took it. */
function asList(stored: StoredSession['offlineAttendanceData'], user: User): WaitingAttendance[] {
  if (Array.isArray(stored)) return stored;
  if (!stored || !user.uniqueid) return [];
  return [{ ...stored, user_id: user.uniqueid, domain_name: user.domain_name, place: 1 }];
}
