/*
 * Shows a notice of which just the id is known. It loads the parents' notices, keeps those with
 * that id and brings them to the common form for the template. Until the reply is there, or if
 * nothing matches, the popover shows its frame and heading alone.
 */
import { Component, computed, inject, input } from '@angular/core';
import { PopoverFrame } from '../../../components/popover-frame';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { NoticeProvider } from '../../../services/notice-provider';
import { NoticeText } from '../notice-text';
import { noticeOf } from '../parent-notice';

/** A notice to parents, found by its id. */
@Component({
  selector: 'app-popoveremployee',
  imports: [NoticeText, PopoverFrame, TextPipe],
  template: `
    <app-popover-frame quiet [title]="'popoveremployee.title' | text">
      @for (notice of notices(); track $index) {
        <app-notice-text
          [labels]="labels"
          [title]="notice.notice_title"
          [description]="notice.notice_description"
          [rows]="[
            ['popoveremployee.Notice_Date' | text, notice.notice_date],
            ['popoveremployee.notice_file_path' | text, notice.notice_file_path],
          ]"
        />
      }
    </app-popover-frame>
  `,
})
export class PopoveremployeePage {
  private readonly httpProvider = inject(NoticeProvider);
  readonly notice_id = input.required<string | number>();

  /**
   * The request does not carry the id: the whole list is fetched, and the choice is made in
   * `notices`.
   */
  private readonly pnoticeList = loaded({
    ask: ({ uniqueid, access_token }) => this.httpProvider.getParentData(uniqueid, access_token),
    failure: 'silent',
    crash: ['error in popoveremplouee ', ''],
  });
  /**
   * Ids are compared as texts, since the input may be a number or a text: 12 matches '12'. The
   * result is a list, not a single notice, so the template needs no case for a missing one; if two
   * entries share the id, both show.
   */
  protected readonly notices = computed(() =>
    entriesOf(this.pnoticeList.value()?.parent_notice)
      .filter((notice) => String(notice.notice_id) === String(this.notice_id()))
      .map(noticeOf),
  );
  /**
   * Date and file have no label here: the template passes them as rows, with labels already
   * translated.
   */
  protected readonly labels = {
    title: 'popoveremployee.Title',
    description: 'popoveremployee.Description',
  } as const;
}
