/*
 * Shows the event filter with a header and a footer, and answers the screen that opened it. The
 * filter writes to `postdata` as the user chooses, but nothing leaves the page until the button in
 * the footer is tapped. Both ways out run through `close()`, which passes the answer to the
 * navigation.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import { EventFilter, type EventFilterSelection, noSelection } from '../event-filter';

/** Narrows events down, over the screen that asks for it. Answers with the choice, or 1 without one. */
@Component({
  selector: 'app-admin-event-filter',
  imports: [
    EventFilter,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonTitle,
    IonToolbar,
    TextPipe,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title>{{ 'admin_events.Filter' | text }}</ion-title>
        <ion-buttons slot="end">
          <ion-button [attr.aria-label]="'complain-details.close' | text" (click)="close()">
            <ion-icon slot="icon-only" name="close" aria-hidden="true" />
          </ion-button>
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content><app-event-filter [(selection)]="postdata" /></ion-content>
    <ion-footer>
      <ion-button expand="block" (click)="OnApply()">{{ 'admin_events.apply' | text }}</ion-button>
    </ion-footer>
  `,
})
export class AdminEventFilterPage {
  private readonly navigation = inject(Navigation);
  /**
   * The screen to be left, noted while it is being opened, so that the answer goes out with this
   * one.
   */
  private readonly screen = this.navigation.here();

  /**
   * Starts with nothing chosen each time the page is created; an earlier choice is not brought
   * back.
   */
  protected readonly postdata = signal(noSelection);

  /**
   * Applying an untouched form answers with `noSelection`, an object, and not with 1. The opener
   * can thus tell it from closing.
   */
  protected OnApply() {
    return this.close(this.postdata());
  }

  /**
   * The cross calls this without an argument, and so the default of 1 goes out. Passing the click
   * event along from the template would make that the answer instead.
   */
  close(answer: EventFilterSelection | 1 = 1) {
    return this.navigation.leave(this.screen, answer);
  }
}
