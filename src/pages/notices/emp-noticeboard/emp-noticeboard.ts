/*
 * Shows employees their own notices and the general ones, both taken from a single reply. `own`
 * and `general` each pick one array out of `empNoticeList`, and `listOf` gives it the shape that
 * the notice board takes. As they share one source, they load and fail together. The board's
 * `generalShown` is left unused, since the general list has no request of its own.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { type NoticeEntry, NoticeProvider } from '../../../services/notice-provider';
import { NoticeBoard } from '../notice-board';
import { noticeOpener } from '../notice-opener';

/** The notice board of employees. Both lists come together. */
@Component({
  selector: 'app-emp-noticeboard',
  imports: [IonContent, NoticeBoard, PageHeader, SwitchInstituteComponent, TextPipe],
  template: `
    <app-page-header [title]="'emp_noticeboard.title' | text" />

    <ion-content [scrollY]="false">
      <app-notice-board
        [labels]="['emp_noticeboard.Employee' | text, 'emp_noticeboard.General' | text]"
        [emptyText]="'emp_noticeboard.No_Notice' | text"
        [own]="own()"
        [general]="general()"
        (ownOpened)="openPopoverEmployee($event)"
        (generalOpened)="openPopoverEmployee($event)"
      />
    </ion-content>

    <app-switch-institute />
  `,
})
export class EmpNoticeboardPage {
  private readonly httpProvider = inject(NoticeProvider);

  private readonly empNoticeList = loaded({
    ask: ({ uniqueid, access_token }) => this.httpProvider.getEmpNoticeData(uniqueid, access_token),
    offline: 'ask',
    crash: ['error in emp notice ', 'getEmpNoticeData'],
  });
  protected readonly own = computed(() =>
    this.listOf(this.empNoticeList.value()?.notice?.employee_notice),
  );
  protected readonly general = computed(() =>
    this.listOf(this.empNoticeList.value()?.notice?.general_notice),
  );

  /**
   * One opener serves both tabs, as their entries have the same type.
   */
  protected readonly openPopoverEmployee = noticeOpener();

  /**
   * `isEmpty` needs a reply as well as a length of 0. Without the first condition the note that
   * there are no notices would already show while the request is under way. `from` is the same
   * object for both lists, so the board sees one state for the two.
   */
  private listOf(list: NoticeEntry[] | null | undefined) {
    const notices = entriesOf(list);
    const from = this.empNoticeList;
    return { notices, isEmpty: !!from.value() && !notices.length, from };
  }
}
