import { Component, input, model } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { EmptyNote } from '../../../components/empty-note';
import { TextPipe } from '../../../core/texts';

/** Stands in place of an empty list, and leads from a chosen day back to all. */
@Component({
  selector: 'app-none-on-day',
  imports: [EmptyNote, IonButton, TextPipe],
  template: `
    @if (day()) {
      <app-empty-note [text]="'Leave Request.none_on_day' | text" />
      <ion-button fill="clear" expand="block" (click)="day.set('')">
        {{ 'Leave Request.all_days' | text }}
      </ion-button>
    } @else {
      <app-empty-note [text]="none()" />
    }
  `,
})
export class NoneOnDay {
  /** "" stands for all days. */
  readonly day = model.required<string>();
  readonly none = input.required<string>();
}
