/*
 * Shows the mark options it was given as a grid of picture buttons and closes with the id of the
 * one that was tapped. The screen is looked up once, while the popover is built, and close() later
 * leaves that same screen, so the chosen id travels back through Navigation and not through an
 * output.
 */
import { Component, inject, input } from '@angular/core';
import { LazyImage } from '../../../components/lazy-image';
import { PopoverFrame } from '../../../components/popover-frame';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import type { MarkOption } from '../../../services/exam-provider';

/** A mark is chosen by its picture. */
@Component({
  selector: 'app-mark-option-popover',
  imports: [LazyImage, PopoverFrame, TextPipe],
  template: `
    <app-popover-frame [title]="'manage_exam.choose' | text">
      <div>
        @for (option of detail(); track option.id) {
          <button type="button" [attr.aria-label]="option.value" (click)="close(option.id)">
            <img [appLazyImage]="option.name" [alt]="'manage_exam.no_image' | text" />
          </button>
        }
      </div>
    </app-popover-frame>
  `,
  styles: `
    div {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(84px, 1fr));
      gap: 12px;
    }

    button,
    img {
      width: 100%;
      border-radius: var(--velo-radius-small);
      background: var(--velo-ground);
    }

    button {
      padding: 0;
    }

    img {
      display: block;
      aspect-ratio: 1;
      object-fit: cover;
    }
  `,
})
export class MarkOptionPopoverPage {
  private readonly navigation = inject(Navigation);
  private readonly screen = this.navigation.here();

  readonly detail = input.required<readonly MarkOption[]>();

  /** Without an answer the mark stays as it was. */
  close(id?: string | number) {
    // Called without an argument it hands over undefined, which stands for "nothing chosen".
    // Whoever receives the answer should compare with undefined.
    return this.navigation.leave(this.screen, id);
  }
}
