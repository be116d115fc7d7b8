import { Service, inject } from '@angular/core';
import { Alerts } from '../core/alerts';
import { Navigation } from '../core/navigation';
import { once } from '../core/once';
import { Server } from '../core/server';
import { Session } from '../core/session';
import { Texts } from '../core/texts';
import { UserAuthProvider } from '../services/user-auth-provider';
import { PushNotifications } from './push-notifications';

/** Ends the session: at the server first, and only then on this device. */
@Service()
export class SignOut {
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  private readonly pushNotifications = inject(PushNotifications);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly userauth = inject(UserAuthProvider);

  readonly run = once(async () => {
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
}
