import { Component, computed, inject, signal } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { Alerts } from '../../../core/alerts';
import { crashGuard } from '../../../core/crash-guard';
import { maySwitchInstitute } from '../../../core/dynamic-menu-details';
import { EndpointConfig, apiBase } from '../../../core/endpoint-config';
import { Events } from '../../../core/events';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { SideMenus } from '../../../core/side-menus';
import { TextPipe, Texts } from '../../../core/texts';
import { UrlProvider } from '../../../core/url-provider';
import type { SwitchInstituteRequest } from '../../../services/admin-dashboard/institute-switch';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { type InstituteEntry, UserAuthProvider } from '../../../services/user-auth-provider';
import { Door } from '../door';
import { decode, encode } from '../remember-me';
import type { Accepted } from '../session-of';
import { SignIn, type SignInWords } from '../sign-in';
import { type Credentials, SignInForm } from '../sign-in-form';

const words: SignInWords = {
  blank: 'alerterror.hi_user',
  refused: 'login_change.refused_in_group',
  failed: ['alerterror.oops', 'alerterror.try_later'],
};

/** Sign-in at one of a group's institutes. */
@Component({
  selector: 'app-login-second',
  imports: [Door, IonCheckbox, IonIcon, IonSelect, IonSelectOption, SignInForm, TextPipe],
  templateUrl: './login-second.html',
  styleUrl: './login-second.css',
})
export class LoginSecondPage {
  private readonly admindashboard = inject(AdminDashboardProvider);
  private readonly alerts = inject(Alerts);
  private readonly events = inject(Events);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly signIn = inject(SignIn);
  private readonly texts = inject(Texts);
  private readonly url = inject(UrlProvider);
  private readonly userauth = inject(UserAuthProvider);

  protected readonly credentials = signal<Credentials>({ user_login_id: '', user_password: '' });
  protected readonly isRemember = signal(false);
  /** The password in the form is the one that the device keeps. */
  protected readonly isRemembered = signal(false);
  protected readonly group = loaded({
    ask: () => this.userauth.getSchools({ key: EndpointConfig.school }),
    offline: 'ask',
    // Who is remembered can do without the list.
    failure: () => (this.domain() ? undefined : this.server.showFailure()),
    refused: 'tell',
    expired: false,
    answered: async ({ status, school_details: schools = [], school_group_logo: logo }) => {
      if (schools.length === 1) await this.choose(schools[0].url);
      else if (status === '200' && this.isAwaited) void this.askToSelect();
      await this.session.write({ schoollen: schools.length, header_image: logo });
      if (logo) this.events.publish('logo:image', logo);
    },
  });
  /** The user wanted to go on before it was there. */
  private isAwaited = false;
  protected readonly schools = computed(() => this.group.value()?.school_details ?? []);
  /** Domain of the chosen institute; a remembered one is known before the list. */
  protected readonly domain = signal<string | null>(null);

  constructor() {
    inject(SideMenus).enabled.set(undefined);
    void this.session.clearUser();
    void this.readDevice();
    void crashGuard(['error in login', 'login'], () => this.checkRememberData());
  }

  protected async choose(domain: string) {
    this.domain.set(domain);
    await this.session.write({ selectedSchoolName: domain });
  }

  protected readonly submit = once(() =>
    crashGuard(['error in login', 'login'], async () => {
      const domain = await this.askInstitute();
      if (!domain) return;
      const credentials = this.credentials();
      const device_id = await this.readDevice();
      const reply = await this.signIn.ask({ ...credentials, device_id }, words);
      if (!reply) return;
      await this.remember(domain, credentials);
      const menu = await this.signIn.keep(reply);
      if (!menu) return;
      if (reply.user_type === 'Admin' && maySwitchInstitute(menu)) {
        for (const school of this.schools()) void this.enterToo(school, reply, device_id);
      }
      await this.signIn.openHome(reply.user_type);
    }),
  );

  protected async recover() {
    if (await this.askInstitute()) await this.navigation.push('ForgetPasswordPage');
  }

  protected async signUp() {
    if (await this.askInstitute()) await this.signIn.openSignUp();
  }

  /** Sends what follows to the chosen institute. Without one, the user is told to choose. */
  private async askInstitute() {
    const domain = this.domain();
    if (domain) this.url.setEndpoint(apiBase(domain));
    else if (this.group.value()?.status === '200') await this.askToSelect();
    else {
      // There is nothing to select yet.
      this.isAwaited = true;
      this.group.reload();
    }
    return domain;
  }

  private askToSelect() {
    return this.alerts.show(
      this.texts.get('alerterror.hi_user'),
      this.texts.get('login_change.school_first'),
      this.texts.get('alerterror.ok'),
    );
  }

  private async readDevice() {
    const { token } = await this.session.read('token');
    await this.session.write({ device_id: token });
    return token;
  }

  private async checkRememberData() {
    const stored = await this.session.read(
      'password_stored_status',
      'store_name',
      'store_password',
      'domain_name',
    );
    if (!stored.password_stored_status) return;
    this.isRemember.set(true);
    this.domain.set(stored.domain_name);
    this.credentials.set({
      user_login_id: decode(stored.store_name),
      user_password: decode(stored.store_password),
    });
    this.isRemembered.set(true);
  }

  private async remember(domain: string, { user_login_id, user_password }: Credentials) {
    const isRemember = this.isRemember();
    await this.session.write({
      password_stored_status: isRemember,
      selectedSchoolName: domain,
      domain_name: domain,
      store_name: isRemember ? encode(user_login_id) : undefined,
      store_password: isRemember ? encode(user_password) : undefined,
    });
    if (!isRemember) return;
    const chosen = this.schools().find(({ url }) => url === domain);
    await this.session.write({ SelectedSchoolName: chosen?.name });
  }

  /** An administrator is let in at the group's other institutes as well. */
  private async enterToo(school: InstituteEntry, reply: Accepted, device_id: string | null) {
    const base = apiBase(school.url);
    if (!base) return;
    const request: SwitchInstituteRequest = {
      user_id: reply.unique_id,
      device_id,
      school_id: school.school_id,
    };
    await this.server.call(
      () =>
        this.admindashboard.switchInstituteDetails(
          this.url.at(base, () => this.url.switchInstituteDetails()),
          request,
          reply.access_token,
        ),
      { offline: 'ask', waiting: false, failure: 'silent' },
    );
  }
}
