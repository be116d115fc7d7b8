import { Service, inject } from '@angular/core';
import { Alerts } from '../../core/alerts';
import { homes, isUserType } from '../../core/homes';
import { showMissingFields } from '../../core/missing-fields';
import { Navigation } from '../../core/navigation';
import { Server } from '../../core/server';
import { Session, type UserType } from '../../core/session';
import { type TextKey, Texts } from '../../core/texts';
import { DynamicMenuProvider } from '../../services/dynamic-menu-provider';
import {
  type LoginReply,
  type LoginRequest,
  UserAuthProvider,
} from '../../services/user-auth-provider';
import { type Accepted, sessionOf } from './session-of';

/** In which words a sign-in screen tells what went wrong. */
export interface SignInWords {
  blank: TextKey;
  refused: TextKey;
  failed: [title: TextKey, message: TextKey];
}

/** What both sign-in screens do. */
@Service()
export class SignIn {
  private readonly alerts = inject(Alerts);
  private readonly dynamic = inject(DynamicMenuProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly userauth = inject(UserAuthProvider);

  /** Returns the reply once the server lets the user in. */
  async ask(request: LoginRequest, words: SignInWords): Promise<Accepted | undefined> {
    const { user_login_id, user_password } = request;
    if (!user_login_id || !user_password) {
      showMissingFields(this.navigation.elementOf(this.navigation.here()));
      const blank = user_login_id ? 'login_change.no_password' : 'login_change.no_user';
      await this.alerts.show(
        this.texts.get(words.blank),
        this.texts.get(blank),
        this.texts.get('alerterror.ok'),
      );
      return undefined;
    }
    const [title, message] = words.failed.map((key) => this.texts.get(key));
    const reply = await this.server.call(() => this.userauth.login(request), {
      offline: () =>
        this.alerts.show(
          this.texts.get('network.status'),
          this.texts.get('network.no_internet'),
          this.texts.get('alerterror.ok'),
        ),
      failure: () => this.alerts.show(title, message),
      expired: false,
      locked: true,
    });
    if (reply?.status === '400') {
      await this.alerts.show(this.texts.get(words.refused), this.texts.get('login_change.check'));
      return undefined;
    }
    if (!reply || isAccepted(reply)) return reply;
    await this.alerts.show(title, reply.status === '200' ? message : this.server.reasonOf(reply));
    return undefined;
  }

  /**
   * Keeps the session, then the menu of the role, which is returned. Without it the user is told, and
   * can sign in again.
   */
  async keep(reply: Accepted) {
    const { unique_id, user_type } = reply;
    // An earlier user's menu must not serve this one.
    await this.session.begin({ ...sessionOf(reply), dynamic_menu_details: undefined });
    const menu = await this.server.call(
      () => this.dynamic.createDynamicMenu(unique_id, { user_type }),
      { expired: false, locked: true },
    );
    if (!menu) return undefined;
    if (menu.status !== '200') {
      await this.alerts.show(this.texts.get('attendence.Status'), this.server.reasonOf(menu));
      return undefined;
    }
    await this.session.write({ dynamic_menu_details: menu });
    return menu;
  }

  /** The home of the role greets the user, but for the two that have no greeting. */
  async openHome(role: UserType) {
    if (role === 'Admin' || role === 'Online Admission') await this.navigation.setRoot(homes[role]);
    else await this.navigation.setRoot(homes[role], { flag: 'true' });
  }

  openSignUp() {
    return this.server.whenOnline(
      () => this.navigation.push('SignupPage'),
      () => this.server.showShortOffline(this.texts.get('network.status')),
    );
  }
}

function isAccepted(reply: LoginReply): reply is Accepted {
  return isUserType(reply.user_type);
}
