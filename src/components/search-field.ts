import { Component, debounced, effect, input, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';

/** Whether what a record tells has the text that was `searched`. It may be a number, or missing. */
export function hasText(told: string | number | null | undefined, searched: string) {
  return String(told ?? '')
    .toLowerCase()
    .includes(searched);
}

/**
 * Searches a list that is there already:
 * `<app-search-field [label]="'library.search' | text" (searched)="searchTerm.set($event)" />`.
 * The text comes once typing has paused, in small letters and without the blank that the keyboards of
 * phones put after each word.
 */
@Component({
  selector: 'app-search-field',
  imports: [IonIcon, IonInput],
  template: `
    <ion-input
      type="search"
      [placeholder]="label()"
      [attr.aria-label]="label()"
      enterkeyhint="search"
      (ionInput)="typed.set($event.detail.value ?? '')"
    >
      <ion-icon slot="start" name="search" aria-hidden="true" />
    </ion-input>
  `,
  styles: `
    :host {
      display: block;
      margin: var(--velo-space) var(--velo-space) 0;
    }
  `,
})
export class SearchField {
  readonly label = input.required<string>();
  readonly searched = output<string>();

  protected readonly typed = signal('');
  private readonly paused = debounced(this.typed, 700);

  constructor() {
    effect(() => this.searched.emit(this.paused.value().trimEnd().toLowerCase()));
  }
}
