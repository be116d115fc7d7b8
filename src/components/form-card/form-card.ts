import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** A short form on paper of its own: an icon and a word on what it is for, then what is placed inside. */
@Component({
  selector: 'app-form-card',
  imports: [IonIcon],
  template: `
    <ion-icon [name]="icon()" aria-hidden="true" />
    @if (heading()) {
      <h2>{{ heading() }}</h2>
    }
    @if (text()) {
      <p>{{ text() }}</p>
    }
    <ng-content />
  `,
  styleUrl: './form-card.css',
  host: { class: 'app-card' },
})
export class FormCard {
  readonly icon = input.required<string>();
  readonly heading = input<string>();
  readonly text = input<string>();
}
