import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstitute } from '../../../components/switch-institute/switch-institute';
import { Events } from '../../../core/events';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import {
  AdminMessageProvider,
  type ReadNotifyRequest,
} from '../../../services/admin-message-provider';
import { type NotificationList, UserAuthProvider } from '../../../services/user-auth-provider';
import { moduleScreen } from './module-screens';

/** What the user has not read yet. A tap opens the module that it is about. */
@Component({
  selector: 'app-notifications',
  imports: [
    EmptyNote,
    IonContent,
    IonItem,
    IonLabel,
    IonList,
    PageHeader,
    SwitchInstitute,
    TextPipe,
  ],
  templateUrl: './notifications.html',
  styleUrl: './notifications.css',
})
export class NotificationsPage {
  private readonly dmessage = inject(AdminMessageProvider);
  private readonly events = inject(Events);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly userauth = inject(UserAuthProvider);

  private readonly reply = signal<NotificationList | undefined>(undefined);
  protected readonly notifications = computed(() => this.reply()?.notifications_list ?? []);
  protected readonly emptyNote = computed(() => {
    const reply = this.reply();
    if (!reply || (reply.status !== '400' && this.notifications().length)) return undefined;
    return reply.message || this.texts.get('notifications.none');
  });
  private loads = 0;

  constructor() {
    this.navigation.onEnter(() => void this.reloadpage());
  }

  protected readonly redirect = once(async (type: number) => {
    const stored = await this.session.read('uniqueid', 'user_type', 'access_token');
    void this.lowerTotal(type);
    void this.readNotify({ user_id: stored.uniqueid, type }, stored.access_token);
    const screen = moduleScreen(type, stored.user_type);
    if (screen) await this.navigation.push(screen);
  });

  protected refreshPage() {
    return this.reloadpage();
  }

  private async reloadpage() {
    void this.session.write({ notificationCount: 0 });
    this.events.publish('notify', 0);
    await this.getNotifications();
  }

  private async getNotifications() {
    const load = ++this.loads;
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    const reply = await this.server.load(
      () => this.userauth.getNotification(uniqueid, access_token),
      // After a switch, the former institute may answer last.
      { expired: 'Status', isWanted: () => load === this.loads },
    );
    if (reply) this.reply.set(reply);
  }

  /** The administrator's badge counts every notification of a type until the type is read. */
  private async lowerTotal(type: number) {
    const read = this.notifications().filter((one) => String(one.type) === String(type)).length;
    const { totalcount } = await this.session.read('totalcount');
    await this.session.write({ totalcount: Number(totalcount) - read });
  }

  private readNotify(request: ReadNotifyRequest, token: string) {
    return this.server.call(() => this.dmessage.Getreadnotify(request, token), { waiting: false });
  }
}
