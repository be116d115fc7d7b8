import { Service, inject } from '@angular/core';
import { Alerts } from '../core/alerts';
import { Navigation } from '../core/navigation';
import { NetworkCheckProvider } from '../core/network-check-provider';
import { Notes } from '../core/notes';
import { once } from '../core/once';
import type { ApiResponse } from '../core/requests';
import { Session } from '../core/session';
import { Texts } from '../core/texts';
import { UserAuthProvider } from '../services/user-auth-provider';
import { PushNotifications } from './push-notifications';

/** Ends the session: at the server first, and only then on this device. */
@Service()
export class SignOut {
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  private readonly notes = inject(Notes);
  private readonly pushNotifications = inject(PushNotifications);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly userauth = inject(UserAuthProvider);

  readonly run = once(async () => {
    if (!this.network.online()) {
      return this.alerts.show('Network Status', 'No Internet connection.', 'ok');
    }
    const { uniqueid } = await this.session.read('uniqueid');
    const request = { user_id: uniqueid, device_id: this.pushNotifications.deviceId };
    const arrived = this.notes.wait(this.texts.get('showloder.loding'));
    let reply: ApiResponse;
    try {
      reply = await this.userauth.logOut(uniqueid, request);
    } catch {
      return this.alerts.show('', 'Something went wrong. Contact Admin!', 'OK');
    } finally {
      arrived();
    }
    if (reply.status === '400') await this.alerts.show('', reply.message, 'OK');
    if (reply.status === '200') await this.forget();
  });

  private async forget() {
    await this.session.remove('selectedSchoolName');
    await this.session.clearUser();
    await this.navigation.setRoot('LoginPage');
  }
}
