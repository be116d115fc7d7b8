/*
 * Draws the part that complaint forms share: two required texts, whatever the form projects
 * between them and the file field, and the submit button. It keeps no values of its own, as both
 * texts and the files are bound two ways to signals of the form. Nor does it handle sending: its
 * button has the type `submit`, so the form element around it must do that.
 */
import { Component, input, model } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { FileField } from '../../components/file-field';
import { TextField } from '../../components/text-field';
import { TextPipe } from '../../core/texts';

/** What every complaint has: its subject, its text and perhaps a file. Further fields stand inside. */
@Component({
  selector: 'app-complaint-fields',
  imports: [FileField, IonButton, TextField, TextPipe],
  template: `
    <app-text-field
      required
      lines="3"
      [placeholder]="'general.your_message' | text"
      [label]="labels()[0]"
      [error]="!subject() && blank()[0]"
      [(value)]="subject"
    />
    <app-text-field
      required
      lines="3"
      [placeholder]="'general.your_message' | text"
      [label]="labels()[1]"
      [error]="!text() && blank()[1]"
      [(value)]="text"
    />
    <ng-content />
    <app-file-field [label]="'general.attach_file' | text" [(value)]="files" />
    <ion-button type="submit" expand="block">{{ 'pt_complaint_form.submit' | text }}</ion-button>
  `,
  styles: `
    /* The fields stand in the form's own layout. */
    :host {
      display: contents;
    }
  `,
})
export class ComplaintFields {
  /**
   * The order counts: the first entry labels `subject`, the second `text`, and `blank` is read by
   * the same places.
   */
  readonly labels = input.required<readonly [subject: string, text: string]>();
  /** What to say of a field that was emptied again. */
  readonly blank = input<readonly [subject: string, text: string]>(['', '']);
  /**
   * While this is empty, the field's error is `blank()[0]`; once filled, the error is false.
   */
  readonly subject = model.required<string>();
  readonly text = model.required<string>();
  readonly files = model.required<readonly File[]>();
}
