/*
 * Loads the user's notifications, gives each one its module and icon, and opens the fitting screen
 * on a tap. The reply feeds both the rows and the note for an empty list. Entering the page sets
 * the stored notification count to zero and publishes that zero. A tap lowers the stored total and
 * reports the type as read before it navigates.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { ModuleIcon } from '../../../components/module-icon';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Events } from '../../../core/events';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session, type User, signedIn } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { AdminMessageProvider } from '../../../services/admin-message-provider';
import { UserAuthProvider } from '../../../services/user-auth-provider';
import { moduleOf, moduleScreen } from './module-screens';

/** What the user has not read yet. A tap opens the module that it is about. */
@Component({
  selector: 'app-notifications',
  imports: [
    EmptyNote,
    IonContent,
    IonItem,
    IonLabel,
    IonList,
    ListEnd,
    ModuleIcon,
    PageHeader,
    SwitchInstituteComponent,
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

  private readonly user = signedIn();
  private readonly reply = loaded({
    ask: ({ uniqueid, access_token }) => this.userauth.getNotification(uniqueid, access_token),
    onEnter: true,
  });
  protected readonly notifications = computed(() => {
    const user = this.user();
    // Without a user or a reply the list is empty, so the mapping below runs only when a user
    // exists.
    const list = (user && this.reply.value()?.notifications_list) ?? [];
    return list.map((one) => ({ ...one, ...moduleOf(one.type, user!.user_type) }));
  });
  protected readonly rows = unroll(() => this.notifications());
  protected readonly emptyNote = computed(() => {
    const reply = this.reply.value();
    // No note while the reply is awaited or when there are entries. A status of '400' brings the
    // note even if the reply also has a list.
    if (!reply || (reply.status !== '400' && reply.notifications_list?.length)) return undefined;
    // An empty message falls back to the app's own text too.
    return reply.message || this.texts.get('notifications.none');
  });

  constructor() {
    this.navigation.onEnter(() => {
      void this.session.write({ notificationCount: 0 });
      this.events.publish('notify', 0);
    });
  }

  protected readonly redirect = once(async (type: number) => {
    const user = this.user()!;
    // Neither this nor the report to the server is awaited, so the screen opens without delay.
    // Both also happen for a type that leads to no screen.
    void this.lowerTotal(type);
    void this.readNotify(type, user);
    const screen = moduleScreen(type, user.user_type);
    if (screen) await this.navigation.pushNews(screen, Number(type));
  });

  /** The administrator's badge counts every notification of a type until the type is read. */
  private async lowerTotal(type: number) {
    // Counted before the first await, so a list that is reloaded meanwhile cannot change the
    // number. Types are compared as text, so 4 and '4' are the same.
    const read = this.notifications().filter((one) => String(one.type) === String(type)).length;
    const { totalcount } = await this.session.read('totalcount');
    // With a stored total of 12 and three notifications of the tapped type, 9 is written. The
    // stored value may be text, hence the conversion.
    await this.session.write({ totalcount: Number(totalcount) - read });
  }

  /**
   * Reports the whole type, not a single notification, which matches the count taken off in
   * `lowerTotal`.
   */
  private readNotify(type: number, { uniqueid, access_token }: User) {
    return this.server.call(
      () => this.dmessage.Getreadnotify({ user_id: uniqueid, type }, access_token),
      { waiting: false },
    );
  }
}
