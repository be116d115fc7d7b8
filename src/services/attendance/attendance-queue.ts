import { Service, computed, effect, inject, signal, untracked } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { Alerts } from '../../core/alerts';
import { type Asker, Askers } from '../../core/asker';
import { apiBase } from '../../core/endpoint-config';
import { Events } from '../../core/events';
import { Navigation } from '../../core/navigation';
import { NetworkCheckProvider } from '../../core/network-check-provider';
import { ownerOf } from '../../core/owner';
import { GivenUp } from '../../core/server';
import { Session, type StoredSession } from '../../core/session';
import { type TextKey, Texts } from '../../core/texts';
import { turns } from '../../core/turns';
import { UrlProvider } from '../../core/url-provider';
import { backgroundMode } from '../../device/background-mode';
import { lastingStorage } from '../../device/lasting-storage';
import { phone } from '../../device/phone';
import { AttendanceProvider, type AttendanceSubmission } from '../attendance-provider';
import { AttendanceDrafts } from './attendance-drafts';
import { KeptAttendance } from './kept-attendance';
import { type Lesson, dayTitle, isSameDay, isSameLesson } from './lesson';
import { type Absentees, absenceLine } from './marks';
import { type Version, mayReplace, versionOf } from './versions';

/** What was submitted, and by what the user knows it again. Earlier versions kept only the first. */
export interface SubmittedAttendance extends AttendanceSubmission, Absentees {
  /** Names the subject and its time; "" for the whole day. */
  label?: string;
  /** What the user has seen of it, and may replace. */
  known?: Version[];
}

/** A submission that the server has not accepted yet. */
export interface WaitingAttendance extends SubmittedAttendance {
  /** Who took it, and at which institute. */
  user_id: string;
  domain_name: string | null;
  /** The phone forgets the classes of an institute when its user goes to another one. */
  className?: string;
  /** Tells it from all others; higher than that of those before it. */
  place: number;
  /** It went out, and may have arrived although no answer came. */
  isSent?: boolean;
  /** Why the server refuses it. It goes out again only if the user wants that. */
  refusal?: string;
  /** What somebody else has sent meanwhile. It waits until the user has chosen between both. */
  other?: Version;
}

type User = Pick<StoredSession, 'uniqueid' | 'domain_name'>;

/** In milliseconds: after a failed try the next follows soon, then ever later. */
const firstPause = 5_000;
const longestPause = 30 * 60_000;

/**
 * Attendance that was submitted. It stays on the device until the server has accepted it, and is
 * sent, oldest first, by itself: at once, when the network or its owner comes back, and again and
 * again as long as no answer comes. A newer submission of a lesson takes the place of an older one.
 *
 * What somebody else has taken meanwhile is never replaced unasked: right before, the queue looks at
 * what the institute has, and lets the user choose where that is something else than they have seen.
 */
@Service()
export class AttendanceQueue {
  private readonly alerts = inject(Alerts);
  private readonly askers = inject(Askers);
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
  private readonly asking = turns();
  /** The versions that the user was asked about. */
  private readonly asked = new Set<string>();
  private running?: Promise<void>;
  /** What is to be sent next; "all" is also what was refused. */
  private wanted?: 'new' | 'all';
  /** Those that are being sent. */
  private readonly out = new Set<number>();
  private pause = firstPause;
  private nextTry?: ReturnType<typeof setTimeout>;
  private backHides = false;

  constructor() {
    // Whoever signs in gets a new first screen.
    const root = computed(() => this.navigation.stack().at(0));
    effect(() => {
      root();
      this.network.online();
      untracked(() => void this.sendAgain());
    });
    // The app comes back from the background.
    document.addEventListener('visibilitychange', () => {
      if (document.visibilityState === 'visible') void this.sendAgain();
    });
  }

  /** Keeps a submission until there is a network. */
  async add(submission: SubmittedAttendance) {
    await this.keep(submission, Date.now());
    this.waitForNextTry();
  }

  /**
   * Sends a submission now. Fails when it has to wait: no answer came, or somebody else has taken the
   * class meanwhile.
   */
  async submit(submission: SubmittedAttendance) {
    const place = Date.now();
    // Somebody else, or another institute, may be there once its turn comes.
    const asker = this.askers.now();
    this.out.add(place);
    try {
      const waiting = await this.keep(submission, place);
      let why: TextKey = 'emp_attendance_stu_list.kept';
      try {
        const reply = await this.sending(() => this.post(waiting, asker));
        if (reply) return reply;
        why = 'emp_create_attendance.taken_meanwhile';
        throw new Error('The user has to choose between two versions.');
      } catch (failure) {
        if (asker.isHere()) throw failure;
        // It goes, or asks, by itself once its teacher is back at that institute.
        const institute = asker.isBack() ? undefined : asker.left();
        if (institute) void this.tellOf(institute, waiting, this.texts.get(why));
        throw new GivenUp();
      }
    } finally {
      this.out.delete(place);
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

  /**
   * The user wants all to be sent that waits, also what was refused. Ends once it was tried, and what
   * had to be chosen was.
   */
  async sendAll() {
    this.asked.clear();
    await this.sendAgain('all');
    await this.asking(() => Promise.resolve());
    // A choice sends once more.
    await this.running;
  }

  /** Lets the user choose between what was submitted and what somebody else has sent meanwhile. */
  choose({ place }: WaitingAttendance) {
    return this.asking(async () => {
      const waiting = this.find(place);
      if (!waiting?.other) return;
      const { known = [], other } = waiting;
      const choice = await this.alerts.ask(
        this.texts.get('emp_create_attendance.taken_meanwhile'),
        [
          this.titleOf(waiting),
          `${this.texts.get('emp_create_attendance.theirs')}\n${absenceLine(other, this.texts)}`,
          `${this.texts.get('emp_create_attendance.yours')}\n${absenceLine(waiting, this.texts)}`,
        ].join('\n\n'),
        [
          { text: this.texts.get('emp_create_attendance.send_yours'), role: 'yours' },
          { text: this.texts.get('emp_create_attendance.keep_theirs'), role: 'theirs' },
          { text: this.texts.get('emp_create_attendance.later'), role: 'cancel' },
        ],
      );
      if (choice === 'theirs') await this.drop(waiting);
      if (choice !== 'yours') return;
      await this.note(place, { known: [...known, other], other: undefined, refusal: undefined });
      void this.sendAgain();
    });
  }

  private sendAgain(wanted: 'new' | 'all' = 'new') {
    this.pause = firstPause;
    return this.run(wanted);
  }

  /** Asked again meanwhile, it goes through the queue once more. */
  private run(wanted: 'new' | 'all' = 'new') {
    if (this.wanted !== 'all') this.wanted = wanted;
    this.running ??= this.sendInOrder().finally(() => {
      this.running = undefined;
      this.waitForNextTry();
    });
    return this.running;
  }

  private async sendInOrder() {
    while (this.wanted) {
      const { wanted } = this;
      this.wanted = undefined;
      await this.refresh();
      if (!this.network.online()) continue;
      for (const { place, refusal } of this.own()) {
        if (refusal !== undefined && wanted === 'new') continue;
        if (!(await this.sending(() => this.sendNext(place)))) break;
      }
    }
  }

  /** False when what follows had better wait too. */
  private async sendNext(place: number) {
    await this.refresh();
    const next = this.find(place);
    // Something newer may have taken its place.
    if (!next || this.out.has(place)) return true;
    const asker = this.askers.now();
    if (!isOf(next, await this.user()) || !this.isCurrent(next)) return false;
    this.out.add(place);
    try {
      const reply = await this.post(next, asker);
      if (reply?.status === '401') return false;
      // Nobody sees the answer of what is sent by itself.
      const isRefused = reply && reply.status !== '200';
      const title = asker.isHere() ? this.texts.get('emp_create_attendance.refused') : asker.left();
      if (isRefused && title) void this.tellOf(title, next, reply.message);
      return true;
    } catch {
      return false;
    } finally {
      this.out.delete(place);
    }
  }

  private async tellOf(title: string, waiting: WaitingAttendance, message = '') {
    const text = [this.titleOf(waiting), message].filter(Boolean).join('\n\n');
    await this.alerts.show(title, text);
  }

  private titleOf({ className, date, label }: WaitingAttendance) {
    return [className, dayTitle(date, this.texts.locale()), label].filter(Boolean).join('\n');
  }

  private waitForNextTry() {
    const isLeft = this.own().some(goesByItself);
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

  /** Undefined where the user has to choose first. */
  private async post(waiting: WaitingAttendance, { user, at, isHere }: Asker) {
    const { place, date, array, subject_id, batch_id, class_timing_id, attendance_value } = waiting;
    const teacher = await user;
    const list = await at(() => this.kept.askList(waiting, teacher));
    if (list.status === '401') return list;
    // Of a class without a list nobody can have taken anything.
    if (!['200', '400'].includes(list.status)) throw new Error('The present state is unknown.');
    const now = versionOf(list, batch_id);
    if (list.status === '200' && !mayReplace(now, waiting)) {
      await this.askFirst(waiting, now);
      return undefined;
    }
    await this.note(place, { isSent: true, other: undefined });
    const submission = { date, array, subject_id, batch_id, class_timing_id, attendance_value };
    const { uniqueid, access_token } = teacher;
    const reply = await at(() => this.datten.createAttendance(submission, uniqueid, access_token));
    if (reply.status === '200') {
      if (isHere()) await this.kept.accept(submission);
      await this.drop(waiting);
      await this.followOwn(waiting);
    } else if (reply.status !== '401') {
      // An earlier try may have arrived.
      await this.note(place, { refusal: reply.message ?? '', isSent: waiting.isSent });
    }
    return reply;
  }

  /** Asks by itself only once about each version: put off, it stands in the list of what waits. */
  private async askFirst(waiting: WaitingAttendance, other: Version) {
    await this.note(waiting.place, { other });
    // Whoever is at another institute by now is asked on coming back.
    if (!this.find(waiting.place)) return;
    const version = JSON.stringify([waiting.place, other.array]);
    if (!this.asked.has(version)) void this.choose(waiting);
    this.asked.add(version);
  }

  /** That the day counts as taken from now on is the user's own doing, not a colleague's. */
  private followOwn(accepted: WaitingAttendance) {
    const { user_id: uniqueid, domain_name } = accepted;
    const isOwn = (other: WaitingAttendance) =>
      isOf(other, { uniqueid, domain_name }) && isSameDay(other, accepted);
    const follow = (known: Version) => ({ ...known, isTaken: true });
    return this.change((all) =>
      all.map((other) => (isOwn(other) ? { ...other, known: other.known?.map(follow) } : other)),
    );
  }

  /** Puts it behind all that waits already. The marks are no draft any more. */
  private async keep(submission: SubmittedAttendance, place: number) {
    const [{ uniqueid: user_id, domain_name }, className] = await Promise.all([
      this.user(),
      this.kept.className(submission.batch_id),
    ]);
    const waiting: WaitingAttendance = { ...submission, user_id, domain_name, className, place };
    const isReplaced = (other: WaitingAttendance) =>
      isOf(other, { uniqueid: user_id, domain_name }) && isSameLesson(other, submission);
    await this.change((all) => {
      const replaced = all.filter(isReplaced);
      // What the institute may have of the older ones is the user's own.
      const known = replaced.flatMap(({ array, isSent, known = [] }): Version[] =>
        isSent ? [...known, { array, isTaken: true }] : known,
      );
      // The list showed what waited. If that never went out, the institute can only have it from others.
      const isSeen = replaced.every(({ isSent, place }) => isSent || this.out.has(place));
      waiting.known = [...((isSeen && submission.known) || []), ...known];
      return [...all.filter((other) => !isReplaced(other)), waiting];
    });
    await this.drafts.drop(submission);
    return waiting;
  }

  private find(place: number) {
    return this.own().find((waiting) => waiting.place === place);
  }

  /** Keeps what became of a submission. */
  private note(place: number, news: Partial<WaitingAttendance>) {
    return this.change((all) =>
      all.map((other) => (other.place === place ? { ...other, ...news } : other)),
    );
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
    return this.session.read('uniqueid', 'domain_name');
  }

  /** The phone must not end the app while something waits, so the back button only hides it. */
  private keepAppOpen(isLeft: boolean) {
    if (!isLeft) return backgroundMode.disable();
    if (phone.platform() !== 'android') return;
    backgroundMode.enable(this.texts.get('emp_create_attendance.waiting'));
    if (this.backHides) return;
    this.backHides = true;
    this.platform.backButton.subscribeWithPriority(20, (goBack) => {
      if (this.own().some(goesByItself)) void phone.moveToBackground();
      else goBack();
    });
  }
}

/** Neither a refusal nor a choice between two versions changes by trying again. */
export function goesByItself({ refusal, other }: WaitingAttendance) {
  return refusal === undefined && !other;
}

function isOf({ user_id, domain_name }: WaitingAttendance, user: User) {
  return ownerOf({ uniqueid: user_id, domain_name }) === ownerOf(user);
}

/** What an earlier version left becomes that of the first who is signed in: they took it. */
function withOwner(submission: AttendanceSubmission, { uniqueid, domain_name }: User) {
  return { ...submission, user_id: uniqueid, domain_name, place: 1 };
}
