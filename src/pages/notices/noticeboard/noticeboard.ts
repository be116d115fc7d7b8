/*
 * Shows students their own notices and the general ones, which come from two separate requests.
 * `noticeList` brings the first; `noticeListall` is asked for when the board reports that the
 * general tab was opened. Each list carries its own state, so one can fail while the other shows.
 * Taps in both tabs open the same popover.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { NoticeProvider } from '../../../services/notice-provider';
import { generalNotices } from '../general-notices';
import { NoticeBoard } from '../notice-board';
import { noticeOpener } from '../notice-opener';

/** The notice board of students. */
@Component({
  selector: 'app-noticeboard',
  imports: [IonContent, NoticeBoard, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'noticeboard.title' | text" />

    <ion-content [scrollY]="false">
      <app-notice-board
        [labels]="['noticeboard.student' | text, 'noticeboard.general' | text]"
        [emptyText]="'noticeboard.no_notice' | text"
        [own]="{
          notices: noticeList.value()?.notice,
          isEmpty: noticeList.value()?.status === '400',
          from: noticeList,
        }"
        [general]="{
          notices: noticeListall.value()?.notice,
          isEmpty: noticeListall.value()?.status === '400',
          from: noticeListall,
        }"
        (ownOpened)="openPopoverstu($event)"
        (generalOpened)="openPopoverstu($event)"
        (generalShown)="noticeListall.show()"
      />
    </ion-content>
  `,
})
export class NoticeboardPage {
  private readonly httpProvider = inject(NoticeProvider);

  /**
   * The template takes a reply with status '400' to mean that there are no notices. The comparison
   * is with a text, so a number 400 would not count.
   */
  protected readonly noticeList = loaded({
    ask: ({ uniqueid, access_token }) => this.httpProvider.getJsonData(uniqueid, access_token),
    crash: ['error in notification ', 'getJson data'],
  });
  /**
   * The template calls `show()` each time the general tab is opened or tapped again, and each call
   * loads the list anew. Where the page was opened with `hasNews`, the list is wanted from the
   * start, without a tap.
   */
  protected readonly noticeListall = generalNotices();
  protected readonly openPopoverstu = noticeOpener();
}
