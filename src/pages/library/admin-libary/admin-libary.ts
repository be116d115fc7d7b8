import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import type { BorrowRecord } from '../../../services/admin-dashboard/library';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { LibraryProvider } from '../../../services/library-provider';
import { BookList } from '../book-list';
import { LoanCard } from '../loan-card';

/** The institute's books, and who has borrowed which. */
@Component({
  selector: 'app-admin-libary',
  imports: [
    BookList,
    EmptyNote,
    IonContent,
    ListEnd,
    LoanCard,
    PageHeader,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-libary.html',
})
export class AdminLibaryPage {
  private readonly dashboard = inject(AdminDashboardProvider);
  private readonly dlib = inject(LibraryProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  protected readonly data = loaded({
    ask: ({ uniqueid, access_token }) => this.dlib.getBookData(uniqueid, access_token),
    failure: 'stay',
    crash: ['error in library', 'checkuser'],
  });
  /** They follow the books. */
  protected readonly libraryList = loaded({
    params: () => !!this.data.value() || undefined,
    ask: ({ uniqueid, access_token }) =>
      this.dashboard.getBorrowDetails({ user_id: uniqueid }, access_token),
    waiting: false,
  });
  protected readonly loans = unroll(() => this.libraryList.value()?.book_borrowed_details);

  /** Both lists are as old. */
  protected reload() {
    this.data.reload();
    this.libraryList.reload();
  }

  protected issueDetail(data: BorrowRecord) {
    return this.server.whenOnline(() =>
      this.navigation.openPopover(
        'AdminLibraryBorrowPage',
        { data },
        { cssClass: 'custom-popover' },
      ),
    );
  }
}
