/*
 * Shows a grid of buttons, each with an icon and a label, and calls the tile's own `open` on a
 * tap. It knows nothing of where a tile leads: the page that passes the tiles in decides that.
 * From the third button on, the styles switch the grid from one column to two.
 */
import { Component, input } from '@angular/core';
import { ModuleIcon } from '../../components/module-icon';

export interface Tile {
  /**
   * Serves as the key in the template's loop too, so labels within one list should differ from
   * each other.
   */
  label: string;
  icon: string;
  /**
   * Called without waiting for its result, so it has to deal with its own failures.
   */
  open: () => unknown;
}

/** Large buttons, two in a row; where there are but two, one below the other. */
@Component({
  selector: 'app-tiles',
  imports: [ModuleIcon],
  template: `
    @for (tile of tiles(); track tile.label) {
      <button type="button" (click)="tile.open()">
        <app-module-icon module="LiveSession" [name]="tile.icon" />
        {{ tile.label }}
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
      max-width: 560px;
      margin: 0 auto;
      padding: var(--velo-space);
    }

    :host:has(> :nth-child(3)) {
      grid-template-columns: repeat(2, minmax(0, 1fr));
    }

    button {
      display: grid;
      gap: 12px;
      justify-items: center;
      /* Icons stand in line, however long the labels are. */
      align-content: start;
      min-height: 136px;
      padding: 20px 12px 12px;
      border-radius: var(--velo-radius);
      background: var(--velo-paper);
      box-shadow: var(--velo-shadow);
      color: inherit;
      font: inherit;
      font-weight: 600;
      overflow-wrap: anywhere;
    }

    app-module-icon {
      font-size: var(--velo-icon-large);
    }
  `,
})
export class Tiles {
  readonly tiles = input.required<readonly Tile[]>();
}
