import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** Stands in place of a list that has nothing to show, and says why. */
@Component({
  selector: 'app-empty-note',
  imports: [IonIcon],
  template: `
    <ion-icon [name]="icon()" aria-hidden="true" />
    <p>{{ text() }}</p>
  `,
  host: { class: 'app-empty' },
})
export class EmptyNote {
  readonly text = input.required<string>();
  readonly icon = input('file-tray');
}
