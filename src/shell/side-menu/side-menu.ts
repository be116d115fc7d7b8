/*
 * Picks the side items that the current role may see and takes a tap on one to its screen. The
 * role comes from the shared side menus, and the menu, the name and the items are computed from
 * it, so they follow when it changes. Which items show depends on the statuses in the menu state
 * and, for some, on the stored configuration. Each way out closes the menu first and only then
 * navigates, alerts or signs out.
 */
import {
  Component,
  ElementRef,
  afterNextRender,
  computed,
  inject,
  resource,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonMenu } from '@ionic/angular/ion-menu';
import { LazyImage } from '../../components/lazy-image';
import { ModuleIcon } from '../../components/module-icon';
import { operations } from '../../core/menus/operations';
import type { SideItem } from '../../core/menus/role-menu';
import { roleMenus } from '../../core/menus/role-menus';
import { Navigation } from '../../core/navigation';
import { NetworkCheckProvider } from '../../core/network-check-provider';
import { Notes } from '../../core/notes';
import { Server } from '../../core/server';
import { Session } from '../../core/session';
import { SideMenus } from '../../core/side-menus';
import { TextPipe, Texts } from '../../core/texts';
import { MenuState } from '../menu-state';
import { SignOut } from '../sign-out';

type Operation = keyof typeof operations;

/** The offline alert of these has "OKAY" on its button, that of the others "OK". */
const okayOperations: readonly Operation[] = ['chat', 'notification', 'parentActivityFeed'];
/** The menu of the role whose home is open. It slides in over whatever screen is shown. */
@Component({
  selector: 'app-side-menu',
  imports: [IonContent, IonItem, IonLabel, IonList, IonMenu, LazyImage, ModuleIcon, TextPipe],
  templateUrl: './side-menu.html',
  styleUrl: './side-menu.css',
})
export class SideMenu {
  private readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  private readonly notes = inject(Notes);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  protected readonly sideMenus = inject(SideMenus);
  private readonly signOut = inject(SignOut);
  protected readonly state = inject(MenuState);
  private readonly texts = inject(Texts);

  /**
   * With no menu enabled, the student's stands in, so that there is always a role to look up.
   */
  private readonly role = computed(() => this.sideMenus.enabled() ?? 'Student');
  protected readonly menu = computed(() => roleMenus[this.role()]);
  protected readonly name = computed(() =>
    this.role() === 'Admin' ? this.texts.get('admin.title') : this.state.name(),
  );

  /**
   * The loader makes no use of the statuses: they are its params so that a change of them has the
   * configuration read again.
   */
  private readonly stored = resource({
    params: () => this.state.statuses(),
    loader: () => this.session.read('dynamic_menu_details'),
  });
  /**
   * A status belongs to an entry by position alone: a module third among the entries has position
   * 2 and shows only if status[2] is 1. Reordering the entries without the statuses would show the
   * wrong items. As long as the role has no statuses, all show but those hidden at first.
   */
  protected readonly items = computed(() => {
    const status = this.state.statuses()[this.role()];
    const { entries, hiddenAtFirst, sideItems } = this.menu();
    return sideItems.filter(([module]) => {
      const position = entries.findIndex(([, itsModule]) => itsModule === module);
      // The administrator's notifications have no entry: they follow the configuration itself.
      if (position < 0) {
        // Until the stored configuration has been read, the value is undefined and the item stays
        // hidden.
        return this.stored.value()?.dynamic_menu_details?.menus?.Alert === 'enabled';
      }
      return status ? status[position] === 1 : !hiddenAtFirst?.includes(module);
    });
  });

  /**
   * Without the read option, the query could give the component instance instead of its DOM
   * element.
   */
  private readonly element = viewChild.required<unknown, ElementRef<HTMLIonMenuElement>>(
    'element',
    { read: ElementRef },
  );

  /**
   * The required query throws if read before the view exists, hence the wait for the first render.
   */
  constructor() {
    afterNextRender(() => this.sideMenus.attach(this.element().nativeElement));
  }

  /**
   * An item without an operation gets its note even offline, as that is checked before the
   * network.
   */
  protected async open([, , , operation]: SideItem) {
    await this.sideMenus.close();
    if (!operation) {
      this.notes.toast(this.texts.get('admission.no_information_available'));
    } else if (!this.network.online()) {
      await this.server.showOffline('alert', this.offlineButton(operation));
    } else if (operation === 'onlineRegistration') {
      await this.navigation.push('RegistrationPage', { isEdit: '0' });
    } else if (operation === 'leaverequest' && this.role() === 'Admin') {
      // The administrator's leave requests have a screen of their own; other roles get the one
      // listed under the operation.
      await this.navigation.push('AdminLeaveRequestPage');
    } else {
      await this.navigation.push(operations[operation]);
    }
  }

  /**
   * Signing out may still ask questions and be cancelled, which leaves the session as it was with
   * the menu closed.
   */
  protected async endSession() {
    await this.sideMenus.close();
    await this.signOut.run();
  }

  protected async openSettings() {
    await this.sideMenus.close();
    if (this.network.online()) await this.navigation.push('SettingPage');
    else await this.server.showOffline();
  }

  private offlineButton(operation: Operation) {
    return okayOperations.includes(operation) ? this.texts.get('app.okay') : undefined;
  }
}
