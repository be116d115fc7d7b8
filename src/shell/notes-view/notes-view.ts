import { Component, computed, inject } from '@angular/core';
import { Navigation } from '../../core/navigation';
import { Notes } from '../../core/notes';

/** Shows what the app is waiting for, and short notes, above everything else. */
@Component({
  selector: 'app-notes-view',
  templateUrl: './notes-view.html',
  styleUrl: './notes-view.css',
})
export class NotesView {
  private readonly navigation = inject(Navigation);
  protected readonly notes = inject(Notes);
  private readonly waits = computed(() =>
    this.notes.waiting().filter(({ screen }) => !screen || this.navigation.isOpen(screen)),
  );
  protected readonly waiting = computed(() => this.waits().findLast(({ text }) => text));
  protected readonly isBusy = computed(() => this.waits().length > 0);

  /** A tap beside the indicator closes it. On the way back of a screen that loads it goes back, too. */
  protected close({ clientX, clientY }: MouseEvent) {
    const isSending = this.waits().some(({ sends }) => sends);
    this.notes.closeWaiting();
    if (isSending) return;
    document
      .elementsFromPoint(clientX, clientY)
      .find((element) => !element.closest('app-notes-view'))
      ?.closest<HTMLElement>('app-page-header [slot="start"] > ion-button')
      ?.click();
  }
}
