/*
 * Loads the institute's notices for administrators, and opens the form for a new one or a popover
 * for one that is there. `noticeList` holds the reply, and `notices` unrolls its `data` for the
 * template. The popover gets `noticeList` itself beside the tapped record, so what is done there
 * concerns the same list that this page shows.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FileRow } from '../../../components/file-row';
import { FloatingButton } from '../../../components/floating-button';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { type TextKey, TextPipe, Texts } from '../../../core/texts';
import {
  AdminNoticeProvider,
  type AdminNoticeRecord,
} from '../../../services/admin-notice-provider';
import { audiences } from '../audiences';

/** All notices of the institute, also those that are switched off. */
@Component({
  selector: 'app-admin-notice',
  imports: [
    EmptyNote,
    FileRow,
    FloatingButton,
    FormattedText,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    Status,
    SwitchInstituteComponent,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-notice.html',
})
export class AdminNoticePage {
  private readonly notice = inject(AdminNoticeProvider);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);

  /**
   * The form is pushed over this page and leads back to it after saving. `onEnter` ties the
   * request to entering the page, so that the list can show what was saved.
   */
  protected readonly noticeList = loaded({
    ask: ({ uniqueid, access_token }) => this.notice.getAdminNoticeDetails(uniqueid, access_token),
    onEnter: true,
  });
  protected readonly notices = unroll(() => this.noticeList.value()?.data);

  /**
   * The counterpart of `isActive` in the popover: whatever is not 1 or '1' is off, also a missing
   * status. Both must follow the same rule, or card and button would disagree.
   */
  protected isOff({ is_status }: AdminNoticeRecord) {
    return String(is_status) !== '1';
  }

  /**
   * For `S` this gives the text of `adminnotice.student`, a middle dot and the day. A code that
   * `audiences` lacks yields undefined, and the day stands alone; hence the wider type, as the
   * map's own type promises a text for each code.
   */
  protected audienceAndDay({ notice_user_type, notice_date }: AdminNoticeRecord) {
    // Servers may know others.
    const audience: TextKey | undefined = audiences[notice_user_type];
    // Between its marks the day is not turned round by Arabic words beside it.
    return audience ? `${this.texts.get(audience)} \u00b7 \u2068${notice_date}\u2069` : notice_date;
  }

  /**
   * Nothing is passed along, so the form finds no record and treats the notice as new.
   */
  protected create() {
    return this.navigation.push('AdminNoticeCreatePage');
  }

  /**
   * `data` is the record as it was when tapped; `list` is the live one, in which the popover finds
   * the same notice again by its id after a reload.
   */
  protected openPopoverNotice(data: AdminNoticeRecord) {
    return this.navigation.openPopover(
      'AdminNoticePopOverPage',
      { data, list: this.noticeList },
      { cssClass: 'custom-popover' },
    );
  }
}
