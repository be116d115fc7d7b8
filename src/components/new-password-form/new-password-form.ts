import {
  Component,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { FormField, FormRoot, form } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonInputPasswordToggle } from '@ionic/angular/ion-input-password-toggle';
import { Alerts } from '../../core/alerts';
import { Navigation } from '../../core/navigation';
import { NetworkCheckProvider } from '../../core/network-check-provider';
import { once } from '../../core/once';
import type { ApiResponse } from '../../core/requests';
import { Server } from '../../core/server';
import { Texts } from '../../core/texts';

export interface NewPassword {
  current: string;
  next: string;
  repeated: string;
}

export interface NewPasswordTexts {
  /** The fields. Without the first one the user need not prove the current password. */
  current?: string;
  next: string;
  repeated: string;
  save: string;
  /** What may be wrong. */
  offline: string;
  blank: string;
  short: string;
  different: string;
  /** Title of the server's message once the password is changed. */
  done: string;
  ok: string;
  /** Button below the message of a failing server; without it nothing is said. */
  serverFault?: string;
}

/** Asks for a new password twice and sends it. The screen closes once the server has refused it. */
@Component({
  selector: 'app-new-password-form',
  imports: [FormField, FormRoot, IonButton, IonIcon, IonInput, IonInputPasswordToggle],
  templateUrl: './new-password-form.html',
  styles: `
    form {
      display: grid;
      gap: 12px;
      margin-top: 20px;
    }
  `,
})
export class NewPasswordForm {
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  private readonly server = inject(Server);
  private readonly general = inject(Texts);

  readonly texts = input.required<NewPasswordTexts>();
  readonly send = input.required<(passwords: NewPassword) => Promise<ApiResponse>>();
  /** The texts of the fields stand above them, marked as required, instead of in them. */
  readonly labelled = input(false, { transform: booleanAttribute });
  readonly saved = output();

  private readonly screen = this.navigation.stack().at(-1);
  private readonly passwords = signal<NewPassword>({ current: '', next: '', repeated: '' });
  protected readonly form = form(this.passwords);
  protected readonly names = computed(() =>
    (['current', 'next', 'repeated'] as const).filter((name) => this.texts()[name]),
  );

  protected readonly save = once(async () => {
    const texts = this.texts();
    if (!this.network.online()) {
      await this.alerts.show(this.general.get('network.title'), texts.offline, texts.ok);
      return this.navigation.leave(this.screen);
    }
    const passwords = this.passwords();
    const fault = this.faultOf(passwords);
    if (fault) return this.alerts.show(' Error !', fault, texts.ok);

    const reply = await this.server.call(() => this.send()(passwords), {
      waiting: false,
      failure: 'silent',
      expired: false,
    });
    if (reply?.status === '200') {
      await this.alerts.show(texts.done, reply.message, texts.ok);
      this.saved.emit();
      return;
    }
    const button = { 400: texts.ok, 500: texts.serverFault }[reply?.status ?? ''];
    if (!reply || !button) return;
    await this.alerts.show(' Error!', reply.message, button);
    await this.navigation.leave(this.screen);
  });

  private faultOf({ current, next, repeated }: NewPassword) {
    const texts = this.texts();
    if ((texts.current && !current) || !next || !repeated) return texts.blank;
    if (next.length < 6) return texts.short;
    return next === repeated ? undefined : texts.different;
  }
}
