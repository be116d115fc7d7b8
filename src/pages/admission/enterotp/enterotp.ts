/*
 * Has a typed one-time code checked and, once it is accepted, carries it on to the page that takes
 * the names. The form's submit goes through send, which starts the check. The request step returns
 * the code it sent along with the reply, so the later steps use that code and not whatever the
 * field holds by then. The code is stored in the session before the page changes. Asking for
 * another code is a separate path, which reuses the registration handed to the page.
 */
import { Component, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { Alerts } from '../../../core/alerts';
import { codeCheck } from '../../../core/code-check';
import { Navigation } from '../../../core/navigation';
import { Session } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  type MobileRegistration,
  NewAdmissionProvider,
} from '../../../services/new-admission-provider';

/** Takes the one-time code that proves a mobile number. */
@Component({
  selector: 'app-enterotp',
  imports: [IonButton, IonContent, PageHeader, TextField, TextPipe],
  template: `
    <app-page-header [title]="'home.otp' | text" />
    <ion-content>
      <form class="app-card app-form" (submit)="send(); $event.preventDefault()">
        <p>
          {{ 'home.otp1' | text }} <bdi>{{ otp().mobile }}</bdi>
        </p>
        <app-text-field
          required
          type="number"
          inputmode="numeric"
          [placeholder]="'admission_details.enter_otp' | text"
          [label]="'home.otp' | text"
          [(value)]="code"
        />
        <div>
          <ion-button fill="outline" (click)="Resend()">{{ 'home.resend' | text }}</ion-button>
          <ion-button type="submit" [disabled]="!code()">{{ 'home.submit' | text }}</ion-button>
        </div>
      </form>
    </ion-content>
  `,
  styles: `
    p {
      margin: 0;
    }

    div {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: 12px;
    }
  `,
})
export class EnterotpPage {
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  private readonly otpgen = inject(NewAdmissionProvider);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** What the code was asked for with; it serves to ask again. */
  readonly otp = input.required<MobileRegistration>();

  protected readonly code = signal('');
  private readonly checked = codeCheck();
  private readonly onSubmit = submission({
    ask: async ({ access_token }) => {
      const { gid: p_id } = await this.session.read('gid');
      const otp = this.code();
      // The key joins both values with a space, so p_id 7 and code 1234 give "7 1234", and the
      // same digits under another p_id make another key. The request is passed as a function, so
      // it does not start before `checked` calls it.
      const reply = await this.checked(`${p_id} ${otp}`, () =>
        this.otpgen.checkCorrectOtp({ p_id, otp }, access_token),
      );
      // p_id and otp stand after the spread, so they win over fields of the same name in the
      // reply.
      return { ...reply, p_id, otp };
    },
    offline: () => this.alerts.show(this.texts.get('network.title'), ''),
    told: 'silent',
    refused: ({ mayBeUsed }) =>
      this.alerts.show(
        this.texts.get('admission_details.unsuccessful'),
        this.texts.get(mayBeUsed ? 'general.code_used' : 'admission_details.wrong_otp'),
        this.texts.get('alerterror.ok'),
      ),
    // The default keeps application_id, which NewadmissionPage requires, from being undefined when
    // the reply has no such field.
    leadsTo: async ({ online_applicant_id = '', p_id, otp }) => {
      // The admission form finds its application by `user_otp`, so the write is awaited before any
      // page follows.
      await this.session.write({ user_otp: otp });
      // Whoever comes back for another child needs another code: this one is the first child's.
      this.code.set('');
      await this.navigation.push('NewadmissionPage', {
        otp,
        p_id,
        application_id: online_applicant_id,
      });
    },
  });

  protected readonly Resend = submission({
    ask: ({ uniqueid, access_token }) =>
      this.otpgen.onlineregistration(this.otp(), uniqueid, access_token),
    offline: 'short alert',
    refused: () =>
      this.alerts.show(
        this.texts.get('admission_details.unsuccessful'),
        this.texts.get('alerterror.retry'),
        this.texts.get('alerterror.ok'),
      ),
    told: () =>
      this.alerts.show(
        this.texts.get('admission_details.success'),
        this.texts.get('admission_details.otp_sent'),
        this.texts.get('alerterror.ok'),
      ),
  });

  /**
   * An empty field sends nothing, even if the form is submitted without its disabled button. The
   * test is on text, so "0" counts as entered.
   */
  protected send() {
    return this.code() ? this.onSubmit() : undefined;
  }
}
