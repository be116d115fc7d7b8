import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';

/**
 * Approves or rejects what somebody asks for. Without its word a button is left out:
 *
 *     <app-decision
 *       [reject]="'expenses.reject' | text"
 *       [approve]="mayApprove() && ('expenses.approve' | text)"
 *       (rejected)="decide(order, '0')"
 *       (approved)="decide(order, '2')"
 *     />
 */
@Component({
  selector: 'app-decision',
  imports: [IonButton, IonIcon],
  template: `
    @if (reject()) {
      <ion-button fill="outline" size="small" color="danger" (click)="rejected.emit()">
        <ion-icon slot="start" name="close" aria-hidden="true" />
        {{ reject() }}
      </ion-button>
    }
    @if (approve()) {
      <ion-button size="small" (click)="approved.emit()">
        <ion-icon slot="start" name="md-checkmark" aria-hidden="true" />
        {{ approve() }}
      </ion-button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
      align-items: center;
    }

    ion-button {
      min-height: 36px;
      margin: 0;
    }
  `,
})
export class Decision {
  readonly approve = input<string | false>();
  readonly reject = input<string | false>();
  readonly approved = output();
  readonly rejected = output();
}
