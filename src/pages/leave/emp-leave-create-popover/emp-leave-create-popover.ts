import { Component, inject } from '@angular/core';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { PopoverFrame } from '../../../components/popover-frame';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';

/** What an employee can ask for. A tap chooses it. */
@Component({
  selector: 'app-emp-leave-create-popover',
  imports: [IonRadio, IonRadioGroup, PopoverFrame, TextPipe],
  template: `
    <app-popover-frame [title]="'Leave Create.title' | text">
      <ion-radio-group
        [attr.aria-label]="'Leave Create.title' | text"
        (ionChange)="close($event.detail.value)"
      >
        <ion-radio value="1">{{ 'Leave Create.Apply Leave' | text }}</ion-radio>
        <ion-radio value="2">{{ 'Leave Create.Apply Permission' | text }}</ion-radio>
        <ion-radio value="3">{{ 'Leave Create.compensation' | text }}</ion-radio>
      </ion-radio-group>
    </app-popover-frame>
  `,
  styles: `
    ion-radio {
      display: block;
      padding: 14px 0;
      border-top: 1px solid var(--velo-line);
      font-weight: 600;
    }
  `,
})
export class EmpLeaveCreatePopoverPage {
  private readonly navigation = inject(Navigation);
  private readonly screen = this.navigation.here();

  close(chosen?: '1' | '2' | '3') {
    return this.navigation.leave(this.screen, chosen);
  }
}
