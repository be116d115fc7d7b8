/*
 * Asks for a one-time code to be sent to a mobile number and opens the page where that code is
 * typed. The country list comes from the server, and both country and number must be there before
 * send starts the request. The registration is built once for each request and travels with the
 * reply, so the next page receives exactly what the server was given and can repeat the request
 * with it.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { Alerts } from '../../../core/alerts';
import { Navigation } from '../../../core/navigation';
import { Session } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { NewAdmissionProvider } from '../../../services/new-admission-provider';

/** Begins an application: a one-time code goes to the guardian's mobile number. */
@Component({
  selector: 'app-newregistration',
  imports: [ChoiceField, IonButton, IonContent, PageHeader, TextField, TextPipe],
  template: `
    <app-page-header [title]="'admission_details.new_reg' | text" />
    <ion-content>
      <form class="app-card app-form" (submit)="send(); $event.preventDefault()">
        <app-choice-field
          required
          [label]="'admission_details.country' | text"
          [placeholder]="'admission_details.select_country' | text"
          [choice]="country"
        />
        <app-text-field
          required
          type="tel"
          [placeholder]="'admission_details.enter_mobile' | text"
          [label]="'admission_details.phone' | text"
          [(value)]="mobile"
        />
        <ion-button type="submit" expand="block" [disabled]="!isComplete()">
          {{ 'admission_details.generate' | text }}
        </ion-button>
      </form>
    </ion-content>
  `,
})
export class NewregistrationPage {
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  private readonly otpgen = inject(NewAdmissionProvider);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  protected readonly country = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) => this.otpgen.getCountryCode1(uniqueid, access_token),
      crash: ['error in newregistration', 'getcountrycode'],
    }),
    list: ({ data }) => data,
    // The country code is what gets sent, and the name is what the user reads.
    option: ({ country_code, country_name }) => ({ value: country_code, label: country_name }),
  });
  protected readonly mobile = signal('');
  /**
   * This asks only that both values are there. The form of the number is not checked here, so a
   * wrong one shows up as a refusal by the server.
   */
  protected readonly isComplete = computed(() => !!this.mobile() && !!this.country.id());

  private readonly onSubmit = submission({
    ask: async ({ uniqueid, access_token }) => {
      const registration = await this.registration();
      const reply = await this.otpgen.onlineregistration(registration, uniqueid, access_token);
      // The registration goes back with the reply because the fields can change while the request
      // runs. Reading them again in leadsTo could hand on a number that no code was asked for.
      return { ...reply, registration };
    },
    offline: 'short alert',
    told: 'silent',
    refused: () =>
      this.alerts.show(
        this.texts.get('admission_details.unsuccessful'),
        this.texts.get('admission_details.check_mobile'),
        this.texts.get('alerterror.ok'),
      ),
    // `otp` here is the whole registration, not a code: EnterotpPage shows its mobile and sends it
    // again when another code is wanted.
    leadsTo: ({ registration }) => this.navigation.push('EnterotpPage', { otp: registration }),
  });

  /** The button is disabled until then, but not the keyboard's. */
  protected send() {
    return this.isComplete() ? this.onSubmit() : undefined;
  }

  /**
   * The fields are read after the session has answered, so the values are those of that moment.
   * Call it once for each request and pass the result on.
   */
  private async registration() {
    const { gid } = await this.session.read('gid');
    return { p_id: gid, email: '', mobile: this.mobile(), country_code: this.country.id() };
  }
}
