import { Component, input, output, signal } from '@angular/core';
import { FormField, FormRoot, form } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';

/** Takes the one-time code that the user was sent, as typed; it may be "". */
@Component({
  selector: 'app-code-form',
  imports: [FormField, FormRoot, IonButton, IonInput],
  templateUrl: './code-form.html',
  styleUrl: './code-form.css',
})
export class CodeForm {
  readonly label = input<string>();
  readonly placeholder = input.required<string>();
  readonly submitText = input.required<string>();
  /** Offers to send another code. */
  readonly resendText = input<string>();
  readonly submitted = output<string>();
  readonly resend = output();

  protected readonly data = signal({ code: '' });
  protected readonly form = form(this.data);
}
