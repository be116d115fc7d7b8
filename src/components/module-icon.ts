import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { type Module, colourOf } from '../core/menus/modules';

/** An icon in the colour of its module: `<app-module-icon name="md-cash" module="Fees" />`. */
@Component({
  selector: 'app-module-icon',
  imports: [IonIcon],
  template: `<ion-icon [name]="name()" aria-hidden="true" />`,
  styles: `
    :host {
      display: grid;
      flex: none;
      place-content: center;
      width: 1.84em;
      height: 1.84em;
      border-radius: 50%;
      background: color-mix(in srgb, var(--colour) 13%, white);
      color: var(--colour);
      font-size: var(--velo-icon);
    }
  `,
  host: { '[style.--colour]': 'colour()' },
})
export class ModuleIcon {
  readonly name = input.required<string>();
  /** What belongs to none is grey. */
  readonly module = input<Module>();

  protected readonly colour = computed(() => {
    const module = this.module();
    return module ? colourOf(module) : 'var(--velo-ink-soft)';
  });
}
