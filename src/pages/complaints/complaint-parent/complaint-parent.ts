/*
 * Offers two addressees in a popover and closes it with the one chosen. Picking a radio is enough,
 * for `ionChange` calls `close` directly and there is no button to confirm.
 */
import { Component, inject } from '@angular/core';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { PopoverFrame } from '../../../components/popover-frame';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';

/** Asks a parent whom a new complaint is for. */
@Component({
  selector: 'app-complaint-parent',
  imports: [IonRadio, IonRadioGroup, PopoverFrame, TextPipe],
  template: `
    <app-popover-frame [title]="'complaint_parent.title' | text">
      <ion-radio-group
        [attr.aria-label]="'complaint_parent.title' | text"
        (ionChange)="close($event.detail.value)"
      >
        <ion-radio value="2" labelPlacement="end" justify="start">
          {{ 'complaint_parent.complaint_to_teacher' | text }}
        </ion-radio>
        <ion-radio value="1" labelPlacement="end" justify="start">
          {{ 'complaint_parent.complait_to_admin' | text }}
        </ion-radio>
      </ion-radio-group>
    </app-popover-frame>
  `,
  styles: `
    ion-radio-group {
      display: grid;
      gap: 20px;
      padding-block: 4px 8px;
    }
  `,
})
export class ComplaintParentPage {
  private readonly navigation = inject(Navigation);
  /**
   * Taken once while the page is created, so that `close` names this screen to `leave`. It needs
   * `navigation`, which therefore has to be declared above it.
   */
  private readonly screen = this.navigation.here();

  /** "1": the administration; "2": a teacher. */
  close(addressee?: '1' | '2') {
    // Choosing the teacher passes '2' on. Ionic leaves the event's value untyped, so a further
    // radio also needs its value added to the parameter's type by hand.
    return this.navigation.leave(this.screen, addressee);
  }
}
