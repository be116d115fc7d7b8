import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { FormCard } from '../../../components/form-card/form-card';
import { PageHeader } from '../../../components/page-header';
import { Alerts } from '../../../core/alerts';
import { codeCheck } from '../../../core/code-check';
import { askBeforeLosing } from '../../../core/entered';
import { Navigation } from '../../../core/navigation';
import { Notes } from '../../../core/notes';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { UserAuthProvider } from '../../../services/user-auth-provider';
import { CodeForm } from '../code-form';

/** Who forgot the password gets a code, and may choose a new one for it. */
@Component({
  selector: 'app-forget-password',
  imports: [CodeForm, FormCard, IonButton, IonContent, IonIcon, IonInput, PageHeader, TextPipe],
  templateUrl: './forget-password.html',
  styles: `
    form {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 12px;
      margin-top: 20px;
    }

    app-code-form {
      display: block;
      margin-top: 20px;
    }
  `,
})
export class ForgetPasswordPage {
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly texts = inject(Texts);
  private readonly userauth = inject(UserAuthProvider);

  protected readonly userName = signal('');
  /** The server knows the user and has sent a code. */
  protected readonly enableOTP = signal(false);
  /** What the server says of the code: it may tell where it went. */
  protected readonly sent = signal('');

  constructor() {
    askBeforeLosing(() => !this.enableOTP() && !!this.userName());
  }

  protected readonly forgetPasswordSubmit = submission({
    required: () => [this.userName()],
    missing: [
      this.texts.get('forgot_popover.hi_user'),
      this.texts.get('forgot_popover.enter_user'),
      this.texts.get('alerterror.ok'),
    ],
    ask: () => this.userauth.forget({ user_name: this.userName() }),
    expired: false,
    title: this.texts.get('forgot_popover.header'),
    told: 'silent',
    accepted: ({ message }) => {
      this.sent.set(message);
      this.enableOTP.set(true);
    },
  });

  private readonly checked = codeCheck();
  protected readonly otpSubmit = submission({
    required: (otp: string) => [otp],
    missing: this.texts.get('forgot_popover.fill_otp'),
    ask: (_, otp: string) =>
      this.checked(`${this.userName()} ${otp}`, () =>
        this.userauth.otp({ user_name: this.userName(), otp }),
      ),
    expired: false,
    told: 'silent',
    refused: async ({ message, mayBeUsed }) => {
      if (mayBeUsed) {
        await this.alerts.show(this.texts.get('general.code_used'));
        // Back at the user name, they ask for another one.
        return this.enableOTP.set(false);
      }
      this.notes.toast(message);
      return this.alerts.show(message, this.texts.get('forgot_popover.wrong_otp'));
    },
    leadsTo: () => this.navigation.push('ForgotPopoverPage', { uname: this.userName() }),
  });
}
