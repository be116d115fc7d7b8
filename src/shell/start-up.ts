import { Service, inject } from '@angular/core';
import { apiBase } from '../core/endpoint-config';
import { homes, isUserType } from '../core/homes';
import { Navigation } from '../core/navigation';
import { Server } from '../core/server';
import { Session, type UserType } from '../core/session';
import { Texts } from '../core/texts';
import { UrlProvider } from '../core/url-provider';
import { DynamicMenuProvider } from '../services/dynamic-menu-provider';

/** So many milliseconds a start waits for the menu. */
const patience = 5000;
/** And so many pass before what did not load is asked for again. */
const pause = 2000;

/** Opens the first screen: the home of whoever is still signed in, or the door. */
@Service()
export class StartUp {
  private readonly dynamic = inject(DynamicMenuProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly url = inject(UrlProvider);

  /** In a browser, parts of the app may fail to load: without them there is nothing to show. */
  async openFirstScreen() {
    while (!this.navigation.stack().length) {
      try {
        await this.chooseFirstScreen();
      } catch (failure) {
        console.warn('The app did not load:', failure);
      }
      if (!this.navigation.stack().length) await new Promise((go) => setTimeout(go, pause));
    }
  }

  private async chooseFirstScreen() {
    const { language, login_done } = await this.session.read('language', 'login_done');
    const texts = this.texts.use(language || 'en');
    if (login_done === 'true') return this.restoreSession(texts);
    await texts;
    return this.navigation.setRoot('DomainPage');
  }

  private async restoreSession(texts: Promise<void>) {
    const { user_type, uniqueid, domain_name, dynamic_menu_details } = await this.session.read(
      'user_type',
      'uniqueid',
      'domain_name',
      'dynamic_menu_details',
    );
    this.url.setEndpoint(apiBase(domain_name));
    const role = isUserType(user_type) ? user_type : undefined;
    const [menu] = await Promise.all([role && this.askMenu(uniqueid, role), texts]);
    if (menu) await this.session.write({ dynamic_menu_details: menu });
    // Without a new one, that of the last start serves.
    if (role && (menu || dynamic_menu_details)) {
      await this.navigation.setRoot(homes[role]);
      // The home need not wait for it. Where it can't be read, the server tells.
      if (!(await this.session.hasForeignToken().catch(() => false))) return;
    } else await this.server.showFailure();
    return this.navigation.setRoot('LoginPage');
  }

  /** Undefined when the server refuses, fails or takes too long. */
  private async askMenu(userId: string, user_type: UserType) {
    const tooLong = new Promise<undefined>((resolve) => setTimeout(resolve, patience));
    try {
      const answer = this.dynamic.createDynamicMenu(userId, { user_type });
      const menu = await Promise.race([answer, tooLong]);
      return menu?.status === '200' ? menu : undefined;
    } catch (failure) {
      console.warn('The menu did not come:', failure);
      return undefined;
    }
  }
}
