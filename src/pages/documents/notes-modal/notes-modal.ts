/*
 * Lays out two cards of fields beneath the shared modal header. Control takes one path through the
 * class: the header emits `dismissed`, the template calls `dismiss()`, and that asks the
 * navigation to leave the screen noted at creation.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import { ModalHeader } from '../modal-header';

/** A question and a note about study material. No server takes them yet. */
@Component({
  selector: 'app-notes-modal',
  imports: [IonButton, IonContent, IonInput, ModalHeader, TextPipe],
  template: `
    <app-modal-header [title]="'document.questions' | text" (dismissed)="dismiss()" />
    <ion-content>
      <div class="app-card app-form">
        <ion-input [label]="'document.title' | text" labelPlacement="floating" />
        <ion-input
          [label]="'admin_academicyear.des' | text"
          labelPlacement="floating"
          type="password"
        />
        <ion-button expand="block">{{ 'document.post_question' | text }}</ion-button>
      </div>
      <div class="app-card app-form">
        <ion-input [label]="'document.title' | text" labelPlacement="floating" />
        <ion-button expand="block">{{ 'document.save_note' | text }}</ion-button>
        <ion-button expand="block" fill="outline">{{ 'app.cancel' | text }}</ion-button>
      </div>
    </ion-content>
  `,
})
export class NotesModalPage {
  private readonly navigation = inject(Navigation);
  /**
   * Taken while the page is being created, so that `dismiss()` names this very screen, whatever
   * stands in front by the time of the tap. It reads `navigation`, so it has to stay below that
   * field.
   */
  private readonly screen = this.navigation.here();

  protected dismiss() {
    // No second argument is passed, so the opener gets no answer from here. The result of `leave`
    // is handed back for a caller that wants to wait for it.
    return this.navigation.leave(this.screen);
  }
}
