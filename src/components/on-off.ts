import { Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

const states: Record<string, boolean | undefined> = { 1: true, 0: false, '': false };
type State = string | number | null | undefined;

/** Undefined where the server tells neither. */
export const isOn = (state: State) => states[String(state)];

/**
 * Whether something is on, as the server tells it: 1 or 0, as a number or as text. A tap asks for the
 * other state, which shows once the record has it. Any other value shows nothing.
 *
 *     <app-on-off [label]="'notifications.sms' | text" [state]="kind.sms_enabled" (asked)="..." />
 */
@Component({
  selector: 'app-on-off',
  imports: [IonIcon],
  template: `
    @if (isOn() !== undefined) {
      <button
        type="button"
        role="switch"
        [class.on]="isOn()"
        [attr.aria-checked]="isOn()"
        [attr.aria-label]="label()"
        (click)="asked.emit(isOn() ? 0 : 1)"
      >
        <ion-icon [name]="isOn() ? 'checkmark-circle' : 'close-circle'" aria-hidden="true" />
      </button>
    }
  `,
  styles: `
    button {
      display: grid;
      place-content: center;
      width: 44px;
      height: 44px;
      margin: -10px;
      background: none;
      color: var(--velo-bad);
      font-size: var(--velo-icon);
    }

    .on {
      color: var(--velo-good);
    }
  `,
})
export class OnOff {
  readonly label = input.required<string>();
  readonly state = input.required<State>();
  /** The state that is wanted. */
  readonly asked = output<0 | 1>();

  protected readonly isOn = computed(() => isOn(this.state()));
}
