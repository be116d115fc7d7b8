/*
 * Shows the log of sign-ins and sign-outs as cards and lets the user narrow it down. The filter
 * held by activityFeeds drives both the request and the line of text in the header. The funnel
 * button opens the filter screen with the current filter, and an answer from there replaces it,
 * which changes what the log asks for. The empty note needs a reply, so loading or failing doesn't
 * pass for an empty log.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { TryAgain } from '../../../components/try-again';
import { filtered } from '../../../core/filtered';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { TextPipe, Texts } from '../../../core/texts';
import { HostelProvider } from '../../../services/hostel-provider';
import { LogCard } from '../log-card';

/** Who signed in and out, as employees see it. */
@Component({
  selector: 'app-parent-activity-feeds',
  imports: [
    EmptyNote,
    FloatingButton,
    IonContent,
    ListEnd,
    LogCard,
    PageHeader,
    SwitchInstituteComponent,
    TextPipe,
    TryAgain,
  ],
  template: `
    <app-page-header
      [title]="'parentcomplaint.AF' | text"
      [about]="activityFeeds.filters().about"
    />

    <ion-content>
      @for (entry of rows.shown(); track $index) {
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
      <app-list-end [list]="rows" />
      <app-try-again [list]="activityFeeds" />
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

  /**
   * Templates reach only members of their class, so the global has to be one. It makes the ids 2
   * and '2' alike count as a sign-out; every other id shows as a sign-in.
   */
  protected readonly String = String;

  /**
   * Type 1 with empty ids stands for the whole log, and an empty 'about' means that the header has
   * nothing to tell.
   */
  protected readonly activityFeeds = filtered({
    filters: { type: 1, batch_id: '', selected_user_id: '', about: '' },
    // Picks the fields one by one, which keeps the summary text out of the request.
    ask: ({ uniqueid: user_id, access_token }, { type, batch_id, selected_user_id }) =>
      this.parentFeed.getParentFeeds({ user_id, type, batch_id, selected_user_id }, access_token),
  });
  /**
   * Read inside the function, so that a newly filtered reply replaces the rows.
   */
  protected readonly rows = unroll(() => this.activityFeeds.value()?.activity_feed_list);

  /**
   * The flag 'emp' makes the filter screen offer people instead of departments and answer with a
   * 'type'.
   */
  protected readonly openModal = once(async () => {
    const filter = await this.navigation.openModal(
      'ParentActivityFeedsModalPage',
      { analyzeData: this.activityFeeds.filters(), flag: 'emp' },
      { htmlAttributes: { 'aria-label': this.texts.get('parentcomplaint.Choose') } },
    );
    // Leaving without applying gives no answer, and the current filter stays. The check for 'type'
    // also tells this answer from that of the administrators' log, which has 'user_type' instead.
    if (filter && 'type' in filter) this.activityFeeds.filter(filter);
  });
}
