import { Service, inject } from '@angular/core';
import { Alerts } from '../core/alerts';
import { Events } from '../core/events';
import { Navigation } from '../core/navigation';
import { Session } from '../core/session';
import { SideMenus } from '../core/side-menus';
import { Texts } from '../core/texts';
import { turns } from '../core/turns';
import { notify } from '../device/local-notifications';
import { type PushNotification, push } from '../device/push';

/** Receives the institute's messages to this device. */
@Service()
export class PushNotifications {
  private readonly alerts = inject(Alerts);
  private readonly events = inject(Events);
  private readonly navigation = inject(Navigation);
  private readonly session = inject(Session);
  private readonly sideMenus = inject(SideMenus);
  private readonly texts = inject(Texts);

  private readonly counting = turns();

  /** The latest token of this device; sign-out tells it to the server. */
  deviceId: string | null = null;

  /** `started` ends when the first screen is open: a tapped message opens above it. */
  async listen(started: Promise<void>) {
    push.onNotification((notification) => void this.receive(notification, started));
    push.onToken((token) => (this.deviceId = token));
    const explain = (refusal: unknown) => console.info('No push messages:', refusal);
    // Messages reach the device by its token alone; the common topic is only passed through.
    push
      .subscribeToTopic('all')
      .then(() => push.unsubscribeFromTopic('all'))
      .catch(explain);
    try {
      this.deviceId = await push.token();
      await this.session.write({ token: this.deviceId });
    } catch (refusal) {
      explain(refusal);
    }
  }

  private async receive({ wasTapped, title, body }: PushNotification, started: Promise<void>) {
    if (wasTapped) {
      await started;
      // Without a session there is nothing to ask the server for.
      if ((await this.session.read('login_done')).login_done !== 'true') {
        return this.alerts.show(title, this.texts.get('general.sign_in_first'));
      }
      if (!(await this.navigation.mayLeaveAll())) return;
      // They would lie over the notifications. The menu may not have loaded yet.
      void this.sideMenus.close();
      await this.alerts.closeChoices();
      await this.navigation.popToRoot();
      await this.navigation.push('NotificationsPage');
      return;
    }
    void notify(title, body);
    // Several may come at once.
    await this.counting(async () => {
      const { notificationCount } = await this.session.read('notificationCount');
      const unread = (Number(notificationCount) || 0) + 1;
      await this.session.write({ notificationCount: unread });
      this.events.publish('notify', unread);
    });
  }
}
