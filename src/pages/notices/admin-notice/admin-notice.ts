import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FileRow } from '../../../components/file-row';
import { FloatingButton } from '../../../components/floating-button';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import {
  AdminNoticeProvider,
  type AdminNoticeRecord,
} from '../../../services/admin-notice-provider';

/** All notices of the institute, also those that are switched off. */
@Component({
  selector: 'app-admin-notice',
  imports: [
    EmptyNote,
    FileRow,
    FloatingButton,
    FormattedText,
    IonContent,
    PageHeader,
    RecordCard,
    Status,
    SwitchInstituteComponent,
    TextPipe,
  ],
  templateUrl: './admin-notice.html',
})
export class AdminNoticePage {
  private readonly notice = inject(AdminNoticeProvider);
  private readonly navigation = inject(Navigation);

  protected readonly noticeList = loaded({
    ask: ({ uniqueid, access_token }) => this.notice.getAdminNoticeDetails(uniqueid, access_token),
    onEnter: true,
  });

  protected isOff({ is_status }: AdminNoticeRecord) {
    return String(is_status) !== '1';
  }

  protected create() {
    return this.navigation.push('AdminNoticeCreatePage');
  }

  protected async openPopoverNotice(data: AdminNoticeRecord) {
    const answer = await this.navigation.openPopover(
      'AdminNoticePopOverPage',
      { data },
      { cssClass: 'custom-popover' },
    );
    if (answer === 'changed') this.noticeList.reload();
  }
}
