/*
 * Shows parents their own notices and the general ones, from two separate requests. The parents'
 * entries may come under shorter names, so they pass through `noticeOf` before the board gets
 * them. The general list is asked for when its tab is opened. Unlike on the students' board, each
 * tab opens a popover of its own, and the two take their fields under different names.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import { type NoticeEntry, NoticeProvider } from '../../../services/notice-provider';
import { generalNotices } from '../general-notices';
import { NoticeBoard } from '../notice-board';
import { noticeOf } from '../parent-notice';

/** The notice board of parents and applicants. */
@Component({
  selector: 'app-pnoticeboard',
  imports: [IonContent, NoticeBoard, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'pnoticeboard.title' | text" />

    <ion-content [scrollY]="false">
      <app-notice-board
        [labels]="['pnoticeboard.Parent' | text, 'pnoticeboard.General' | text]"
        [emptyText]="'pnoticeboard.No_Notice' | text"
        [own]="{
          notices: parentNotices(),
          isEmpty: pnoticeList.value()?.status === '400',
          from: pnoticeList,
        }"
        [general]="{
          notices: noticeListall.value()?.notice,
          isEmpty: noticeListall.value()?.status === '400',
          from: noticeListall,
        }"
        (ownOpened)="openPopoverparent($event)"
        (generalOpened)="openPopoverall($event)"
        (generalShown)="noticeListall.show()"
      />
    </ion-content>
  `,
})
export class PnoticeboardPage {
  private readonly httpProvider = inject(NoticeProvider);
  private readonly navigation = inject(Navigation);

  /**
   * The template hands this to the board as `from`, but takes the notices from `parentNotices`.
   * Whether the list is empty is read from the status '400' here, not from the converted entries.
   */
  protected readonly pnoticeList = loaded({
    ask: ({ uniqueid, access_token }) => this.httpProvider.getParentData(uniqueid, access_token),
    crash: ['error in  pnotice board', ''],
  });
  /**
   * The board reads `notice_title`, `notice_date` and `notice_description`; an entry with just
   * `title`, `date` and `description` would show up blank without this step.
   */
  protected readonly parentNotices = computed(() =>
    entriesOf(this.pnoticeList.value()?.parent_notice).map(noticeOf),
  );
  /**
   * These go to the board as they come, since they already have the long names.
   */
  protected readonly noticeListall = generalNotices();

  /**
   * Undoes the renaming of `noticeOf`, as this popover takes the short names: `notice_title` goes
   * out as `title`, `notice_date` as `date`. The file path keeps its name.
   */
  protected openPopoverparent(notice: NoticeEntry) {
    const { notice_title, notice_date, notice_description, notice_file_path } = notice;
    return this.navigation.openPopover(
      'PopoverparentPage',
      { title: notice_title, date: notice_date, description: notice_description, notice_file_path },
      { cssClass: 'custom-popover' },
    );
  }

  /**
   * Here the long names stay, because they are the inputs of `PopoverallPage`. Three of them are
   * required there, so a key under another name would leave one unset and reading it would throw.
   */
  protected openPopoverall(notice: NoticeEntry) {
    const { notice_title, notice_date, notice_description, notice_file_path } = notice;
    return this.navigation.openPopover(
      'PopoverallPage',
      { notice_title, notice_date, notice_description, notice_file_path },
      { cssClass: 'custom-popover' },
    );
  }
}
