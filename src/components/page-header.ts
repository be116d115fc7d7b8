import { Component, booleanAttribute, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Navigation } from '../core/navigation';
import { TextPipe } from '../core/texts';
import { ActiveChild } from './active-child';

/** Title bar of a screen, with the way back. Buttons placed inside stand at its end. */
@Component({
  selector: 'app-page-header',
  imports: [ActiveChild, IonButton, IonButtons, IonHeader, IonIcon, IonTitle, IonToolbar, TextPipe],
  template: `
    <ion-header>
      <ion-toolbar>
        @if (canGoBack) {
          <ion-buttons slot="start">
            <ion-button
              data-way-back
              [attr.aria-label]="'app.back' | text"
              (click)="navigation.goBackFrom(screen)"
            >
              <ion-icon slot="icon-only" [name]="icon()" aria-hidden="true" />
            </ion-button>
          </ion-buttons>
        }
        <ion-title size="small">{{ title() }}</ion-title>
        <ion-buttons slot="end"><ng-content /></ion-buttons>
      </ion-toolbar>
      @if (about()) {
        <strong>{{ about() }}</strong>
      }
      @if (ofChild()) {
        <app-active-child />
      }
      <ng-content select="[below]" />
    </ion-header>
  `,
  styles: `
    strong {
      display: block;
      padding: 8px var(--velo-space);
      background: var(--velo-paper);
      overflow-wrap: anywhere;
      unicode-bidi: plaintext;
    }
  `,
})
export class PageHeader {
  protected readonly navigation = inject(Navigation);
  readonly title = input.required<string>();
  /** Which class or person the screen is about, where its title does not tell. */
  readonly about = input<string>();
  /** Of the way back: "close" where a form is given up with it. */
  readonly icon = input<'arrow-back' | 'close'>('arrow-back');
  /** Shows a parent whose screen it is. */
  readonly ofChild = input(false, { transform: booleanAttribute });
  /** A second tap must not leave the next one too. */
  protected readonly screen = this.navigation.here();
  protected readonly canGoBack = this.navigation.stack().length > 1;
}
