import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { Outgoing } from '../core/standings';

/**
 * Approves or rejects what somebody asks for, once. Without its word a button is left out:
 *
 *     <app-decision
 *       [sending]="decide"
 *       [record]="order.id"
 *       [reject]="'expenses.reject' | text"
 *       [approve]="mayApprove() && ('expenses.approve' | text)"
 *       (rejected)="decide(order, '0')"
 *       (approved)="decide(order, '2')"
 *     />
 *
 * With `approve-first` the buttons change places.
 */
@Component({
  selector: 'app-decision',
  imports: [IonButton, IonIcon],
  template: `
    @if (reject() && !isDone()) {
      <ion-button
        fill="outline"
        size="small"
        color="danger"
        [disabled]="isOut()"
        (click)="rejected.emit()"
      >
        <ion-icon slot="start" name="close" aria-hidden="true" />
        {{ reject() }}
      </ion-button>
    }
    @if (approve() && !isDone()) {
      <ion-button size="small" [disabled]="isOut()" (click)="approved.emit()">
        <ion-icon slot="start" name="md-checkmark" aria-hidden="true" />
        {{ approve() }}
      </ion-button>
    }
  `,
  styles: `
    /* While it is out, another tap goes nowhere, and does not open the card beneath. */
    :host {
      position: relative;
      z-index: 1;
      display: flex;
      flex-wrap: wrap;
      gap: 16px;
      align-items: center;
      justify-self: start;
    }

    /* As wide as the cards above it. */
    :host(.app-card) {
      justify-self: stretch;
    }

    ion-button {
      min-height: 44px;
      margin: 0;
    }

    :host([approve-first]) ion-button + ion-button {
      order: -1;
    }
  `,
})
export class Decision {
  /** What sends the decision, and the record that it is about. */
  readonly sending = input.required<Outgoing>();
  readonly record = input<string | number>();
  readonly approve = input<string | false>();
  readonly reject = input<string | false>();
  readonly approved = output();
  readonly rejected = output();

  protected readonly isOut = computed(() => this.sending().isOut(this.record()));
  protected readonly isDone = computed(() => this.sending().isDone(this.record()));
}
