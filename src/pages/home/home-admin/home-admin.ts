import { Component, computed, inject, viewChild } from '@angular/core';
import { IonBadge } from '@ionic/angular/ion-badge';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { RoleHome } from '../../../components/role-home/role-home';
import { EndpointConfig } from '../../../core/endpoint-config';
import { administratorMenu } from '../../../core/menus/administrator';
import { Navigation, type ScreenName } from '../../../core/navigation';
import { NetworkCheckProvider } from '../../../core/network-check-provider';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';

/** The administrator's home, with the number of unread items on its tiles. */
@Component({
  selector: 'app-home-admin',
  imports: [IonBadge, IonButton, IonIcon, RoleHome, TextPipe],
  templateUrl: './home-admin.html',
  styleUrl: './home-admin.css',
})
export class HomeAdminPage {
  private readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly stuDash = inject(AdminDashboardProvider);

  protected readonly menu = administratorMenu;
  private readonly home = viewChild.required(RoleHome);
  protected readonly showsNotifications = computed(
    () => this.home().details()?.menus?.Alert === 'enabled',
  );
  protected readonly unread = computed(() => this.home().counts().totalcount ?? 0);

  constructor() {
    this.navigation.onEnter(() => this.followSwitch());
    void this.loadCounts();
  }

  protected async open(screen: ScreenName) {
    if (this.network.online()) await this.navigation.push(screen);
    else await this.server.showOffline();
  }

  /** Another screen has moved the session to another institute: start anew with its menu. */
  private followSwitch() {
    if (!EndpointConfig.isSwitchinstitute) return;
    EndpointConfig.isSwitchinstitute = false;
    void this.navigation.setRoot('HomeAdminPage');
  }

  private async loadCounts() {
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    const reply = await this.server.load(
      () => this.stuDash.getnotificationcount(uniqueid, access_token),
      { waiting: false },
    );
    const counts = reply?.status === '200' && reply.notification_count?.[0];
    if (!counts) return;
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
    await this.home().readCounts();
  }
}
