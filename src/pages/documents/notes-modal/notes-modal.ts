import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { Navigation } from '../../../core/navigation';
import { ModalHeader } from '../modal-header';

/** A question and a note about study material. No server takes them yet. */
@Component({
  selector: 'app-notes-modal',
  imports: [IonButton, IonContent, IonInput, ModalHeader],
  template: `
    <app-modal-header title="Q & A" (dismissed)="dismiss()" />
    <ion-content>
      <div class="app-card app-form">
        <ion-input label="Title" labelPlacement="floating" />
        <ion-input label="Description" labelPlacement="floating" type="password" />
        <ion-button expand="block">Post Question</ion-button>
      </div>
      <div class="app-card app-form">
        <ion-input label="Title" labelPlacement="floating" />
        <ion-button expand="block">Save Note</ion-button>
        <ion-button expand="block" fill="outline">Cancel</ion-button>
      </div>
    </ion-content>
  `,
})
export class NotesModalPage {
  private readonly navigation = inject(Navigation);
  private readonly place = this.navigation.here();

  protected dismiss() {
    return this.navigation.leave(this.place);
  }
}
