/*
 * Shows two labelled values as one wide button and tells its parent of a tap. Labels stand in the
 * first column and values in the second, with the arrow in a third column across both rows. When
 * the card is at most 16rem wide, labels and values each take a row of their own, and the arrow
 * then spans four rows.
 */
import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** People who belong together, such as a class, with their number. A tap leads to them. */
@Component({
  selector: 'app-group-card',
  imports: [IonIcon],
  template: `
    <button type="button" (click)="opened.emit()">
      <span>{{ label() }} :</span>
      <strong>{{ name() }}</strong>
      <span>{{ countLabel() }} :</span>
      <strong>{{ count() }}</strong>
      <ion-icon name="chevron-forward" flipRtl aria-hidden="true" />
    </button>
  `,
  styles: `
    :host {
      display: block;
      container-type: inline-size;
      margin: 10px var(--velo-space);
    }

    :host(:last-child) {
      margin-bottom: var(--velo-space);
    }

    button {
      display: grid;
      grid-template-columns: auto 1fr auto;
      gap: 4px 8px;
      align-items: baseline;
      width: 100%;
      padding: 14px var(--velo-space);
      border: 0;
      border-radius: var(--velo-radius);
      background: var(--velo-paper);
      color: var(--velo-ink);
      font: inherit;
      font-size: var(--velo-text-detail);
      text-align: start;
      box-shadow: var(--velo-shadow);
    }

    span {
      color: var(--velo-ink-soft);
    }

    strong {
      grid-column: 2;
      min-width: 0;
      font-weight: 600;
      overflow-wrap: anywhere;
    }

    ion-icon {
      grid-area: 1 / 3 / 3;
      align-self: center;
      color: var(--velo-ink-soft);
    }

    /* Large text needs the whole width. */
    @container (max-width: 16rem) {
      span,
      strong {
        grid-column: 1 / 3;
      }

      ion-icon {
        grid-area: 1 / 3 / 5;
      }
    }
  `,
})
export class GroupCard {
  readonly label = input.required<string>();
  readonly name = input.required<string>();
  /**
   * The template adds the colon after both labels, so they are passed without one.
   */
  readonly countLabel = input.required<string>();
  readonly count = input.required<number | string>();
  /**
   * Carries no value: the parent has to know which card it listens to.
   */
  readonly opened = output();
}
