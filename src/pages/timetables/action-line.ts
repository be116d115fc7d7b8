/*
 * Draws a wrapping row of outlined buttons from a list of actions and runs the action whose button
 * is clicked. Callers may put falsy entries in the list; a computed signal drops them before the
 * template loops over the rest. One disabled flag blocks the whole row at once, and the label
 * names the group for screen readers.
 */
import { Component, booleanAttribute, computed, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { Absent } from '../../components/details';
import type { RowAction } from '../../components/row-menu';

/** What can be done with the record below. A condition before an action leaves it out. */
@Component({
  selector: 'app-action-line',
  imports: [IonButton, IonIcon],
  template: `
    @for (action of present(); track action.icon) {
      <ion-button
        fill="outline"
        [color]="action.danger ? 'danger' : undefined"
        [disabled]="disabled()"
        (click)="action.run()"
      >
        <ion-icon slot="start" [name]="action.icon" aria-hidden="true" />
        {{ action.label }}
      </ion-button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 10px;
      margin: var(--velo-space);
    }

    ion-button {
      --background: var(--velo-paper);
      flex: 1;
      margin: 0;
    }
  `,
  host: { role: 'group', '[attr.aria-label]': 'label()' },
})
export class ActionLine {
  readonly label = input.required<string>();
  /**
   * The icon is also the key by which the template tracks a button, so two actions in one list
   * should not share an icon.
   */
  readonly actions = input.required<readonly ((RowAction & { icon: string }) | Absent)[]>();
  /** Something is being done with it already. */
  readonly disabled = input(false, { transform: booleanAttribute });

  /**
   * A caller can write a condition followed by && and an action: when the condition is false,
   * false lands in the list and is removed here, and the remaining actions keep their order.
   */
  protected readonly present = computed(() => this.actions().filter((action) => !!action));
}
