import { Component, inject, input } from '@angular/core';
import { Navigation } from '../core/navigation';
import { TextPipe } from '../core/texts';
import { LazyImage } from './lazy-image';

/**
 * A picture that a tap shows over the whole screen, where fingers zoom it:
 * `<app-picture [address]="file.file_link" />`. It fills the box that its screen gives it.
 */
@Component({
  selector: 'app-picture',
  imports: [LazyImage, TextPipe],
  template: `
    <button type="button" [attr.aria-label]="'general.photo' | text" (click)="open($event)">
      <img
        [appLazyImage]="address()"
        [placeholder]="placeholder()"
        [alt]="'alerterror.no_picture' | text"
      />
    </button>
  `,
  styles: `
    :host {
      display: block;
      overflow: hidden;
      border-radius: var(--velo-radius-small);
    }

    button,
    img {
      display: block;
      width: 100%;
      height: 100%;
      padding: 0;
      background: var(--velo-ground);
      object-fit: cover;
    }
  `,
})
export class Picture {
  private readonly navigation = inject(Navigation);

  readonly address = input.required<string | null | undefined>();
  /** Shown until the picture has loaded, and where there is none. */
  readonly placeholder = input('assets/imgs/activity.jpg');

  protected open(tap: Event) {
    // What it stands in may have a tap of its own.
    tap.stopPropagation();
    const address = this.address();
    return address && this.navigation.openModal('PicturePage', { address });
  }
}
