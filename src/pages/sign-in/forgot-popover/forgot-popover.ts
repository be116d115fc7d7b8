import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { FormCard } from '../../../components/form-card/form-card';
import { PageHeader } from '../../../components/page-header';
import { Navigation } from '../../../core/navigation';
import { TextPipe, Texts } from '../../../core/texts';
import { UserAuthProvider } from '../../../services/user-auth-provider';
import { type NewPassword, NewPasswordForm, type NewPasswordTexts } from '../new-password-form';

/** The new password of a user who proved with a code who they are. */
@Component({
  selector: 'app-forgot-popover',
  imports: [FormCard, IonContent, NewPasswordForm, PageHeader, TextPipe],
  templateUrl: './forgot-popover.html',
})
export class ForgotPopoverPage {
  protected readonly navigation = inject(Navigation);
  private readonly translation = inject(Texts);
  private readonly userauth = inject(UserAuthProvider);

  /** The user name. */
  readonly uname = input.required<string>();

  protected readonly texts = computed<NewPasswordTexts>(() => ({
    next: this.translation.get('forgot_popover.new'),
    repeated: this.translation.get('forgot_popover.confirm'),
    save: this.translation.get('forgot_popover.OK'),
    offline: this.translation.get('network.short'),
    blank: this.translation.get('forgot_popover.blank'),
    short: this.translation.get('forgot_popover.short'),
    different: this.translation.get('forgot_popover.different'),
    done: this.translation.get('forgot_popover.done'),
    ok: this.translation.get('alerterror.ok'),
  }));

  protected readonly forgotPassword = ({ next, repeated }: NewPassword) =>
    this.userauth.forgetPassword({
      user_name: this.uname(),
      new_password: next,
      confirm_password: repeated,
    });
}
