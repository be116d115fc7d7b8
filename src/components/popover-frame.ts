import { Component, ElementRef, afterNextRender, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Navigation } from '../core/navigation';
import { TextPipe } from '../core/texts';

/**
 * A popover's title with the way out, over what is placed inside. Where it only tells what kind of
 * record it is, `quiet` makes it small: the record's own title leads, an `h3` inside.
 */
@Component({
  selector: 'app-popover-frame',
  imports: [IonButton, IonIcon, TextPipe],
  template: `
    <header>
      <h2>{{ title() }}</h2>
      <ion-button
        fill="clear"
        data-way-back
        [attr.aria-label]="'complain-details.close' | text"
        (click)="navigation.goBackFrom(screen)"
      >
        <ion-icon slot="icon-only" name="close" aria-hidden="true" />
      </ion-button>
    </header>
    <ng-content />
  `,
  styles: `
    :host {
      display: grid;
      /* Something wide inside must not widen all of it. */
      grid-template-columns: minmax(0, 1fr);
      gap: var(--velo-space);
      padding: 8px var(--velo-space) var(--velo-space);
    }

    header {
      display: flex;
      gap: 8px;
      align-items: center;
      margin-inline-end: -12px;
    }

    h2 {
      flex: 1;
      min-width: 0;
      margin: 0;
      overflow-wrap: anywhere;
      font-size: var(--velo-text-large);
      font-weight: 650;
    }

    :host([quiet]) {
      gap: 12px;
    }

    :host([quiet]) header {
      margin-bottom: -12px;
    }

    :host([quiet]) h2 {
      color: var(--velo-ink-soft);
      font-size: var(--velo-text-small);
    }

    :host([quiet]) ::ng-deep h3 {
      margin: 0;
      overflow-wrap: anywhere;
      font-size: var(--velo-text-large);
      font-weight: 650;
    }
  `,
})
export class PopoverFrame {
  protected readonly navigation = inject(Navigation);
  protected readonly screen = this.navigation.here();

  readonly title = input.required<string>();

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    afterNextRender(() => {
      // Screen readers then announce a window with this name.
      const popover = nativeElement.closest('ion-popover');
      popover?.setAttribute('role', 'dialog');
      popover?.setAttribute('aria-label', this.title());
    });
  }
}
