import { Component, ElementRef, afterNextRender, inject, input, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import Panzoom, { type PanzoomObject } from '@panzoom/panzoom';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';

/** A picture over the whole screen. Two fingers or a double tap zoom it. */
@Component({
  selector: 'app-picture-view',
  imports: [IonIcon, TextPipe],
  template: `
    <div (wheel)="panzoom.zoomWithWheel($event)">
      <img
        #picture
        [src]="address()"
        [alt]="'general.photo' | text"
        (dblclick)="zoomOrReset($event)"
      />
    </div>
    <button
      type="button"
      [attr.aria-label]="'complain-details.close' | text"
      (click)="navigation.leave(screen)"
    >
      <ion-icon name="close" aria-hidden="true" />
    </button>
  `,
  styleUrl: './picture.css',
})
export class PicturePage {
  protected readonly navigation = inject(Navigation);
  protected readonly screen = this.navigation.here();

  readonly address = input.required<string>();

  private readonly picture = viewChild.required<ElementRef<HTMLElement>>('picture');
  protected panzoom!: PanzoomObject;

  constructor() {
    afterNextRender(() => {
      this.panzoom = Panzoom(this.picture().nativeElement, {
        contain: 'outside',
        maxScale: 5,
        minScale: 1,
        panOnlyWhenZoomed: true,
      });
    });
  }

  protected zoomOrReset(tap: MouseEvent) {
    if (this.panzoom.getScale() > 1) this.panzoom.reset();
    else this.panzoom.zoomToPoint(2.5, tap, { animate: true });
  }
}
