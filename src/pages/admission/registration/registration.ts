/*
 * Sends a registration screen by screen and ends on the page with its status. Each accepted screen
 * returns an id, which is stored and sent with the next one, so the server can tie the screens
 * together. The counter moves on only after a screen has been accepted, and it also decides
 * whether leaving the page needs a question first.
 */
import { Component, inject, input, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DescribedForm, type SentScreen } from '../../../components/described-form/described-form';
import { registration } from '../../../components/described-form/rules';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { askBeforeLosing } from '../../../core/entered';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Notes } from '../../../core/notes';
import { formOf } from '../../../core/requests';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { OnlineRegistrationProvider } from '../../../services/online-registration-provider';

/** A parent or an applicant registers a child for admission, one screen after the other. */
@Component({
  selector: 'app-registration',
  imports: [DescribedForm, IonContent, PageHeader, TextPipe, TryAgain],
  templateUrl: './registration.html',
})
export class RegistrationPage {
  private readonly basicInfoPrvd = inject(OnlineRegistrationProvider);
  private readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly server = inject(Server);

  /** The side menu hands it over; a registration is always a new one. */
  readonly isEdit = input<string>();

  private readonly content = viewChild.required(IonContent);
  protected readonly rules = registration;
  protected readonly screenCnt = signal(0);
  /** The server names the registration when it takes the first screen. */
  private readonly applicant_id = signal<string | number>('');

  protected readonly dynamicformfields = loaded({
    ask: ({ uniqueid, access_token }) => this.basicInfoPrvd.getRegBasicInfo(uniqueid, access_token),
    offline: 'toast',
    failure: 'toast',
    expired: false,
  });

  protected readonly onSubmit = submission({
    ask: ({ uniqueid, access_token }, { isLast, parts }: SentScreen) => {
      // The first screen goes out with an empty id, later ones with the id from the reply before.
      // The parts come last, so a part named is_apply or online_applicant_id would replace the
      // value set here.
      const form = formOf({
        is_apply: isLast ? '3' : '0',
        online_applicant_id: this.applicant_id(),
        ...parts,
      });
      return this.basicInfoPrvd.submitBasicInfoRequest(uniqueid, form, access_token);
    },
    isStep: ({ isLast }) => !isLast,
    offline: 'toast',
    failure: 'toast',
    // Whoever has to sign in again would lose all input.
    expired: false,
    told: 'silent',
    // A refusal without a message falls back to the general failure notice, so the user is told
    // something either way.
    refused: ({ message }) => (message ? this.notes.toast(message) : this.server.showFailure()),
    // Earlier screens are accepted without a notice; moving on is the sign there.
    accepted: ({ message }, { isLast }) => isLast && this.notes.toast(message),
    leadsTo: async ({ online_applicant_id = '' }, { isLast }) => {
      // The id must be set before the next screen can be sent. It is replaced by each reply, so
      // one without an id resets it to empty text.
      this.applicant_id.set(online_applicant_id);
      // With three screens the counter goes from 0 to 1 to 2. The last one leaves it at 2 and
      // changes the page instead. Scrolling up matters because the same content element stays in
      // use, and the next screen would otherwise start where the last one was left.
      if (!isLast) {
        this.screenCnt.update((count) => count + 1);
        return this.content().scrollToTop();
      }
      await this.navigation.replace('OnlineRegistrationStatusDetailsPage', {
        isPageNewRegistration: 'true',
        online_applicant_id,
      });
    },
  });

  /**
   * While the counter is 0 no screen has been accepted yet, and the condition is false.
   */
  constructor() {
    // What was sent before counts only with the last screen.
    askBeforeLosing(() => this.screenCnt() > 0);
  }
}
