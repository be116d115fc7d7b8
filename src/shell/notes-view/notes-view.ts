import { Component, computed, inject } from '@angular/core';
import { Notes } from '../../core/notes';

/** Shows what the app is waiting for, and short notes, above everything else. */
@Component({
  selector: 'app-notes-view',
  templateUrl: './notes-view.html',
  styleUrl: './notes-view.css',
})
export class NotesView {
  protected readonly notes = inject(Notes);
  protected readonly waiting = computed(() => this.notes.waiting().at(-1));
}
