import {
  Component,
  DestroyRef,
  ElementRef,
  afterNextRender,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TextPipe } from '../../core/texts';

/** A text of any length. Of a long one the beginning shows, until the user asks for all. */
@Component({
  selector: 'app-long-text',
  imports: [IonButton, TextPipe],
  template: `
    <p #paragraph [class.cut]="!isWhole()"><ng-content /></p>
    @if (isLong() && !isWhole()) {
      <ion-button size="small" fill="clear" (click)="isWhole.set(true)">
        {{ 'admin_events.show_all' | text }}
      </ion-button>
    }
  `,
  styles: `
    p {
      margin: 0;
      white-space: pre-line;
    }

    .cut {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 6;
    }

    /* Its words begin where the text does. */
    ion-button {
      --padding-start: 0;
      --padding-end: 0;
      min-height: 44px;
      margin: 0;
    }
  `,
})
export class LongText {
  protected readonly isWhole = signal(false);
  protected readonly isLong = signal(false);
  private readonly paragraph = viewChild.required<ElementRef<HTMLElement>>('paragraph');

  constructor() {
    // On a phone that is turned, it takes more lines or fewer.
    const observer = new ResizeObserver(() => {
      const { scrollHeight, clientHeight } = this.paragraph().nativeElement;
      this.isLong.set(scrollHeight > clientHeight);
    });
    inject(DestroyRef).onDestroy(() => observer.disconnect());
    afterNextRender(() => observer.observe(this.paragraph().nativeElement));
  }
}
