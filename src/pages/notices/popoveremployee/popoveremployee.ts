import { Component, computed, inject, input } from '@angular/core';
import { Detail, Details } from '../../../components/details';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { PopoverFrame } from '../../../components/popover-frame';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { NoticeProvider } from '../../../services/notice-provider';
import { noticeOf } from '../parent-notice';

/** A notice to parents, found by its id. */
@Component({
  selector: 'app-popoveremployee',
  imports: [Detail, Details, FormattedText, PopoverFrame, TextPipe],
  template: `
    <app-popover-frame [title]="'popoveremployee.title' | text">
      @for (notice of notices(); track $index) {
        <app-details [rows]="[['popoveremployee.Title' | text, notice.notice_title]]">
          <div [appDetail]="'popoveremployee.Description' | text">
            <app-formatted-text [html]="notice.notice_description" />
          </div>
          <div [appDetail]="'popoveremployee.Notice_Date' | text">{{ notice.notice_date }}</div>
          <div [appDetail]="'popoveremployee.notice_file_path' | text">
            {{ notice.notice_file_path }}
          </div>
        </app-details>
      }
    </app-popover-frame>
  `,
})
export class PopoveremployeePage {
  private readonly httpProvider = inject(NoticeProvider);
  readonly notice_id = input.required<string | number>();

  private readonly pnoticeList = loaded({
    ask: ({ uniqueid, access_token }) => this.httpProvider.getParentData(uniqueid, access_token),
    failure: 'silent',
    crash: ['error in popoveremplouee ', ''],
  });
  protected readonly notices = computed(() =>
    entriesOf(this.pnoticeList.value()?.parent_notice)
      .filter((notice) => String(notice.notice_id) === String(this.notice_id()))
      .map(noticeOf),
  );
}
