import { Component, computed, input } from '@angular/core';
import { endsIn } from './file-icon';
import { Picture } from './picture';

/**
 * The photo or the video of a post: `<app-post-media [address]="post.photo" />`. Other files, and none,
 * show nothing.
 */
@Component({
  selector: 'app-post-media',
  imports: [Picture],
  template: `
    @if (isVideo()) {
      <video controls playsinline preload="none" [src]="address()"></video>
    } @else if (isPhoto()) {
      <app-picture [address]="address()" />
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

    app-picture,
    video {
      aspect-ratio: 4 / 3;
    }

    video {
      display: block;
      width: 100%;
      border-radius: var(--velo-radius-small);
      background: #000;
    }
  `,
})
export class PostMedia {
  readonly address = input.required<string | null | undefined>();

  protected readonly isVideo = computed(() => endsIn(this.address() ?? '', 'mp4|mov'));
  protected readonly isPhoto = computed(() => endsIn(this.address() ?? '', 'svg|png|jpe?g'));
}
