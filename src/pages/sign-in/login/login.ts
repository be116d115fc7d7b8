import { Component, inject, signal } from '@angular/core';
import { crashGuard } from '../../../core/crash-guard';
import { EndpointConfig, apiBase } from '../../../core/endpoint-config';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Session, type StoredSession } from '../../../core/session';
import { SideMenus } from '../../../core/side-menus';
import { TextPipe } from '../../../core/texts';
import { UrlProvider } from '../../../core/url-provider';
import { Door } from '../door';
import { SignIn, type SignInWords } from '../sign-in';
import { type Credentials, SignInForm } from '../sign-in-form';

const words: SignInWords = {
  blank: 'alerterror.alert',
  refused: 'login_change.refused',
  failed: ['login_change.refused', 'login_change.failed'],
};

/** Sign-in at the institute that was named before. Every session ends here. */
@Component({
  selector: 'app-login',
  imports: [Door, SignInForm, TextPipe],
  templateUrl: './login.html',
})
export class LoginPage {
  protected readonly navigation = inject(Navigation);
  private readonly session = inject(Session);
  private readonly url = inject(UrlProvider);
  protected readonly signIn = inject(SignIn);

  protected readonly isForGroup = !!EndpointConfig.school;
  protected readonly credentials = signal<Credentials>({ user_login_id: '', user_password: '' });
  protected readonly institute = signal<Partial<StoredSession>>({});

  constructor() {
    inject(SideMenus).enabled.set(undefined);
    void this.session.clearUser();
    if (this.isForGroup) void this.navigation.setRoot('LoginSecondPage');
    else void this.readInstitute();
  }

  protected readonly submit = once(() =>
    crashGuard(['error in login', 'login'], async () => {
      const device = await this.session.read('token', 'device_model');
      const reply = await this.signIn.ask(
        { ...this.credentials(), device_id: device.token, device_model: device.device_model },
        words,
      );
      if (!reply) return;
      await this.session.write({ schoollen: null });
      if (await this.signIn.keep(reply)) await this.signIn.openHome(reply.user_type);
    }),
  );

  private async readInstitute() {
    const institute = await this.session.read('domain_name', 'school_name', 'school_image');
    if (institute.domain_name) this.url.setEndpoint(apiBase(institute.domain_name));
    this.institute.set(institute);
  }
}
