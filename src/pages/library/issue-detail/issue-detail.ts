import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Detail, Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { loaded } from '../../../core/loaded';
import { signedIn } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { LibraryProvider } from '../../../services/library-provider';
import { ReturnedMark } from '../returned-mark';

/** One borrowed book. Only students read of their fines. */
@Component({
  selector: 'app-issue-detail',
  imports: [Detail, Details, IonContent, PageHeader, ReturnedMark, TextPipe],
  templateUrl: './issue-detail.html',
})
export class IssueDetailPage {
  private readonly dlib = inject(LibraryProvider);

  readonly id = input.required<string | number>();

  private readonly user = signedIn();
  protected readonly isStudent = computed(() => this.user()?.user_type === 'Student');

  private readonly libraryList = loaded({ ask: (user) => this.dlib.getIssuedBooks(user) });
  protected readonly issues = computed(() =>
    (this.libraryList.value()?.borrow_book_details ?? []).filter(
      ({ id }) => String(id) === String(this.id()),
    ),
  );
}
