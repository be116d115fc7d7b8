import { Component, computed, inject, resource } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { FormCard } from '../../../components/form-card/form-card';
import { PageHeader } from '../../../components/page-header';
import { Navigation } from '../../../core/navigation';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { ChangePasswordProvider } from '../../../services/change-password-provider';
import { type NewPassword, NewPasswordForm, type NewPasswordTexts } from '../new-password-form';

/** A signed-in user gives the current password and gets a new one. */
@Component({
  selector: 'app-popover-change-password',
  imports: [FormCard, IonContent, NewPasswordForm, PageHeader, TextPipe],
  templateUrl: './popover-change-password.html',
})
export class PopoverChangePasswordPage {
  private readonly changepPwd = inject(ChangePasswordProvider);
  protected readonly navigation = inject(Navigation);
  private readonly session = inject(Session);
  private readonly translation = inject(Texts);

  protected readonly screen = this.navigation.stack().at(-1);
  /** Name of a parent: the profile card that leads here is a child's. */
  protected readonly parent = resource({
    loader: async () => {
      const { user_type, pname } = await this.session.read('user_type', 'pname');
      return (user_type === 'Parent' && pname) || undefined;
    },
  });
  protected readonly texts = computed<NewPasswordTexts>(() => {
    const { translation } = this;
    return {
      current: translation.get('popover_changed_password.old_pwd'),
      next: translation.get('popover_changed_password.new_pwd'),
      repeated: translation.get('popover_changed_password.Confirm_pwd'),
      save: translation.get('popover_changed_password.OK'),
      offline: translation.get('network.//subTitle'),
      blank: translation.get('popover_changed_password.//subTitle'),
      short: translation.get('popover_changed_password.password'),
      different: translation.get('popover_changed_password.//subTitle1'),
      done: translation.get('emp_document.alert'),
      ok: translation.get('app.ok'),
      serverFault: translation.get('alerterror.//subTitle'),
    };
  });

  protected readonly changePassword = ({ current, next }: NewPassword) =>
    this.changepPwd.changePassword({ user_password: current, new_pass: next });
}
