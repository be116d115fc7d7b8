/*
 * First screen of the empty app: a tap loads the list screen on demand and pushes it onto the
 * surrounding ion-nav with the wanted number of rows.
 */
import { Component, ElementRef, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';

@Component({
  selector: 'app-first',
  imports: [IonButton, IonContent],
  template: `
    <ion-content>
      <ion-button (click)="open(10)">Open</ion-button>
      <ion-button (click)="open(1000)">Open a long list</ion-button>
    </ion-content>
  `,
})
export class FirstPage {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected async open(length: number) {
    // Imported on the tap, so the list stays out of what the app loads at its start.
    const { ListPage } = await import('./list-page');
    await this.element.closest('ion-nav')!.push(ListPage, { length });
  }
}
