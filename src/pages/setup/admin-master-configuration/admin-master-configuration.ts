/*
 * Serves as the menu from which administrators reach the setup pages. A constant table pairs icon,
 * label and target page, and opening an entry goes through the online check first. The stored
 * photo is read separately from the session and refreshed on entering the page.
 */
import { Component, inject, resource } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { PageHeader } from '../../../components/page-header';
import { Person } from '../../../components/person';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { type TextKey, TextPipe } from '../../../core/texts';

/** All that administrators set up for their institute. */
@Component({
  selector: 'app-admin-master-configuration',
  imports: [
    IonContent,
    IonIcon,
    IonItem,
    IonLabel,
    IonList,
    PageHeader,
    Person,
    SwitchInstituteComponent,
    TextPipe,
  ],
  templateUrl: './admin-master-configuration.html',
  styleUrl: './admin-master-configuration.css',
})
export class AdminMasterConfigurationPage {
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);

  /**
   * Kept as literal types by `as const`; `open` derives from the third column which page names it
   * accepts, so a new entry widens that by itself.
   */
  protected readonly entries = [
    ['school', 'admin_masterconfig.section1', 'AdminInstituteSetupPage'],
    ['md-copy', 'admin_masterconfig.section2', 'AdminDocumentCategoryPage'],
    ['md-settings', 'admin_masterconfig.section3', 'AdminNotificationSettingsPage'],
    ['md-calendar', 'admin_masterconfig.section4', 'AdminNationalHolidaysPage'],
    ['ios-text', 'admin_masterconfig.section5', 'AdminSmsCountersPage'],
    ['cube', 'admin_masterconfig.section6', 'AdminActivityFeedPage'],
  ] as const satisfies [icon: string, label: TextKey, opens: string][];
  protected readonly stored = resource({ loader: () => this.session.read('photo') });

  constructor() {
    // The loader reads no signal and would not run again by itself. Without this, a photo stored
    // while another page was open would not appear on return.
    this.navigation.onEnter(() => this.stored.reload());
  }

  protected open(screen: (typeof this.entries)[number][2]) {
    return this.server.whenOnline(() => this.navigation.push(screen), 'short alert');
  }
}
