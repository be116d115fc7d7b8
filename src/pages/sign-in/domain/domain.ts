import { Component, inject, signal } from '@angular/core';
import { FormField, FormRoot, form } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { Door } from '../../../components/door/door';
import { Alerts } from '../../../core/alerts';
import { EndpointConfig } from '../../../core/endpoint-config';
import { Events } from '../../../core/events';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { UserAuthProvider } from '../../../services/user-auth-provider';

/** The app's door: a newcomer names the institute. */
@Component({
  selector: 'app-domain',
  imports: [Door, FormField, FormRoot, IonButton, IonIcon, IonInput, TextPipe],
  templateUrl: './domain.html',
  styles: `
    p {
      margin: 8px 4px 20px;
      color: var(--velo-ink-soft);
      font-size: 0.875rem;
    }
  `,
})
export class DomainPage {
  private readonly alerts = inject(Alerts);
  private readonly events = inject(Events);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly userauth = inject(UserAuthProvider);

  protected readonly isForGroup = !!EndpointConfig.school;
  private readonly domainData = signal({ domain: '' });
  protected readonly form = form(this.domainData);

  constructor() {
    if (this.isForGroup) void this.navigation.setRoot('LoginSecondPage');
  }

  protected readonly continue = once(async () => {
    const request = this.domainData();
    const reply = await this.server.call(() => this.userauth.domainRegistration(request), {
      expired: false,
    });
    if (reply?.status === '400') await this.alerts.show('Status', reply.message);
    if (reply?.status !== '200' || !reply.data) return;

    const { school_name, file_logo_link, file_image_link } = reply.data;
    await this.session.write({
      school_name,
      school_image: file_logo_link,
      header_image: file_image_link,
      domain_name: request.domain,
    });
    this.events.publish('logo:image', file_image_link);
    await this.navigation.setRoot('LoginPage');
  });
}
