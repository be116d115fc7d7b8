import { Component, ViewEncapsulation, computed, inject, input } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { type Module, colourOf } from '../core/menus/modules';
import { svgOf } from './icons';

/**
 * An icon in the colour of its module: `<app-module-icon name="md-cash" module="Fees" />`. Homes and
 * menus show dozens at once, for which `ion-icon` takes too long.
 */
@Component({
  selector: 'app-module-icon',
  template: '',
  styles: `
    app-module-icon {
      display: grid;
      flex: none;
      place-content: center;
      width: 1.84em;
      height: 1.84em;
      border-radius: 50%;
      background: color-mix(in srgb, var(--colour) 13%, white);
      color: var(--colour);
      font-size: var(--velo-icon);

      svg {
        width: 1em;
        height: 1em;
        fill: currentColor;
        stroke: currentColor;
      }

      .ionicon-fill-none {
        fill: none;
      }

      .ionicon-stroke-width {
        stroke-width: 32px;
      }
    }
  `,
  // The icon is none of the template's elements.
  encapsulation: ViewEncapsulation.None,
  host: { 'aria-hidden': 'true', '[style.--colour]': 'colour()', '[innerHTML]': 'svg()' },
})
export class ModuleIcon {
  private readonly sanitizer = inject(DomSanitizer);

  readonly name = input.required<string>();
  /** What belongs to none is grey. */
  readonly module = input<Module>();

  protected readonly svg = computed(() =>
    this.sanitizer.bypassSecurityTrustHtml(svgOf(this.name())),
  );
  protected readonly colour = computed(() => {
    const module = this.module();
    return module ? colourOf(module) : 'var(--velo-ink-soft)';
  });
}
