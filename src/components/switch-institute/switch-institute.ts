import { Component, DestroyRef, inject, output, signal } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Alerts } from '../../core/alerts';
import { maySwitchInstitute } from '../../core/dynamic-menu-details';
import { EndpointConfig, apiBase } from '../../core/endpoint-config';
import { Events } from '../../core/events';
import { Navigation } from '../../core/navigation';
import { Notes } from '../../core/notes';
import { once } from '../../core/once';
import { Server } from '../../core/server';
import { Session } from '../../core/session';
import { Texts } from '../../core/texts';
import { UrlProvider } from '../../core/url-provider';
import type { SwitchInstituteRequest } from '../../services/admin-dashboard/institute-switch';
import { AdminDashboardProvider } from '../../services/admin-dashboard-provider';
import { DynamicMenuProvider } from '../../services/dynamic-menu-provider';
import { type InstituteEntry, UserAuthProvider } from '../../services/user-auth-provider';

/**
 * Footer with the institutes of the user's group; a tap goes on at that institute. It stands below a
 * screen's content, and shows itself only to who may switch:
 *
 *     <app-switch-institute (callback)="refreshPage()" />
 */
@Component({
  selector: 'app-switch-institute',
  imports: [IonFooter],
  templateUrl: './switch-institute.html',
  styleUrl: './switch-institute.css',
})
export class SwitchInstitute {
  private readonly admindashboard = inject(AdminDashboardProvider);
  private readonly alerts = inject(Alerts);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dynamic = inject(DynamicMenuProvider);
  private readonly events = inject(Events);
  private readonly notes = inject(Notes);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly url = inject(UrlProvider);
  private readonly userauth = inject(UserAuthProvider);

  /** "complete": the screen has to load what it shows from the new institute. */
  readonly callback = output<string>();

  protected readonly institutes = signal<InstituteEntry[]>([]);
  /** Domain of the institute in use; null for who signed in to a single one. */
  protected readonly current = signal<string | null>(null);

  constructor() {
    // Another screen may have switched meanwhile.
    inject(Navigation).onEnter(() => void this.load());
  }

  protected readonly switchTo = once(async ({ name, url, school_id }: InstituteEntry) => {
    const stored = await this.session.read(
      'uniqueid',
      'access_token',
      'device_id',
      'selectedSchoolName',
    );
    const request = { user_id: stored.uniqueid, device_id: stored.device_id, school_id };
    this.url.setEndpoint(apiBase(url));
    const entered = await this.enter(request, stored.access_token);
    if (!entered) {
      this.url.setEndpoint(apiBase(stored.selectedSchoolName));
      return;
    }
    // Nothing is kept before all of it is there: a half switch would mix two institutes.
    await this.session.write({ ...entered, selectedSchoolName: url, domain_name: url });
    EndpointConfig.isSwitchinstitute = true;
    this.current.set(url);
    if (!maySwitchInstitute(entered.dynamic_menu_details)) this.institutes.set([]);
    this.notes.toast(`Welcome to ${name}`);
    // Who has left the screen meanwhile finds the new institute in the next one.
    if (!this.destroyRef.destroyed) this.callback.emit('complete');
  });

  private async load() {
    const { dynamic_menu_details: menu, selectedSchoolName } = await this.session.read(
      'dynamic_menu_details',
      'selectedSchoolName',
    );
    this.current.set(selectedSchoolName);
    if (!maySwitchInstitute(menu)) return this.institutes.set([]);
    const group = await this.server.call(
      () => this.userauth.getSchools({ key: EndpointConfig.school }),
      { offline: 'ask', waiting: false, failure: 'silent' },
    );
    if (!group) return;
    this.institutes.set(group.school_details ?? []);
    const logo = group.school_group_logo;
    if (group.status !== '200' || !logo) return;
    await this.session.write({ header_image: logo });
    this.events.publish('logo:image', logo);
  }

  /** The session and the menu at the new institute. Without them the user has been told why. */
  private async enter(request: SwitchInstituteRequest, token: string) {
    // Whatever the user opened now would ask the new institute with the old session.
    const locked = { locked: true };
    const reply = await this.server.call(
      () => this.admindashboard.getSwitchInstituteDetails(request, token),
      locked,
    );
    if (!reply) return undefined;
    const isRefused = reply.switching_allowed === 'No';
    if (isRefused || reply.status !== '200') {
      const message = isRefused ? "You Can't Switch this Institute" : reply.message;
      await this.alerts.show(this.texts.get('Leave-apply.Status'), message);
      return undefined;
    }
    const menu = await this.server.call(
      () => this.dynamic.createDynamicMenu(request.user_id, 'Admin'),
      locked,
    );
    if (menu?.status === '200') return { access_token: reply.token, dynamic_menu_details: menu };
    if (menu) await this.server.showFailure();
    return undefined;
  }
}
