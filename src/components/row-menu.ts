import { Component, DestroyRef, computed, inject, input } from '@angular/core';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { IonIcon } from '@ionic/angular/ion-icon';
import { once } from '../core/once';
import { TextPipe, Texts } from '../core/texts';
import type { Absent } from './details';

export interface RowAction {
  label: string;
  run: () => unknown;
  /** It takes something away. */
  danger?: boolean;
}

/**
 * What can be done with a row besides opening it. A condition before an action leaves it out:
 *
 *     <app-row-menu
 *       [actions]="[
 *         { label: 'app.change' | text, run: () => change(year) },
 *         mayDelete() && { label: 'app.delete' | text, run: () => remove(year), danger: true },
 *       ]"
 *     />
 */
@Component({
  selector: 'app-row-menu',
  imports: [IonIcon, TextPipe],
  template: `
    @if (present().length) {
      <button type="button" [attr.aria-label]="'app.more' | text" (click)="open($event)">
        <ion-icon name="more" aria-hidden="true" />
      </button>
    }
  `,
  styles: `
    button {
      display: grid;
      place-content: center;
      width: 44px;
      height: 44px;
      border-radius: 50%;
      background: none;
      color: var(--velo-ink-soft);
      font-size: var(--velo-icon-small);
    }
  `,
})
export class RowMenu {
  private readonly row = inject(DestroyRef);
  private readonly sheets = inject(ActionSheetController);
  private readonly texts = inject(Texts);

  readonly actions = input.required<readonly (RowAction | Absent)[]>();
  protected readonly present = computed(() => this.actions().filter((action) => !!action));
  private sheet?: HTMLIonActionSheetElement;

  constructor() {
    this.row.onDestroy(() => void this.sheet?.dismiss());
  }

  protected open(tap: Event) {
    // The row beneath has a tap of its own.
    tap.stopPropagation();
    return this.showSheet();
  }

  private readonly showSheet = once(async () => {
    const sheet = (this.sheet = await this.sheets.create({
      htmlAttributes: { 'aria-label': this.texts.get('app.more') },
      buttons: [
        ...this.present().map(({ label, run, danger }) => ({
          text: label,
          role: danger ? 'destructive' : undefined,
          handler: () => void run(),
        })),
        { text: this.texts.get('app.cancel'), role: 'cancel' },
      ],
    }));
    if (this.row.destroyed) sheet.remove();
    else await sheet.present();
  });
}
