import {
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  effect,
  inject,
  viewChild,
} from '@angular/core';
import { Navigation, type Opened } from '../../core/navigation';
import { Notes } from '../../core/notes';
import { freeHeight } from './free-height';

/** What works also while the screen is covered: its ways out, and messages above the cover. */
const free = '[data-way-back], ion-alert, ion-action-sheet';

/** Shows what the app is waiting for, and short notes, above everything else. */
@Component({
  selector: 'app-notes-view',
  templateUrl: './notes-view.html',
  styleUrl: './notes-view.css',
})
export class NotesView {
  private readonly navigation = inject(Navigation);
  protected readonly notes = inject(Notes);
  private readonly waits = computed(() => {
    const beneath = this.navigation.stack().slice(0, -1);
    const isShown = (screen: Opened) => this.navigation.isOpen(screen) && !beneath.includes(screen);
    return this.notes.waiting().filter(({ screen }) => !screen || isShown(screen));
  });
  protected readonly waiting = computed(() => this.waits().findLast(({ text }) => text));
  protected readonly isBusy = computed(() => this.waits().length > 0);

  private readonly toasts = viewChild.required<ElementRef<HTMLElement>>('toasts');

  constructor() {
    this.coverFromKeys();
    afterRenderEffect((onCleanup) => {
      // The next screen has its own buttons.
      this.navigation.stack();
      if (!this.notes.shown().length) return;
      const { nativeElement } = this.toasts();
      const place = () => {
        nativeElement.style.bottom = `${freeHeight(nativeElement.offsetHeight)}px`;
      };
      place();
      // Some come only with an answer of the server.
      const placing = setInterval(place, 500);
      onCleanup(() => clearInterval(placing));
    });
  }

  /**
   * A tap beside the indicator closes it, unless the form beneath is being sent. On the screen's way
   * back it goes back, too: there may be no other way out of a dead network.
   */
  protected tapBeside({ clientX, clientY }: MouseEvent) {
    this.notes.closeWaiting();
    document
      .elementsFromPoint(clientX, clientY)
      .find((element) => !element.closest('app-notes-view'))
      ?.closest<HTMLElement>('[data-way-back]')
      ?.click();
  }

  /** What is being sent can't be changed with a keyboard either. */
  private coverFromKeys() {
    const isLocked = computed(() => this.waiting()?.closable === false);
    effect(() => {
      if (isLocked()) (document.activeElement as HTMLElement | null)?.blur();
    });
    addEventListener(
      'keydown',
      (press) => {
        const isFree = press.key === 'Tab' || (press.target as Element).closest(free);
        if (!isLocked() || isFree) return;
        press.preventDefault();
        press.stopPropagation();
      },
      { capture: true },
    );
  }
}
