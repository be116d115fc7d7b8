import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { TextPipe, Texts } from '../../../core/texts';
import { type ActivityLogFilter, HostelProvider } from '../../../services/hostel-provider';
import { LogCard } from '../log-card';

/** Who signed in and out, as employees see it. */
@Component({
  selector: 'app-parent-activity-feeds',
  imports: [
    EmptyNote,
    FloatingButton,
    IonContent,
    LogCard,
    PageHeader,
    SwitchInstituteComponent,
    TextPipe,
  ],
  template: `
    <app-page-header [title]="'parentcomplaint.AF' | text" />

    <ion-content>
      @for (entry of activityFeeds.value()?.activity_feed_list; track $index) {
        <app-log-card
          [isSignOut]="String(entry.activity_id) === '2'"
          [heading]="[entry.user_name, entry.activity_type].join(' ')"
          [rows]="[
            ['parentcomplaint.at' | text, entry.datetime],
            ['parentcomplaint.ur' | text, entry.user_role],
            ['parentcomplaint.uipa' | text, entry.user_ip_address],
          ]"
        />
      } @empty {
        @if (activityFeeds.value()) {
          <app-empty-note [text]="'Exam_Score_details.No_Data_Found' | text" icon="paper" />
        }
      }
      <app-floating-button
        icon="funnel"
        [label]="'parentcomplaint.Choose' | text"
        (click)="openModal()"
      />
    </ion-content>

    <app-switch-institute />
  `,
})
export class ParentActivityFeedsPage {
  private readonly navigation = inject(Navigation);
  private readonly parentFeed = inject(HostelProvider);
  private readonly texts = inject(Texts);

  protected readonly String = String;

  private readonly filter = signal<ActivityLogFilter>({
    type: 1,
    batch_id: '',
    selected_user_id: '',
  });
  protected readonly activityFeeds = loaded({
    params: this.filter,
    ask: ({ uniqueid: user_id, access_token }, filter) =>
      this.parentFeed.getParentFeeds({ user_id, ...filter }, access_token),
    failure: 'stay',
  });

  protected readonly openModal = once(async () => {
    const filter = await this.navigation.openModal(
      'ParentActivityFeedsModalPage',
      { analyzeData: this.filter(), flag: 'emp' },
      { htmlAttributes: { 'aria-label': this.texts.get('parentcomplaint.Choose') } },
    );
    if (filter && 'type' in filter) this.filter.set(filter);
  });
}
