/*
 * Lists the registrations of the signed-in user and opens the pages that follow from them. One
 * loaded reply feeds both the list and the text of a refusal. Each way out of the page goes
 * through the server's online check, which receives the navigation as a function, so the page
 * change does not start before the check calls it.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { signedIn } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import {
  OnlineRegistrationProvider,
  type Registration,
} from '../../../services/online-registration-provider';

/** The children whom a family has registered. */
@Component({
  selector: 'app-online-registration-status',
  imports: [
    EmptyNote,
    FloatingButton,
    IonButton,
    IonContent,
    PageHeader,
    RecordCard,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './online-registration-status.html',
})
export class OnlineRegistrationStatusPage {
  private readonly navigation = inject(Navigation);
  private readonly onlineprvd = inject(OnlineRegistrationProvider);
  private readonly server = inject(Server);

  private readonly user = signedIn();
  /**
   * False as well while no user is known.
   */
  protected readonly isParent = computed(() => this.user()?.user_type === 'Parent');

  protected readonly admissionData = loaded({
    // The user's id goes in twice, as the first argument and as user_id in the request data.
    ask: ({ uniqueid, access_token }) =>
      this.onlineprvd.getParentOnlineAdmissionDetailsStatus(
        uniqueid,
        { user_id: uniqueid },
        access_token,
      ),
    onEnter: true,
    offline: 'toast',
    failure: 'toast',
    expired: false,
  });
  /** Undefined until the server has answered. */
  protected readonly registrations = computed(() => {
    // Undefined and an empty list mean different things here: the first says that no reply has
    // come, the second that the reply holds no registrations.
    const reply = this.admissionData.value();
    return reply && entriesOf(reply.admission_status);
  });
  /**
   * Read this only once a reply is there, since destructuring undefined would throw. With status
   * "200" it is false. Otherwise it is the first text that is not empty, `messsage` before
   * `message`: status "400" with only message "No data" gives "No data". If both are empty the
   * result is falsy, so a refusal without a text looks the same as none.
   */
  protected readonly refusal = computed(() => {
    const { status, messsage, message } = this.admissionData.value()!;
    return status !== '200' && (messsage || message);
  });

  /**
   * The record's applicant_id becomes the online_applicant_id that the details page requires. The
   * name goes along because that page takes it as an input and does not read it from its own
   * reply.
   */
  protected statusDetails({ applicant_id, applicant_name }: Registration) {
    return this.server.whenOnline(
      () =>
        this.navigation.push('OnlineRegistrationStatusDetailsPage', {
          online_applicant_id: applicant_id,
          applicant_name,
        }),
      'toast',
    );
  }

  protected form() {
    return this.server.whenOnline(() => this.navigation.push('RegistrationPage'));
  }

  /** The applications that begin with a mobile number. */
  protected openAdmissions() {
    return this.server.whenOnline(() => this.navigation.push('AdmissionPage'));
  }
}
