import { Component, inject, signal } from '@angular/core';
import { FormField, FormRoot, form } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { CodeForm } from '../../../components/code-form/code-form';
import { FormCard } from '../../../components/form-card/form-card';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { Navigation } from '../../../core/navigation';
import { Notes } from '../../../core/notes';
import { once } from '../../../core/once';
import { type CallOptions, Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { OnlineRegistrationProvider } from '../../../services/online-registration-provider';
import { SignupOtpProvider } from '../../../services/signup-otp-provider';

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
    FormField,
    FormRoot,
    IonButton,
    IonContent,
    IonInput,
    PageHeader,
    SelectField,
    TextPipe,
  ],
  templateUrl: './signup.html',
  styles: `
    form {
      display: grid;
      gap: 16px;
      margin: 20px 0 16px;
    }
  `,
})
export class SignupPage {
  private readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly otpgen = inject(SignupOtpProvider);
  private readonly registration = inject(OnlineRegistrationProvider);
  private readonly server = inject(Server);

  private readonly screen = this.navigation.stack().at(-1);
  protected readonly countries = countryCode.map(({ country, cc }) => ({
    value: cc,
    label: `${country} ${cc}`,
  }));
  protected readonly country = signal('');
  private readonly contact = signal({ email: '', mobile: '' });
  protected readonly form = form(this.contact);
  /** A code is on its way. */
  protected readonly isOtpVisible = signal(false);

  private readonly toasts: CallOptions = {
    offline: 'toast',
    failure: 'toast',
    expired: false,
  };

  protected readonly enterOtp = once(async () => {
    const { email } = this.contact();
    const mobile = digitsOf(this.contact().mobile);
    const country_code = this.country();
    if (!mobile || !country_code) return this.notes.toast('Please Fill Required Fields!');
    const reply = await this.server.call(
      () => this.otpgen.otpGenearator({ country_code, mobile: Number(mobile), email }),
      { ...this.toasts, waiting: false },
    );
    if (reply?.status === '200') this.isOtpVisible.set(true);
    if (reply?.status === '400') this.notes.toast(reply.message);
  });

  protected readonly submitOtp = once(async (code: string) => {
    const otp = digitsOf(code);
    if (!otp) return this.notes.toast('Please Enter OTP!');
    const mobile = Number(digitsOf(this.contact().mobile));
    const reply = await this.server.call(
      () => this.registration.checkCorrectOtp({ mobile, otp: Number(otp) }),
      this.toasts,
    );
    if (reply?.status !== '200' && reply?.status !== '400') return;
    this.notes.toast(reply.message);
    if (reply.status === '200') await this.navigation.leave(this.screen);
  });
}
