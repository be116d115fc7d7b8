import { Component, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TextField } from '../../components/text-field';

/** Takes the one-time code that the user was sent, as typed; it may be "". */
@Component({
  selector: 'app-code-form',
  imports: [IonButton, TextField],
  templateUrl: './code-form.html',
  styleUrl: './code-form.css',
})
export class CodeForm {
  readonly label = input.required<string>();
  readonly placeholder = input.required<string>();
  readonly submitText = input.required<string>();
  /** Offers to send another code. */
  readonly resendText = input<string>();
  readonly submitted = output<string>();
  readonly resend = output();

  protected readonly code = signal('');
}
