import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { FormCard } from '../../../components/form-card/form-card';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { TextField } from '../../../components/text-field';
import { codeCheck } from '../../../core/code-check';
import { Notes } from '../../../core/notes';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { OnlineRegistrationProvider } from '../../../services/online-registration-provider';
import { SignupOtpProvider } from '../../../services/signup-otp-provider';
import { CodeForm } from '../code-form';

const countryCode = [
  { country: 'India', cc: '+91' },
  { country: 'Nigeria', cc: '+234' },
];

/** Numbers as people write them, with blanks or dashes. */
const digitsOf = (text: string) => text.replace(/\D/g, '');

/** A newcomer signs up with a mobile number, proved by a code that is sent to it. */
@Component({
  selector: 'app-signup',
  imports: [
    CodeForm,
    FormCard,
    IonButton,
    IonContent,
    PageHeader,
    SelectField,
    TextField,
    TextPipe,
  ],
  templateUrl: './signup.html',
  styles: `
    form {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 16px;
      margin: 20px 0 16px;
    }
  `,
})
export class SignupPage {
  private readonly notes = inject(Notes);
  private readonly otpgen = inject(SignupOtpProvider);
  private readonly registration = inject(OnlineRegistrationProvider);
  private readonly texts = inject(Texts);

  protected readonly countries = countryCode.map(({ country, cc }) => ({
    value: cc,
    label: `${country} ${cc}`,
  }));
  protected readonly country = signal('');
  protected readonly email = signal('');
  /** As it was typed. */
  protected readonly number = signal('');
  private readonly mobile = computed(() => digitsOf(this.number()));
  /** A code is on its way. */
  protected readonly isOtpVisible = signal(false);

  private readonly toasts = {
    offline: 'toast',
    failure: 'toast',
    expired: false,
  } as const;

  protected readonly enterOtp = submission({
    required: () => [this.mobile(), this.country()],
    missing: this.texts.get('mobile-no-validation.fill_required'),
    ask: () =>
      this.otpgen.otpGenearator({
        country_code: this.country(),
        mobile: Number(this.mobile()),
        email: this.email(),
      }),
    ...this.toasts,
    refused: ({ message }) => this.notes.toast(message),
    told: 'silent',
    accepted: () => this.isOtpVisible.set(true),
  });

  private readonly checked = codeCheck();
  protected readonly submitOtp = submission({
    required: (code: string) => [digitsOf(code)],
    missing: this.texts.get('mobile-no-validation.fill_otp'),
    ask: (_, code: string) =>
      this.checked(`${this.mobile()} ${code}`, () =>
        this.registration.checkCorrectOtp({
          mobile: Number(this.mobile()),
          otp: Number(digitsOf(code)),
        }),
      ),
    ...this.toasts,
    refused: ({ message, mayBeUsed }) =>
      this.notes.toast(mayBeUsed ? this.texts.get('general.code_used') : message),
    told: 'toast',
    leadsTo: 'back',
  });
}
