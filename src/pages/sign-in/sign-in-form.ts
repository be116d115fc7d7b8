import { Component, input, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonInputPasswordToggle } from '@ionic/angular/ion-input-password-toggle';
import { TextPipe } from '../../core/texts';

export interface Credentials {
  user_login_id: string;
  user_password: string;
}

/** Name and password, and the ways out for who has none. What is placed inside stands above the button. */
@Component({
  selector: 'app-sign-in-form',
  imports: [IonButton, IonIcon, IonInput, IonInputPasswordToggle, TextPipe],
  templateUrl: './sign-in-form.html',
  styleUrl: './sign-in-form.css',
})
export class SignInForm {
  readonly credentials = model<Credentials>({ user_login_id: '', user_password: '' });
  readonly userName = input.required<string>();
  readonly password = input.required<string>();
  /** The password comes from the device: it can't be shown until the field was emptied. */
  readonly isRemembered = model(false);
  readonly submitted = output();
  readonly recover = output();
  readonly signUp = output();

  protected enter(entered: Partial<Credentials>) {
    this.credentials.update((credentials) => ({ ...credentials, ...entered }));
  }

  protected enterPassword(user_password: string) {
    this.enter({ user_password });
    if (!user_password) this.isRemembered.set(false);
  }

  /** Undone, a deletion would bring back a remembered password, which could then be shown. */
  protected keepDeleted(change: InputEvent) {
    if (change.inputType === 'historyUndo') change.preventDefault();
  }
}
