/*
 * Shows a button that opens a panel above it and fills that panel with a picker from
 * emoji-picker-element. Opening renders an empty div; an effect finds it through the view query
 * and appends a new picker, whose clicks leave as `picked`. Closing removes the div with the
 * picker in it, so every opening builds another one.
 */
import { Component, ElementRef, effect, inject, output, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';

/** A button with all emoji above it. */
@Component({
  selector: 'app-emoji-picker',
  imports: [IonIcon, TextPipe],
  template: `
    @if (toggled()) {
      <div #panel></div>
    }
    <button
      type="button"
      [attr.aria-expanded]="toggled()"
      [attr.aria-label]="'chat.emoji' | text"
      (click)="toggled.set(!toggled())"
    >
      <ion-icon name="md-happy" aria-hidden="true" />
    </button>
  `,
  styles: `
    button {
      display: grid;
      place-content: center;
      width: 48px;
      height: 48px;
      background: none;
      color: var(--velo-ink-soft);
      font-size: var(--velo-icon);
    }

    div {
      position: absolute;
      inset-inline: 8px;
      bottom: calc(100% + 8px);
      overflow: hidden;
      height: min(320px, 45vh);
      border-radius: var(--velo-radius);
      background: var(--velo-paper);
      box-shadow: var(--velo-shadow-high);
    }

    div ::ng-deep emoji-picker {
      --border-size: 0;
      --indicator-color: var(--ion-color-primary);
      --input-border-radius: var(--velo-radius);
      width: 100%;
      height: 100%;
    }
  `,
  host: { '(document:pointerup)': 'closeFor($event)' },
})
export class EmojiPicker {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly picked = output<string>();

  protected readonly toggled = inject(Navigation).opensWithin();
  private readonly panel = viewChild<ElementRef<HTMLElement>>('panel');

  constructor() {
    // The query gives undefined while the panel is closed and a new element after each opening.
    // The effect runs on both changes and has work to do only for the second.
    effect(() => {
      const panel = this.panel()?.nativeElement;
      if (panel) void this.fill(panel);
    });
  }

  private async fill(panel: HTMLElement) {
    // Imported here so that the library is fetched on the first opening, not with the page. Later
    // openings get the module already loaded.
    const { Picker } = await import('emoji-picker-element');
    const picker = new Picker({ dataSource: 'assets/emoji/data.json' });
    picker.className = 'light';
    picker.addEventListener('emoji-click', ({ detail }) => {
      // Custom emoji come without `unicode`, and there is no text to emit for them.
      if (detail.unicode) this.picked.emit(detail.unicode);
    });
    panel.append(picker);
  }

  /** A tap elsewhere closes it first: one on the page's arrow then leaves the chat at once. */
  protected closeFor({ target }: Event) {
    // The button counts as inside. Otherwise `pointerup` would close the panel and the `click`
    // that follows would open it again.
    if (!this.element.contains(target as Node)) this.toggled.set(false);
  }
}
