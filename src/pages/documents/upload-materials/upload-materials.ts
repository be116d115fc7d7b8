/*
 * Lays out a form for study material beneath the shared modal header. The choices for batch and
 * subject are fixed lists in the class. Submitting the form is held back from its default, which
 * would load the page anew. The header's `dismissed` leads to `dismiss()`, and each key released
 * in the description leads to `resize()`.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { FileField } from '../../../components/file-field';
import { SelectField } from '../../../components/select-field';
import { TextField } from '../../../components/text-field';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import { ModalHeader } from '../modal-header';

/**
 * Uses each text as both value and label: 'MATH' becomes `{ value: 'MATH', label: 'MATH' }`. The
 * labels are therefore not looked up among the translated texts.
 */
const optionsOf = (...labels: string[]) => labels.map((label) => ({ value: label, label }));

/** A form for study material. No server takes it yet. */
@Component({
  selector: 'app-upload-materials',
  imports: [
    FileField,
    IonButton,
    IonContent,
    IonTextarea,
    ModalHeader,
    SelectField,
    TextField,
    TextPipe,
  ],
  template: `
    <app-modal-header [title]="'document.upload_study_materials' | text" (dismissed)="dismiss()" />
    <ion-content>
      <form class="app-card app-form" (submit)="$event.preventDefault()">
        <app-select-field [label]="'document.batch' | text" [options]="batches" />
        <app-select-field [label]="'general.subject' | text" [options]="subjects" />
        <app-text-field
          [label]="'document.title' | text"
          [placeholder]="'general.enter_title' | text"
        />
        <ion-textarea
          [label]="'admin_academicyear.des' | text"
          labelPlacement="stacked"
          [placeholder]="'general.enter_description' | text"
          rows="1"
          maxlength="500"
          (keyup)="resize(description)"
          #description
        />
        <app-file-field [label]="'general.attach_file' | text" />
        <ion-button type="submit" expand="block">{{ 'document.sub' | text }}</ion-button>
      </form>
    </ion-content>
  `,
})
export class UploadMaterialsPage {
  private readonly navigation = inject(Navigation);
  /**
   * Noted at creation so that `dismiss()` leaves this modal and not whichever screen is in front
   * later. It needs `navigation` set before it.
   */
  private readonly screen = this.navigation.here();

  protected readonly batches = optionsOf('I YEAR I SEM', 'I YEAR II SEM<');
  protected readonly subjects = optionsOf('MATH', 'ENG', 'HIS', 'PHY');

  protected dismiss() {
    return this.navigation.leave(this.screen);
  }

  /** Lets the description grow with its text; it does not shrink again. */
  protected async resize(description: IonTextarea) {
    // Ionic wraps the native textarea and hands it out through a promise. The native element is
    // the one that holds the text and can be measured.
    const text = await description.getInputElement();
    // If the text needs 72 pixels, the height becomes '72px'. `scrollHeight` does not fall below
    // the element's own inner height, so the height set here is the floor for the next
    // measurement.
    text.style.height = `${text.scrollHeight}px`;
  }
}
