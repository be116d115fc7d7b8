/*
 * Lays out a round photo with a caption beside a title and lines of text, and lets the parent add
 * content below them. The photo passes through address, which turns the server's path for a
 * missing photo into undefined. The template then chooses between the picture that can be enlarged
 * and a plain image without an address.
 */
import { Component, computed, input } from '@angular/core';
import { LazyImage } from '../../components/lazy-image';
import { Picture } from '../../components/picture';

/** The server's word for a person without a photo. */
const noPhoto = '/data/stu_images/no-photo.png';

/** Somebody, or something, with a photo that a tap enlarges, and lines of what is known. */
@Component({
  selector: 'app-photo-row',
  imports: [LazyImage, Picture],
  template: `
    <div class="picture">
      @if (address(); as address) {
        <app-picture [address]="address" />
      } @else {
        <img [appLazyImage]="null" alt="" />
      }
      <small>{{ caption() }}</small>
    </div>
    <div class="text">
      <strong>{{ title() }}</strong>
      @for (line of lines(); track $index) {
        @if (line) {
          <p>{{ line }}</p>
        }
      }
      <ng-content />
    </div>
  `,
  styles: `
    :host {
      display: flex;
      gap: 14px;
      margin: 10px var(--velo-space);
      padding: 14px var(--velo-space);
      border-radius: var(--velo-radius);
      background: var(--velo-paper);
      box-shadow: var(--velo-shadow);
    }

    .picture {
      flex: none;
      width: 3.6rem;
      min-width: 56px;
      text-align: center;
    }

    app-picture,
    img {
      width: 56px;
      height: 56px;
      margin-inline: auto;
      border-radius: 50%;
      background: var(--velo-ground);
    }

    small,
    p {
      color: var(--velo-ink-soft);
    }

    .text {
      flex: 1;
      min-width: 0;
      overflow-wrap: anywhere;
    }

    strong {
      font-weight: 600;
    }

    p {
      margin: 2px 0 0;
      font-size: var(--velo-text-detail);
    }
  `,
})
export class PhotoRow {
  /**
   * Has to be bound, though the bound value may be null or undefined for somebody without a photo.
   */
  readonly photo = input.required<string | null | undefined>();
  readonly title = input.required<string>();
  /**
   * Falsy lines are left out by the template, so optional fields can be passed without filtering:
   * 'A', undefined, 'B' gives two paragraphs.
   */
  readonly lines = input<readonly (string | undefined)[]>([]);
  /** Under the photo. */
  readonly caption = input<string>();

  protected readonly address = computed(() => {
    const photo = this.photo();
    // Only the exact path is replaced. Null and undefined pass through and are falsy in the
    // template as well, so they end at the same plain image.
    return photo === noPhoto ? undefined : photo;
  });
}
