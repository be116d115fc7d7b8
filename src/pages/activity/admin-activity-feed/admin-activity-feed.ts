import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { TextPipe, Texts } from '../../../core/texts';
import {
  type AdminActivityLogFilter,
  InstituteSetupProvider,
} from '../../../services/institute-setup-provider';
import { LogCard } from '../log-card';

/** Who signed in and out, as administrators see it. */
@Component({
  selector: 'app-admin-activity-feed',
  imports: [EmptyNote, FloatingButton, IonContent, LogCard, PageHeader, TextPipe, TryAgain],
  template: `
    <app-page-header [title]="'admin_activity.title' | text" />

    <ion-content>
      @if (activityFeeds.value(); as reply) {
        @if (reply.status === '200') {
          @for (entry of reply.activity_feed_list; track $index) {
            <app-log-card
              [isSignOut]="signOuts[entry.activity_type]"
              [heading]="[entry.user_role, entry.activity_type_name].join(' ')"
              [rows]="[
                ['admin_activity.at' | text, entry.activity_time],
                ['admin_activity.user' | text, entry.user_role],
                ['admin_activity.user1' | text, entry.system_ip],
              ]"
            />
          }
        } @else if (reply.status === '400') {
          <app-empty-note [text]="'Exam_Score_details.No_Data_Found' | text" icon="paper" />
        }
      }
      <app-try-again [list]="activityFeeds" />
      <app-floating-button
        icon="funnel"
        [label]="'parentcomplaint.Choose' | text"
        (click)="openModal()"
      />
    </ion-content>
  `,
})
export class AdminActivityFeedPage {
  private readonly admprofile = inject(InstituteSetupProvider);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);

  /** By the code of the activity. */
  protected readonly signOuts: Record<string, boolean | undefined> = { 1: false, 2: true };

  private readonly filter = signal<AdminActivityLogFilter>({
    user_type: 1,
    batch_id: '',
    department_id: '',
  });
  protected readonly activityFeeds = loaded({
    params: this.filter,
    ask: ({ uniqueid: user_id, access_token }, filter) =>
      this.admprofile.activityFeedApiCall({ ...filter, user_id }, access_token),
    failure: 'stay',
  });

  protected readonly openModal = once(async () => {
    const filter = await this.navigation.openModal(
      'ParentActivityFeedsModalPage',
      { analyzeData: { type: 1, batch_id: '', selected_user_id: '' }, flag: 'admin' },
      { htmlAttributes: { 'aria-label': this.texts.get('parentcomplaint.Choose') } },
    );
    if (filter && 'user_type' in filter) this.filter.set(filter);
  });
}
