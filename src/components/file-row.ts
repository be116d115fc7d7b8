import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Links } from '../core/links';
import { iconOf } from './file-icon';

/**
 * A file of a record, opened with a tap:
 * `<app-file-row [address]="complaint.file_link" [name]="complaint.file_name" />`.
 * Without an address there is no file, and nothing shows.
 */
@Component({
  selector: 'app-file-row',
  imports: [IonIcon],
  template: `
    @if (address(); as address) {
      <button type="button" (click)="open($event)">
        <ion-icon [name]="iconOf(address)" aria-hidden="true" />
        <span>{{ title() }}</span>
        <ion-icon name="md-download" aria-hidden="true" />
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
      min-width: 0;
    }

    :host:empty {
      display: none;
    }

    button {
      display: flex;
      gap: 12px;
      align-items: center;
      width: 100%;
      min-height: 44px;
      padding: 8px 12px;
      border-radius: var(--velo-radius-small);
      background: var(--velo-ground);
      color: inherit;
      font: inherit;
      text-align: inherit;
    }

    ion-icon {
      flex: none;
      color: var(--velo-ink-soft);
      font-size: var(--velo-icon-small);
    }

    span {
      flex: 1;
      overflow: hidden;
      white-space: nowrap;
      unicode-bidi: plaintext;
      text-overflow: ellipsis;
    }
  `,
})
export class FileRow {
  private readonly links = inject(Links);

  readonly address = input.required<string | null | undefined>();
  /** Left out, it is read from the address. */
  readonly name = input<string | null>();
  /** Opens it over the app, also where others open outside. */
  readonly over = input(false, { transform: booleanAttribute });

  protected readonly title = computed(() => this.name() || nameIn(this.address()!));
  protected readonly iconOf = iconOf;

  protected open(tap: Event) {
    // What it stands in may have a tap of its own.
    tap.stopPropagation();
    return this.over() ? this.links.visit(this.address()) : this.links.open(this.address());
  }
}

function nameIn(address: string) {
  const name = address.replace(/[?#].*/, '').replace(/.*\//, '');
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}
