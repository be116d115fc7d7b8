import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { studentOf } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { type BookIssue, LibraryProvider } from '../../../services/library-provider';
import { BookList } from '../book-list';
import { LoanCard } from '../loan-card';

/** The books that the user has borrowed, or a parent's child, and all that there are. */
@Component({
  selector: 'app-library',
  imports: [
    BookList,
    EmptyNote,
    IonContent,
    LoanCard,
    PageHeader,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './library.html',
})
export class LibraryPage {
  private readonly dlib = inject(LibraryProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  protected readonly libraryList = loaded({
    ask: (user) => this.dlib.getIssuedBooks(user),
    crash: ['error in library', 'checkuser'],
  });

  /** The catalogue is long: it waits until somebody wants to see it. */
  private readonly showsBooks = signal<true | undefined>(undefined);
  protected readonly bookList = loaded({
    params: this.showsBooks,
    ask: (user) => this.dlib.getBookData(studentOf(user), user.access_token),
    failure: 'stay',
  });

  protected getBookData() {
    this.showsBooks.set(true);
    this.bookList.reload();
  }

  protected issueDetail({ id }: BookIssue) {
    return this.server.whenOnline(() => this.navigation.push('IssueDetailPage', { id }));
  }
}
