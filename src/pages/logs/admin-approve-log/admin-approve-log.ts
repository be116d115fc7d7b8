import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Decision } from '../../../components/decision';
import { EmptyNote } from '../../../components/empty-note';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status, type Tone } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { loaded } from '../../../core/loaded';
import { signedIn } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { CourseProvider } from '../../../services/course-provider';
import { readMark } from '../../../services/read-mark';

/** What was noted about the institute's students. An administrator decides whether others read it. */
@Component({
  selector: 'app-admin-approve-log',
  imports: [
    Decision,
    EmptyNote,
    FormattedText,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    Status,
    SwitchInstituteComponent,
    TextPipe,
  ],
  templateUrl: './admin-approve-log.html',
})
export class AdminApproveLogPage {
  private readonly dcourse = inject(CourseProvider);
  private readonly stuDash = inject(AdminDashboardProvider);

  protected readonly log = loaded({
    ask: ({ uniqueid, access_token }) => this.dcourse.getLogDetail(uniqueid, '0', access_token),
    crash: ['error in ', ''],
  });
  protected readonly rows = unroll(() => this.log.value()?.log_list);
  private readonly user = signedIn();
  protected readonly decides = computed(
    () => this.user()?.dynamic_menu_details?.visitor_settings?.log_approve === 'enabled',
  );
  protected readonly tones: Record<string, Tone> = { Approved: 'good', Disapproved: 'bad' };

  protected readonly onapprove = submission({
    kind: 'log',
    about: (_: '1' | '2', log_id: string | number) => log_id,
    source: this.log,
    ask: ({ uniqueid, access_token }, status: '1' | '2', log_id: string | number) =>
      this.stuDash.PostApproveLog({ user_id: uniqueid, log_id, status }, access_token),
    told: 'silent',
  });

  constructor() {
    void readMark('logcount', '17')();
  }
}
