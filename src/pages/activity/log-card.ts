/*
 * Draws one log entry as a card: an icon, a heading and labelled lines below it. It takes all it
 * shows from its inputs and keeps no state. True gives the sign-out icon in the bad colours, false
 * the sign-in icon in the good ones, and undefined leaves the icon out.
 */
import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** An entry in the log of who signed in and out. */
@Component({
  selector: 'app-log-card',
  imports: [IonIcon],
  template: `
    @if (isSignOut() !== undefined) {
      <ion-icon
        [class.out]="isSignOut()"
        [name]="isSignOut() ? 'md-log-out' : 'log-in'"
        aria-hidden="true"
      />
    }
    <div>
      <strong>{{ heading() }}</strong>
      @for (row of rows(); track $index) {
        <span
          >{{ row[0] }} : <bdi>{{ row[1] }}</bdi></span
        >
      }
    </div>
  `,
  styles: `
    :host {
      display: flex;
      gap: 14px;
      margin-block: 10px;
    }

    ion-icon {
      flex: none;
      padding: 9px;
      border-radius: 50%;
      background: var(--velo-good-ground);
      color: var(--velo-good);
      font-size: var(--velo-icon);
    }

    .out {
      background: var(--velo-bad-ground);
      color: var(--velo-bad);
    }

    div {
      display: grid;
      flex: 1;
      gap: 4px;
      min-width: 0;
      color: var(--velo-ink-soft);
      font-size: var(--velo-text-detail);
      overflow-wrap: anywhere;
    }

    strong {
      color: var(--velo-ink);
      font-size: var(--velo-text);
      font-weight: 600;
    }
  `,
  host: { class: 'app-card' },
})
export class LogCard {
  /** Undefined where it is neither that nor a sign-in. */
  readonly isSignOut = input.required<boolean | undefined>();
  readonly heading = input.required<string>();
  /**
   * The pair ['At', '10:30'] reads 'At : 10:30'. The value is isolated in its own text direction,
   * so a name written right to left doesn't disturb the label.
   */
  readonly rows = input.required<readonly (readonly [label: string, value: string])[]>();
}
