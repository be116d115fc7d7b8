import {
  Component,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonInputPasswordToggle } from '@ionic/angular/ion-input-password-toggle';
import { Alerts } from '../../core/alerts';
import { codeCheck } from '../../core/code-check';
import { askBeforeLosing } from '../../core/entered';
import { showMissingFields } from '../../core/missing-fields';
import { Navigation } from '../../core/navigation';
import type { ApiResponse } from '../../core/requests';
import { submission } from '../../core/submission';
import { Texts } from '../../core/texts';
import { renewRemembered } from './remember-me';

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
  /** Button below the message of a failing server, if it is another. */
  serverFault?: string;
}

const none: NewPassword = { current: '', next: '', repeated: '' };

/** Asks for a new password twice and sends it. */
@Component({
  selector: 'app-new-password-form',
  imports: [IonButton, IonIcon, IonInput, IonInputPasswordToggle],
  templateUrl: './new-password-form.html',
  styles: `
    form {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 12px;
      margin-top: 20px;
    }

    /* Beside what is typed: large labels need the room above. */
    .low {
      translate: 0 0.5rem;
    }
  `,
})
export class NewPasswordForm {
  private readonly alerts = inject(Alerts);
  private readonly general = inject(Texts);
  private readonly navigation = inject(Navigation);

  readonly texts = input.required<NewPasswordTexts>();
  readonly send = input.required<(passwords: NewPassword) => Promise<ApiResponse>>();
  /** The texts of the fields stand above them, marked as required, instead of in them. */
  readonly labelled = input(false, { transform: booleanAttribute });
  /** Whose password it is, if nobody is signed in. */
  readonly userName = input<string>();
  readonly saved = output();

  protected readonly passwords = signal(none);
  protected readonly names = computed(() =>
    (['current', 'next', 'repeated'] as const).filter((name) => this.texts()[name]),
  );

  private readonly screen = this.navigation.here();

  constructor() {
    askBeforeLosing(() => Object.values(this.passwords()).some(Boolean));
  }

  protected save() {
    const fault = this.faultOf(this.passwords());
    if (!fault) return this.change();
    showMissingFields(this.navigation.elementOf(this.screen));
    return this.tell(this.general.get('popover_changed_password.wrong'), fault);
  }

  /**
   * Once the password has changed, neither the old one nor the code before proves who asks: the same
   * change, sent again after a lost answer, is refused.
   */
  private readonly checked = codeCheck();
  private readonly renew = renewRemembered();
  private readonly change = submission({
    ask: () => this.checked(this.passwords().next, () => this.send()(this.passwords())),
    offline: () => this.tell(this.general.get('network.title'), this.texts().offline),
    expired: false,
    refused: ({ status, message, mayBeUsed }) => {
      const { ok, serverFault = ok } = this.texts();
      return this.tell(
        this.general.get('alerterror.refused'),
        mayBeUsed ? this.general.get('popover_changed_password.maybe_changed') : message,
        status === '500' ? serverFault : ok,
      );
    },
    accepted: () => {
      void this.renew(this.passwords().next, this.userName());
      // Whoever closes the page once the message was read loses nothing.
      this.passwords.set(none);
    },
    told: ({ message }) => this.tell(this.texts().done, message),
    leadsTo: () => this.saved.emit(),
  });

  protected enter(name: keyof NewPassword, password: string) {
    this.passwords.update((passwords) => ({ ...passwords, [name]: password }));
  }

  private tell(title: string, message: string, button = this.texts().ok) {
    return this.alerts.show(title, message, button);
  }

  private faultOf({ current, next, repeated }: NewPassword) {
    const texts = this.texts();
    if ((texts.current && !current) || !next || !repeated) return texts.blank;
    if (next.length < 6) return texts.short;
    return next === repeated ? undefined : texts.different;
  }
}
