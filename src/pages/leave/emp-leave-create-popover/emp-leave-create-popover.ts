/*
 * Offers three kinds of request and closes with the number of the one tapped. The page that opens
 * it uses '1', '2' or '3' as the key to the form to show, so the numbers here and the table there
 * must change together.
 */
import { Component, inject } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { PopoverFrame } from '../../../components/popover-frame';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';

/** What an employee can ask for. */
@Component({
  selector: 'app-emp-leave-create-popover',
  imports: [IonItem, PopoverFrame, TextPipe],
  template: `
    <app-popover-frame [title]="'Leave Create.title' | text">
      <div>
        <ion-item button (click)="close('1')">{{ 'Leave Create.Apply Leave' | text }}</ion-item>
        <ion-item button (click)="close('2')">
          {{ 'Leave Create.Apply Permission' | text }}
        </ion-item>
        <ion-item button lines="none" (click)="close('3')">
          {{ 'Leave Create.compensation' | text }}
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
export class EmpLeaveCreatePopoverPage {
  private readonly navigation = inject(Navigation);
  /**
   * Kept from creation, so that `close` names this popover whatever is current later.
   */
  private readonly screen = this.navigation.here();

  /**
   * Called without a choice, it leaves with undefined, and the opening page then goes to no form.
   */
  close(chosen?: '1' | '2' | '3') {
    return this.navigation.leave(this.screen, chosen);
  }
}
