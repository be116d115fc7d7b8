import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { firstValueFrom } from 'rxjs';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { Alerts } from '../../../core/alerts';
import { Links } from '../../../core/links';
import { Navigation } from '../../../core/navigation';
import { type OpenOtp, Session } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { UrlProvider } from '../../../core/url-provider';
import { NewAdmissionProvider } from '../../../services/new-admission-provider';
import { openOtps } from '../open-otps';

/** Names guardian, child and class, and has the fee paid on the institute's web page. */
@Component({
  selector: 'app-newadmission',
  imports: [ChoiceField, IonButton, IonContent, PageHeader, TextField, TextPipe],
  template: `
    <app-page-header [title]="'admission_details.reg' | text" />
    <ion-content>
      <form class="app-card app-form" (submit)="send(); $event.preventDefault()">
        <app-text-field
          required
          [placeholder]="'admission_details.parents_name' | text"
          [label]="'admission_details.parname' | text"
          [(value)]="guardian_name"
        />
        <app-text-field
          required
          [placeholder]="'admission_details.student_name' | text"
          [label]="'admission_details.stuname' | text"
          [(value)]="applicant_name"
        />
        <app-choice-field
          required
          [placeholder]="'general.select_class' | text"
          [label]="'general.class' | text"
          [choice]="course"
        />
        <ion-button type="submit" expand="block" [disabled]="!isComplete()">
          {{ (mayBePaid() ? 'admission_details.sub' : 'admission_details.to_payment') | text }}
        </ion-button>
      </form>
    </ion-content>
  `,
})
export class NewadmissionPage implements OnInit {
  private readonly alerts = inject(Alerts);
  private readonly links = inject(Links);
  private readonly navigation = inject(Navigation);
  private readonly otpgen = inject(NewAdmissionProvider);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly urlCheck = inject(UrlProvider);

  private readonly screen = this.navigation.here();

  /** The code that was accepted. */
  readonly otp = input.required<string>();
  readonly p_id = input<string | null>();
  readonly application_id = input.required<string | number>();

  protected readonly guardian_name = signal('');
  protected readonly applicant_name = signal('');
  protected readonly course = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) => this.otpgen.getStudentClassName(uniqueid, access_token),
      offline: 'silent',
    }),
    list: (reply) => reply.class,
    option: ({ id, name }) => ({ value: id, label: name }),
  });
  private readonly entered = computed(() => ({
    guardian_name: this.guardian_name(),
    applicant_name: this.applicant_name(),
    class: this.course.id(),
  }));
  protected readonly isComplete = computed(() => Object.values(this.entered()).every(Boolean));

  /** What the server has taken, by its values. */
  private readonly registered = signal('');
  /** The fee page is or was open, and nobody has said that the fee is due: it must not be paid twice. */
  protected readonly mayBePaid = signal(false);
  private isFeeOpen = false;

  private readonly onSubmit = submission({
    ask: async ({ access_token }, entered: ReturnType<typeof this.entered>) => {
      const { gid } = await this.session.read('gid');
      const request = { p_id: gid, otp: this.otp(), ...entered };
      const reply = await this.otpgen.getRegistrationSubmitData(request, access_token);
      if (reply.status === '200') await this.keep(request);
      return reply;
    },
    offline: 'short alert',
    told: 'silent',
    accepted: (_, entered) => this.registered.set(JSON.stringify(entered)),
    refused: ({ message }, entered) => {
      // It is registered already, and its fee is still due.
      if (this.isRegistered(entered) && this.screen && this.navigation.isOpen(this.screen)) {
        return void this.openWithSystemBrowser();
      }
      return this.alerts.show(this.texts.get('attendence.Status'), message);
    },
    leadsTo: () => {
      // The form can be used while the page is open.
      if (!this.mayBePaid()) return void this.openWithSystemBrowser();
      return this.checkPayment();
    },
  });

  private readonly checkPayment = submission({
    ask: async ({ uniqueid, access_token }) => {
      const { isFeeOpen } = this;
      const status = this.otpgen.getOnlineAdmissionPaymentStatus(
        uniqueid,
        this.otp(),
        access_token,
      );
      return { ...(await firstValueFrom(status)), isFeeOpen };
    },
    offline: 'ask',
    // It only asks.
    sends: false,
    told: 'silent',
    refused: async ({ message, isFeeOpen }) => {
      // What was due then may have been paid since, on the open page.
      this.mayBePaid.set(isFeeOpen);
      await this.alerts.show(
        message,
        this.texts.get('admission_details.pay_first'),
        this.texts.get('alerterror.ok'),
      );
    },
    leadsTo: async () => {
      // Another application may have been opened since.
      await this.session.write({ user_otp: this.otp() });
      await this.navigation.push('OnlineAdmissionFormPage');
    },
  });

  async ngOnInit() {
    const open = (await openOtps(this.session)).find(({ otp }) => otp === this.otp());
    // This code is for the child that it names, whose fee may be paid.
    if (open && !this.applicant_name()) this.applicant_name.set(open.applicant_name);
  }

  protected send() {
    if (!this.isComplete()) return undefined;
    const entered = this.entered();
    return this.mayBePaid() && this.isRegistered(entered)
      ? this.checkPayment()
      : this.onSubmit(entered);
  }

  private isRegistered(entered: object) {
    return JSON.stringify(entered) === this.registered();
  }

  /** The app may end while the fee page is open. */
  private async keep({ otp, applicant_name }: OpenOtp) {
    const others = (await openOtps(this.session)).filter((open) => open.otp !== otp);
    // Those that were given up need not be asked about for good.
    await this.session.write({ open_otps: [{ otp, applicant_name }, ...others].slice(0, 20) });
  }

  private async openWithSystemBrowser() {
    const address = this.urlCheck.getPayOnlineFeeUrl(String(this.application_id()));
    this.mayBePaid.set(true);
    this.isFeeOpen = true;
    const wasOpen = await this.links.visitPage(address);
    this.isFeeOpen = false;
    if (!wasOpen) this.mayBePaid.set(false);
    // In a browser the user may have gone on while the page was open, or have corrected the form.
    else if (this.navigation.here() === this.screen) await this.send();
  }
}
