import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { EndpointConfig } from '../../../core/endpoint-config';
import { Events } from '../../../core/events';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { UserAuthProvider } from '../../../services/user-auth-provider';
import { Door } from '../door';

/** The app's door: a newcomer names the institute. */
@Component({
  selector: 'app-domain',
  imports: [Door, IonButton, IonIcon, IonInput, TextPipe],
  templateUrl: './domain.html',
  styles: `
    p {
      margin: 8px 4px 20px;
      color: var(--velo-ink-soft);
      font-size: var(--velo-text-detail);
    }
  `,
})
export class DomainPage {
  private readonly events = inject(Events);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly userauth = inject(UserAuthProvider);

  protected readonly isForGroup = !!EndpointConfig.school;
  protected readonly domain = signal('');

  constructor() {
    if (this.isForGroup) void this.navigation.setRoot('LoginSecondPage');
  }

  protected readonly continue = submission({
    ask: () => this.userauth.domainRegistration({ domain: this.domain() }),
    // It only asks: there is nothing that may have arrived.
    sends: false,
    expired: false,
    told: 'silent',
    leadsTo: async ({ data }) => {
      if (!data) return this.server.showFailure();
      await this.session.write({
        school_name: data.school_name,
        school_image: data.file_logo_link,
        header_image: data.file_image_link,
        domain_name: this.domain(),
      });
      this.events.publish('logo:image', data.file_image_link);
      await this.navigation.setRoot('LoginPage');
    },
  });
}
