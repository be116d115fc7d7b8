import { Injector, Service, inject } from '@angular/core';
import { Alerts } from '../core/alerts';
import { Navigation } from '../core/navigation';
import { Notes } from '../core/notes';
import { once } from '../core/once';
import { Ongoing } from '../core/ongoing';
import { Server } from '../core/server';
import { Session } from '../core/session';
import { Texts } from '../core/texts';
import { UserAuthProvider } from '../services/user-auth-provider';
import { PushNotifications } from './push-notifications';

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
    if (!(await this.ongoing.mayEnd()) || !(await this.mayLeaveAttendance())) return;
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
    });
    if (reply?.status === '400') await this.alerts.show('', reply.message);
    if (reply?.status !== '200') return;
    await this.session.remove('selectedSchoolName');
    await this.session.clearUser();
    await this.navigation.setRoot('LoginPage');
  });

  /** What was taken and not sent waits until its teacher signs in here again: better send it now. */
  private async mayLeaveAttendance(): Promise<boolean> {
    const { attendanceWaiting } = await this.session.read('attendanceWaiting');
    if (!attendanceWaiting) return true;
    const choice = await this.alerts.ask(
      this.texts.get('attendence.unsent'),
      this.texts.get('attendence.unsent_note'),
      [
        { text: this.texts.get('app.cancel'), role: 'cancel' },
        { text: this.texts.get('app.Log_Out'), role: 'leave' },
        { text: this.texts.get('emp_create_attendance.offline'), role: 'send' },
      ],
    );
    if (choice !== 'send') return choice === 'leave';
    await this.sendAttendance();
    // What could not be sent is asked about once more.
    return this.mayLeaveAttendance();
  }

  private async sendAttendance() {
    const { AttendanceQueue } = await import('../services/attendance/attendance-queue');
    const arrived = this.notes.wait(this.texts.get('showloder.sending'), { closable: false });
    await this.injector.get(AttendanceQueue).sendAll();
    arrived();
  }
}
