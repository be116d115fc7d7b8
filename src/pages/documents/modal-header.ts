/*
 * Draws the toolbar at the top of a modal: a button at the start, and the title that the host
 * passes in. It closes nothing itself. A tap emits `dismissed`, and the component that hosts the
 * header decides how to leave its own screen. On iOS the button shows a word, elsewhere a cross.
 */
import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TextPipe } from '../../core/texts';
import { phone } from '../../device/phone';

/** Title of a modal, with the way out in the phone's own manner. */
@Component({
  selector: 'app-modal-header',
  imports: [IonButton, IonButtons, IonHeader, IonIcon, IonTitle, IonToolbar, TextPipe],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start">
          <ion-button [attr.aria-label]="'app.cancel' | text" (click)="dismissed.emit()">
            @if (isIphone) {
              {{ 'app.cancel' | text }}
            } @else {
              <ion-icon slot="icon-only" name="close" aria-hidden="true" />
            }
          </ion-button>
        </ion-buttons>
        <ion-title size="small">{{ title() }}</ion-title>
      </ion-toolbar>
    </ion-header>
  `,
})
export class ModalHeader {
  readonly title = input.required<string>();
  readonly dismissed = output();
  /**
   * Read once, as the component is created. The aria-label stands on the button in both cases,
   * because the cross is hidden from screen readers and would leave the button without a name.
   */
  protected readonly isIphone = phone.platform() === 'ios';
}
