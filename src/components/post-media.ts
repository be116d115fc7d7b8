import {
  Component,
  DestroyRef,
  ElementRef,
  afterRenderEffect,
  computed,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { endsIn } from './file-icon';
import { Picture } from './picture';

/** Whether a post can show this file, by its name. */
export const canBePosted = (file: string) => endsIn(file, 'mp4|mov|svg|png|jpe?g');

// In an address more may follow, as in "a.jpg/medium". A host may be called "files.movies.example".
const isVideo = (address: string) => /\.(mp4|mov)(?!.*\.(svg|png|jpe?g))/i.test(address);
const isPhoto = (address: string) => /\.(svg|png|jpe?g)/i.test(address);

/**
 * The photo or the video of a post: `<app-post-media [address]="post.photo" />`. Other files, and none,
 * show nothing. A video plays only as long as it can be seen.
 */
@Component({
  selector: 'app-post-media',
  imports: [Picture],
  template: `
    @if (isVideo()) {
      <video #player controls playsinline preload="none" [src]="address()"></video>
    } @else if (isPhoto()) {
      <app-picture [address]="address()" />
    }
  `,
  styles: `
    :host {
      display: block;
      /* At 4 : 3 it is at most 60 % as high as the window: text and buttons show, too. */
      width: min(100%, 80vh);
      min-width: 0;
      margin-inline: auto;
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

  protected readonly isVideo = computed(() => isVideo(this.address() ?? ''));
  protected readonly isPhoto = computed(() => isPhoto(this.address() ?? ''));

  private readonly player = viewChild<ElementRef<HTMLVideoElement>>('player');

  constructor() {
    // Another screen or tab lies over it, or it was scrolled away.
    const observer = new IntersectionObserver((changes) => {
      if (!changes.at(-1)!.isIntersecting) this.player()?.nativeElement.pause();
    });
    inject(DestroyRef).onDestroy(() => observer.disconnect());
    afterRenderEffect(() => {
      const player = this.player();
      if (player) observer.observe(player.nativeElement);
    });
  }
}
