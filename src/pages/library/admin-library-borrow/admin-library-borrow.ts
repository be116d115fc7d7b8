import { Component, input } from '@angular/core';
import { Detail, Details } from '../../../components/details';
import { PopoverFrame } from '../../../components/popover-frame';
import { TextPipe } from '../../../core/texts';
import type { BorrowRecord } from '../../../services/admin-dashboard/library';
import { ReturnedMark } from '../returned-mark';

/** Who has borrowed a book, and until when. */
@Component({
  selector: 'app-admin-library-borrow',
  imports: [Detail, Details, PopoverFrame, ReturnedMark, TextPipe],
  template: `
    <app-popover-frame [title]="'admin_library.header' | text">
      <app-details
        [rows]="[
          ['admin_library.name' | text, data().borrowed_user_name],
          ['admin_library.Type' | text, data().user_type],
          ['admin_library.book' | text, data().book_name],
          ['admin_library.subject' | text, data().subject],
          ['admin_library.issue' | text, data().issue_date],
          ['admin_library.due' | text, data().due_date],
        ]"
      >
        <div [appDetail]="'admin_library.return' | text">
          <app-returned-mark [loan]="data()" />
        </div>
      </app-details>
    </app-popover-frame>
  `,
})
export class AdminLibraryBorrowPage {
  readonly data = input.required<BorrowRecord>();
}
