/*
 * Lays out one row: a round picture that keeps its 44px, and beside it a column that may shrink,
 * so that long names wrap instead of widening the row. The photo's address goes unchanged to
 * LazyImage, which fetches it once the row is near the screen.
 */
import { Component, input } from '@angular/core';
import { LazyImage } from './lazy-image';

/** A person in a list: picture, name, and a line or two of what matters there, placed inside. */
@Component({
  selector: 'app-person',
  imports: [LazyImage],
  template: `
    <img [appLazyImage]="photo()" alt="" />
    <div>
      <strong>{{ name() }}</strong>
      <ng-content />
    </div>
  `,
  styles: `
    :host {
      display: flex;
      gap: 14px;
      align-items: center;
      min-width: 0;
      padding: 10px 0;
    }

    img {
      flex: none;
      width: 44px;
      height: 44px;
      border-radius: 50%;
      background: var(--velo-ground);
      object-fit: cover;
    }

    div {
      display: grid;
      gap: 2px;
      min-width: 0;
      color: var(--velo-ink-soft);
      font-size: var(--velo-text-detail);
      overflow-wrap: anywhere;
    }

    div ::ng-deep > * {
      unicode-bidi: plaintext;
    }

    strong {
      color: var(--velo-ink);
      font-size: var(--velo-text);
      font-weight: 600;
    }
  `,
})
export class Person {
  /**
   * Null or left out, it leaves LazyImage at its default placeholder, so names stay aligned.
   */
  readonly photo = input<string | null>();
  readonly name = input.required<string>();
}
