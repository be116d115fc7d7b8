import { Component, inject, signal } from '@angular/core';
import { FormField, FormRoot, form } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { CodeForm } from '../../../components/code-form/code-form';
import { FormCard } from '../../../components/form-card/form-card';
import { PageHeader } from '../../../components/page-header';
import { Alerts } from '../../../core/alerts';
import { Navigation } from '../../../core/navigation';
import { Notes } from '../../../core/notes';
import { once } from '../../../core/once';
import type { ApiResponse } from '../../../core/requests';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { UserAuthProvider } from '../../../services/user-auth-provider';

/** Who forgot the password gets a code, and may choose a new one for it. */
@Component({
  selector: 'app-forget-password',
  imports: [
    CodeForm,
    FormCard,
    FormField,
    FormRoot,
    IonButton,
    IonContent,
    IonIcon,
    IonInput,
    PageHeader,
    TextPipe,
  ],
  templateUrl: './forget-password.html',
  styles: `
    form {
      display: grid;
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
  private readonly server = inject(Server);
  private readonly userauth = inject(UserAuthProvider);

  private readonly passwordData = signal({ user_name: '' });
  protected readonly form = form(this.passwordData);
  /** The server knows the user and has sent a code. */
  protected readonly enableOTP = signal(false);

  protected readonly forgetPasswordSubmit = once(async () => {
    const { user_name } = this.passwordData();
    if (!user_name) return this.alerts.show('Hi User! ', 'Enter the username ', 'ok');
    const reply = await this.ask(() => this.userauth.forget({ user_name }));
    if (reply?.status === '200') this.enableOTP.set(true);
    else if (reply) await this.tell(reply);
  });

  protected readonly otpSubmit = once(async (otp: string) => {
    const { user_name } = this.passwordData();
    if (!otp) return this.notes.toast('Please Enter Correct OTP');
    const reply = await this.ask(() => this.userauth.otp({ user_name, otp }));
    if (reply?.status === '200') {
      await this.navigation.push('ForgotPopoverPage', { uname: user_name });
    } else if (reply) {
      this.notes.toast(reply.message);
      await this.alerts.show(reply.message, 'Enter correct OTP', 'OK');
    }
  });

  private ask(request: () => Promise<ApiResponse>) {
    return this.server.call(request, {
      offline: 'ask',
      failure: (failure) => this.tell(failure),
      expired: false,
    });
  }

  private tell({ message }: { message: string }) {
    return this.alerts.show('ForgetPassword', message, 'OK');
  }
}
