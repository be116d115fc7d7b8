import { Service, inject } from '@angular/core';
import { apiBase } from '../core/endpoint-config';
import { homes, isUserType } from '../core/homes';
import { Navigation } from '../core/navigation';
import { Server } from '../core/server';
import { Session } from '../core/session';
import { Texts } from '../core/texts';
import { UrlProvider } from '../core/url-provider';
import { DynamicMenuProvider } from '../services/dynamic-menu-provider';

/** Opens the first screen: the home of whoever is still signed in, or the door. */
@Service()
export class StartUp {
  private readonly dynamic = inject(DynamicMenuProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly url = inject(UrlProvider);

  async openFirstScreen() {
    const icons = import('../components/icons').then((icons) => icons.registerIcons());
    const { language, login_done } = await this.session.read('language', 'login_done');
    await Promise.all([this.texts.use(language || 'en'), icons]);
    if (login_done === 'true') await this.restoreSession();
    else await this.navigation.setRoot('DomainPage');
  }

  private async restoreSession() {
    const { user_type, uniqueid, domain_name, dynamic_menu_details } = await this.session.read(
      'user_type',
      'uniqueid',
      'domain_name',
      'dynamic_menu_details',
    );
    this.url.setEndpoint(apiBase(domain_name));
    if (!isUserType(user_type)) {
      await this.server.showFailure();
      return this.navigation.setRoot('LoginPage');
    }
    try {
      const menu = await this.dynamic.createDynamicMenu(uniqueid, { user_type });
      await this.session.write({ dynamic_menu_details: menu });
    } catch {
      // The menu of the last start serves until the server can be reached again.
      await this.server.showFailure();
      if (!dynamic_menu_details) return this.navigation.setRoot('LoginPage');
    }
    return this.navigation.setRoot(homes[user_type]);
  }
}
