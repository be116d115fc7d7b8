import { Component, booleanAttribute, computed, input, output } from '@angular/core';

const states: Record<string, boolean | undefined> = { 1: true, 0: false, '': false };
type State = string | number | null | undefined;

/** Undefined where the server tells neither. */
export const isOn = (state: State) => states[String(state)];

/**
 * Whether something is on, as the server tells it: 1 or 0, as a number or as text. A tap asks for the
 * other state, which shows once the record has it. Any other value shows nothing.
 *
 *     <app-on-off
 *       [label]="'notifications.sms' | text"
 *       [state]="kind.sms_enabled"
 *       [disabled]="change.isOut(kind.title)"
 *       (asked)="..."
 *     />
 */
@Component({
  selector: 'app-on-off',
  template: `
    @if (isOn() !== undefined) {
      <button
        type="button"
        role="switch"
        [attr.aria-checked]="isOn()"
        [attr.aria-label]="label()"
        [disabled]="disabled()"
        (click)="asked.emit(isOn() ? 0 : 1)"
      ></button>
    }
  `,
  styles: `
    /* No room below it for the letters of a line. */
    :host {
      display: flex;
    }

    /* The track, with room for a thumb around it. */
    button {
      position: relative;
      width: 44px;
      height: 44px;
      margin-block: -10px;
      background: none;
    }

    button::before,
    button::after {
      position: absolute;
      border-radius: var(--velo-radius-round);
      content: '';
      transition: background-color 150ms;
    }

    button::before {
      inset: 10px 0;
      background: var(--velo-line-strong);
    }

    button::after {
      inset-block-start: 12px;
      inset-inline-start: 2px;
      width: 20px;
      height: 20px;
      background: var(--velo-paper);
      box-shadow: var(--velo-shadow);
    }

    [aria-checked='true']::before {
      background: var(--velo-good);
    }

    [aria-checked='true']::after {
      inset-inline-start: 22px;
    }

    :disabled {
      opacity: 0.5;
    }
  `,
})
export class OnOff {
  readonly label = input.required<string>();
  readonly state = input.required<State>();
  readonly disabled = input(false, { transform: booleanAttribute });
  /** The state that is wanted. */
  readonly asked = output<0 | 1>();

  protected readonly isOn = computed(() => isOn(this.state()));
}
