/*
 * A screen of numbered rows, as many as the page that pushes it asks for.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';

@Component({
  selector: 'app-list',
  imports: [IonContent, IonItem, IonList],
  template: `
    <ion-content>
      <h1>List</h1>
      <ion-list>
        @for (row of rows(); track row) {
          <ion-item>Row {{ row }}</ion-item>
        }
      </ion-list>
    </ion-content>
  `,
})
export class ListPage {
  /**
   * Filled from the push's parameters; at 0 the list is empty.
   */
  length = 0;

  /**
   * A length of 3 gives 1, 2, 3: unique values, as the template tracks rows by them.
   */
  protected rows() {
    return Array.from({ length: this.length }, (_, i) => i + 1);
  }
}
