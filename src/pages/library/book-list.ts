import { Component, computed, inject, input, signal } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { EmptyNote } from '../../components/empty-note';
import { ListEnd, unroll } from '../../components/list-end';
import { SearchField, hasText } from '../../components/search-field';
import { Navigation } from '../../core/navigation';
import { Server } from '../../core/server';
import { TextPipe } from '../../core/texts';
import type { BookList as BookListReply, BookRecord } from '../../services/library-provider';

/** The institute's catalogue, to be searched. A tap opens a book. */
@Component({
  selector: 'app-book-list',
  imports: [EmptyNote, IonItem, IonLabel, IonList, ListEnd, SearchField, TextPipe],
  template: `
    <app-search-field [label]="'library.search' | text" (searched)="searchTerm.set($event)" />
    @if (items(); as items) {
      @if (items.length) {
        <ion-list>
          @for (book of rows.shown(); track $index) {
            <ion-item button detail (click)="bookdetail(book)">
              <ion-label class="ion-text-wrap">{{ book.title }}</ion-label>
            </ion-item>
          }
        </ion-list>
        <app-list-end [list]="rows" />
      } @else {
        <app-empty-note [text]="'library.no_books_found' | text" icon="book" />
      }
    }
  `,
  styles: `
    ion-list {
      margin-top: var(--velo-space);
    }
  `,
})
export class BookList {
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  /** Undefined until the server has answered. */
  readonly reply = input.required<BookListReply | undefined>();
  /** Where the text is looked for. */
  readonly fields = input.required<readonly (keyof BookRecord)[]>();

  protected readonly searchTerm = signal('');
  protected readonly items = computed(() => {
    const matches = (book: BookRecord) =>
      this.fields().some((field) => hasText(book[field], this.searchTerm()));
    return this.reply() && (this.reply()!.book_list ?? []).filter(matches);
  });

  protected readonly rows = unroll(() => this.items());

  protected bookdetail(item: BookRecord) {
    return this.server.whenOnline(() => this.navigation.push('BookDetailPage', { item }));
  }
}
