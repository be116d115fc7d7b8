import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { TextPipe } from '../../../core/texts';
import type { BookRecord } from '../../../services/library-provider';

/** A title of the catalogue, as the list has it. */
@Component({
  selector: 'app-book-detail',
  imports: [Details, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'book_details.title' | text" />
    <ion-content>
      <app-details
        class="app-card"
        [rows]="[
          ['book_details.isbn' | text, item().isbn],
          ['book_details.Subject' | text, item().subject],
          ['book_details.Title' | text, item().title],
          ['book_details.publisher' | text, item().publisher],
          ['book_details.edition' | text, item().edition],
          ['book_details.copy' | text, item().copy],
          ['book_details.copies_available' | text, item().copy_available],
          ['book_details.author_name' | text, item().author_name],
        ]"
      />
    </ion-content>
  `,
})
export class BookDetailPage {
  readonly item = input.required<BookRecord>();
}
