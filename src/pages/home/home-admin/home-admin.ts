/*
 * Fetches the administrator's unread counts, stores them in the session and has the `RoleHome` in
 * its template read them again. The badge therefore shows what `RoleHome` holds, not the reply
 * itself. Entering the page starts a new request unless one is still pending, and tiles open their
 * screens through the server's online check.
 */
import { Component, computed, inject, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { CountBadge } from '../../../components/count-badge';
import { RoleHome } from '../../../components/role-home/role-home';
import { loaded } from '../../../core/loaded';
import { administratorMenu } from '../../../core/menus/administrator';
import { Navigation, type ScreenName } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import type { NotificationCounts } from '../../../services/admin-dashboard/people';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';

/** The administrator's home, with the number of unread items on its tiles. */
@Component({
  selector: 'app-home-admin',
  imports: [CountBadge, IonButton, IonIcon, RoleHome, TextPipe],
  templateUrl: './home-admin.html',
  styleUrl: './home-admin.css',
})
export class HomeAdminPage {
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly stuDash = inject(AdminDashboardProvider);

  protected readonly menu = administratorMenu;
  /**
   * A required view child throws if it is read before the view exists, so it is read only inside
   * computed signals and later callbacks.
   */
  private readonly home = viewChild.required(RoleHome);
  /**
   * False until the details have come, because the missing value is not 'enabled'.
   */
  protected readonly showsNotifications = computed(
    () => this.home().details()?.menus?.Alert === 'enabled',
  );
  protected readonly unread = computed(() => this.home().counts().totalcount ?? 0);

  constructor() {
    const counts = loaded({
      ask: ({ uniqueid, access_token }) =>
        this.stuDash.getnotificationcount(uniqueid, access_token),
      waiting: false,
      answered: (reply) => this.keepCounts(reply),
    });
    // Something may have come in meanwhile, and what a screen has shown counts no longer.
    this.navigation.onEnter(() => {
      // A request that still waits for its answer will bring current counts anyway, so no second
      // one is started.
      if (counts.state() !== 'waiting') void counts.fresh(true);
    });
  }

  protected open(screen: ScreenName) {
    return this.server.whenOnline(() => this.navigation.push(screen));
  }

  private async keepCounts({ status, notification_count }: NotificationCounts) {
    const counts = notification_count?.[0];
    // Without a good status and a first entry the stored counts stay as they were.
    if (status !== '200' || !counts) return;
    await this.session.write({
      totalcount: counts.total,
      messagecount: counts.message,
      activitycount: counts.activity,
      visitorcount: counts.approve_visitor,
      chatcount: counts.chat,
      leavecount: counts.leave_request,
      logcount: counts.log,
      admissioncount: counts.online_admission,
    });
    // Must follow the finished write, or the home could read the old counts.
    await this.home().readCounts();
  }
}
