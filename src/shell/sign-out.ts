import { Injector, Service, inject } from '@angular/core';
import { Alerts } from '../core/alerts';
import { Navigation } from '../core/navigation';
import { Notes } from '../core/notes';
import { once } from '../core/once';
import { Ongoing } from '../core/ongoing';
import { Server } from '../core/server';
import { Session } from '../core/session';
import { Texts } from '../core/texts';
import type { AttendanceDrafts } from '../services/attendance/attendance-drafts';
import { UserAuthProvider } from '../services/user-auth-provider';
import { PushNotifications } from './push-notifications';

/** In milliseconds: so long it waits for what the user has sent. */
const patience = 20_000;

/** Ends the session: at the server first, and only then on this device. */
@Service()
export class SignOut {
  private readonly alerts = inject(Alerts);
  private readonly injector = inject(Injector);
  private readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly ongoing = inject(Ongoing);
  private readonly pushNotifications = inject(PushNotifications);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly userauth = inject(UserAuthProvider);

  readonly run = once(async () => {
    const drafts = await this.loadDrafts().catch(() => this.server.showOffline());
    if (!drafts || !(await this.ongoing.mayEnd())) return;
    if (!(await this.mayLeaveAttendance(drafts))) return;
    await this.awaitAnswers();
    const { uniqueid } = await this.session.user();
    const request = { user_id: uniqueid, device_id: this.pushNotifications.deviceId };
    const reply = await this.server.call(() => this.userauth.logOut(uniqueid, request), {
      offline: () =>
        this.alerts.show(
          this.texts.get('network.status'),
          this.texts.get('network.no_internet'),
          this.texts.get('alerterror.ok'),
        ),
      failure: () => this.alerts.show('', this.texts.get('login_change.not_signed_out')),
      expired: false,
    });
    if (reply?.status === '400') await this.alerts.show('', this.server.reasonOf(reply));
    if (reply?.status !== '200' && reply?.status !== '401') return;
    await drafts.dropAll();
    if (reply.status === '401') return this.server.endSession(reply.message);
    await this.session.remove('selectedSchoolName');
    await this.session.clearUser();
    await this.navigation.setRoot('LoginPage');
  });

  /**
   * What was submitted and not sent waits until its teacher signs in here again: better send it now.
   * What was only marked goes with them.
   */
  private async mayLeaveAttendance(drafts: AttendanceDrafts): Promise<boolean> {
    const { attendanceWaiting } = await this.session.read('attendanceWaiting');
    const marked = await drafts.unsubmitted();
    if (!attendanceWaiting && !marked.length) return true;
    const notes = [
      attendanceWaiting ? this.texts.get('attendence.unsent_note') : '',
      marked.length ? [this.texts.get('attendence.unsubmitted'), ...marked].join('\n') : '',
    ];
    const send = { text: this.texts.get('emp_create_attendance.offline'), role: 'send' };
    const choice = await this.alerts.ask(
      this.texts.get('attendence.unsent'),
      notes.filter(Boolean).join('\n\n'),
      [
        { text: this.texts.get('app.cancel'), role: 'cancel' },
        { text: this.texts.get('app.Log_Out'), role: 'leave' },
        ...(attendanceWaiting ? [send] : []),
      ],
    );
    if (choice !== 'send') return choice === 'leave';
    await this.sendAttendance();
    // What could not be sent is asked about once more.
    return this.mayLeaveAttendance(drafts);
  }

  /** The institute takes what is still on its way only as long as its sender is signed in. */
  private async awaitAnswers() {
    const arrived = this.notes.wait(this.texts.get('showloder.sending'), { closable: false });
    const answered = this.server.allAnswered().then(() => true);
    const tooLong = new Promise((done) => setTimeout(done, patience));
    const isAnswered = await Promise.race([answered, tooLong]);
    arrived();
    if (!isAnswered) await this.server.showFailure(true);
    // What came of it concerns nobody who signs in next.
    await this.alerts.allRead();
  }

  private async loadDrafts() {
    const { AttendanceDrafts } = await import('../services/attendance/attendance-drafts');
    return this.injector.get(AttendanceDrafts);
  }

  private async sendAttendance() {
    const { AttendanceQueue } = await import('../services/attendance/attendance-queue');
    const arrived = this.notes.wait(this.texts.get('showloder.sending'), { closable: false });
    await this.injector.get(AttendanceQueue).sendAll();
    arrived();
  }
}
