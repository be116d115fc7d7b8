/*
 * Offers two items, and a tap on either closes the popover and hands the chosen kind to the
 * navigation. Nothing is stored or sent here.
 */
import { Component, inject } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { PopoverFrame } from '../../../components/popover-frame';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';

/** Asks whether a new assignment is for a lesson or for a subject. */
@Component({
  selector: 'app-emp-assignmentcreatetype',
  imports: [IonItem, PopoverFrame, TextPipe],
  template: `
    <app-popover-frame [title]="'general.assignment' | text">
      <div>
        <ion-item button (click)="close('lesson')">{{ 'general.lesson' | text }}</ion-item>
        <ion-item button lines="none" (click)="close('subject')">
          {{ 'general.Subject' | text }}
        </ion-item>
      </div>
    </app-popover-frame>
  `,
  styles: `
    ion-item {
      --padding-start: 0;
      --inner-padding-end: 0;
    }
  `,
})
export class EmpAssignmentcreatetypePage {
  private readonly navigation = inject(Navigation);
  /**
   * Taken during construction, so that close leaves this very screen, whatever is in front by
   * then.
   */
  private readonly screen = this.navigation.here();

  /**
   * Called without a kind it passes undefined on, which means that nothing was chosen.
   */
  close(kind?: 'lesson' | 'subject') {
    return this.navigation.leave(this.screen, kind);
  }
}
