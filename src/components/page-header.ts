import { Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Navigation } from '../core/navigation';
import { TextPipe } from '../core/texts';

/** Title bar of a screen, with the way back. Buttons placed inside stand at its end. */
@Component({
  selector: 'app-page-header',
  imports: [IonButton, IonButtons, IonHeader, IonIcon, IonTitle, IonToolbar, TextPipe],
  template: `
    <ion-header>
      <ion-toolbar>
        @if (canGoBack) {
          <ion-buttons slot="start">
            <ion-button [attr.aria-label]="'app.back' | text" (click)="navigation.pop()">
              <ion-icon slot="icon-only" name="arrow-back" aria-hidden="true" />
            </ion-button>
          </ion-buttons>
        }
        <ion-title>{{ title() }}</ion-title>
        <ion-buttons slot="end"><ng-content /></ion-buttons>
      </ion-toolbar>
      <ng-content select="[below]" />
    </ion-header>
  `,
})
export class PageHeader {
  protected readonly navigation = inject(Navigation);
  readonly title = input.required<string>();
  protected readonly canGoBack = this.navigation.stack().length > 1;
}
