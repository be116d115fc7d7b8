import { DestroyRef, Directive, ElementRef, inject, output } from '@angular/core';

/** Milliseconds after which a touch is no tap any more. */
const patience = 500;

/**
 * Tells of a finger that stays, or of the key that opens menus: `<app-memo (longPress)="select(memo)" />`.
 * The tap with which a long press ends goes nowhere.
 */
@Directive({
  selector: '[longPress]',
  host: {
    '(pointerdown)': 'begin()',
    '(pointerup)': 'end()',
    '(pointercancel)': 'end()',
    '(pointerleave)': 'end()',
    '(contextmenu)': 'press($event)',
  },
})
export class LongPress {
  readonly longPress = output();

  private timer?: ReturnType<typeof setTimeout>;
  private isDown = false;
  /** The tap that ends it is still to come. */
  private isPressed = false;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.end());
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    // Before anything inside hears of it.
    nativeElement.addEventListener('click', (tap) => this.swallow(tap), { capture: true });
  }

  protected begin() {
    this.isPressed = false;
    this.isDown = true;
    this.timer = setTimeout(() => this.tell(), patience);
  }

  protected end() {
    this.isDown = false;
    clearTimeout(this.timer);
  }

  /** Phones that open a menu on a long press tell of it in this way, some before the time is over. */
  protected press(event: Event) {
    event.preventDefault();
    clearTimeout(this.timer);
    if (!this.isPressed) this.tell();
  }

  private swallow(tap: Event) {
    if (!this.isPressed) return;
    this.isPressed = false;
    tap.stopPropagation();
  }

  private tell() {
    this.isPressed = this.isDown;
    this.longPress.emit();
  }
}
