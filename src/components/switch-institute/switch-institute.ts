import { Component, inject, resource } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Alerts } from '../../core/alerts';
import { maySwitchInstitute } from '../../core/dynamic-menu-details';
import { EndpointConfig, apiBase } from '../../core/endpoint-config';
import { Events } from '../../core/events';
import { loaded } from '../../core/loaded';
import { Navigation } from '../../core/navigation';
import { Notes } from '../../core/notes';
import { once } from '../../core/once';
import { Ongoing } from '../../core/ongoing';
import type { ApiResponse } from '../../core/requests';
import { Server } from '../../core/server';
import { Session } from '../../core/session';
import { Texts } from '../../core/texts';
import { UrlProvider } from '../../core/url-provider';
import { AdminDashboardProvider } from '../../services/admin-dashboard-provider';
import { DynamicMenuProvider } from '../../services/dynamic-menu-provider';
import { type InstituteEntry, UserAuthProvider } from '../../services/user-auth-provider';

/**
 * Footer with the institutes of the user's group; a tap goes on at that institute, where all screens
 * begin anew. It stands below a screen's content, and shows itself only to who may switch:
 *
 *     <app-switch-institute />
 */
@Component({
  selector: 'app-switch-institute',
  imports: [IonFooter],
  templateUrl: './switch-institute.html',
  styleUrl: './switch-institute.css',
})
export class SwitchInstituteComponent {
  private readonly admindashboard = inject(AdminDashboardProvider);
  private readonly alerts = inject(Alerts);
  private readonly dynamic = inject(DynamicMenuProvider);
  private readonly events = inject(Events);
  private readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly ongoing = inject(Ongoing);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly url = inject(UrlProvider);
  private readonly userauth = inject(UserAuthProvider);

  private readonly screen = this.navigation.here()!;

  /** Domain of the institute in use; undefined for who may not switch. */
  protected readonly current = resource({
    loader: async () => {
      const stored = await this.session.read('dynamic_menu_details', 'selectedSchoolName');
      const maySwitch = maySwitchInstitute(stored.dynamic_menu_details);
      return (maySwitch && stored.selectedSchoolName) || undefined;
    },
  });
  protected readonly group = loaded({
    params: () => this.current.value(),
    ask: () => this.userauth.getSchools({ key: EndpointConfig.school }),
    onEnter: true,
    offline: 'ask',
    waiting: false,
    failure: 'silent',
    answered: async ({ status, school_group_logo: logo }) => {
      if (status !== '200' || !logo) return;
      await this.session.write({ header_image: logo });
      this.events.publish('logo:image', logo);
    },
  });

  protected readonly switchTo = once(async ({ name, url, school_id }: InstituteEntry) => {
    if (!(await this.navigation.mayLeaveAll()) || !(await this.ongoing.mayEnd())) return;
    const stored = await this.session.read('uniqueid', 'access_token', 'device_id');
    const { uniqueid: user_id, device_id } = stored;
    const there = apiBase(url);
    const reply = await this.ask(there, () =>
      this.admindashboard.getSwitchInstituteDetails(
        { user_id, device_id, school_id },
        stored.access_token,
      ),
    );
    if (!reply) return;
    const isRefused = reply.switching_allowed === 'No';
    if (isRefused || reply.status !== '200') {
      const message = isRefused ? this.texts.get('general.no_switch') : this.server.reasonOf(reply);
      return this.alerts.show(this.texts.get('Leave-apply.Status'), message);
    }
    const menu = await this.ask(there, () => this.dynamic.createDynamicMenu(user_id, 'Admin'));
    if (!menu) return;
    if (menu.status !== '200') return this.server.showFailure();
    // Until all screens have begun anew, nothing that they show may be tapped.
    const begun = this.notes.wait(this.texts.get('showloder.loding'), { closable: false });
    try {
      // Nothing is kept before all of it is there: a half switch would mix two institutes.
      this.url.setEndpoint(there);
      await this.session.goOn(this.nameOf(this.current.value()!), {
        access_token: reply.token,
        dynamic_menu_details: menu,
        selectedSchoolName: url,
        domain_name: url,
        // Those of the other institute.
        batch_details: undefined,
      });
      this.notes.toast(this.texts.get('general.welcome_to', name));
      await this.navigation.startAnew();
    } finally {
      begun();
    }
  });

  private nameOf(domain: string) {
    const institutes = this.group.value()?.school_details;
    return institutes?.find(({ url }) => url === domain)?.name ?? domain;
  }

  /** Until the switch is done, all else still asks the institute in use. Who goes back gives it up. */
  private ask<Reply extends ApiResponse>(institute: string, request: () => Promise<Reply>) {
    return this.server.call(() => this.url.at(institute, request), {
      locked: true,
      isWanted: () => this.navigation.isOpen(this.screen),
    });
  }
}
