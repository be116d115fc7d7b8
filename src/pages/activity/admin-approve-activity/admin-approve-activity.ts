/*
 * Lists public and section posts together and offers a decision on the pending ones to users whose
 * institute settings allow it. One feed supplies the rows, the empty note and the submission, and
 * postsIn flattens each of its replies. A tap in a decision calls onapprove with a status and the
 * post, and the provider sends both on with the user's id. The read mark is called when the page
 * is created and again after an accepted decision.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Decision } from '../../../components/decision';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { Status, type Tone } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { entriesOf } from '../../../core/lists';
import { signedIn } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import type { ActivityFeed, ActivityFeedItem } from '../../../services/activity-provider';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { readMark } from '../../../services/read-mark';
import { loadedFeed } from '../feed';
import { Post } from '../post';

/**
 * The keys must match the server's words exactly, capitals included. Another word, or a post
 * without one, gets 'neutral' in the template.
 */
const tones: Record<string, Tone | undefined> = {
  Approved: 'good',
  Pending: 'waiting',
  Rejected: 'bad',
};

/** All posts. An administrator decides whether others see them. */
@Component({
  selector: 'app-admin-approve-activity',
  imports: [
    Decision,
    EmptyNote,
    IonContent,
    ListEnd,
    PageHeader,
    Post,
    Status,
    SwitchInstituteComponent,
    TextPipe,
  ],
  template: `
    <app-page-header [title]="'admin_activity.header' | text" />

    <ion-content>
      @for (post of rows.shown(); track $index) {
        <app-post [post]="post">
          <div>
            <app-status [text]="post.approved" [tone]="tones[post.approved ?? ''] ?? 'neutral'" />
            @if (decides() && post.approved === 'Pending') {
              <app-decision
                [sending]="onapprove"
                [record]="post.activity_id"
                [reject]="'admin_activity.button1' | text"
                [approve]="'admin_activity.button' | text"
                (rejected)="onapprove('2', post)"
                (approved)="onapprove('1', post)"
              />
            }
          </div>
        </app-post>
      }
      <app-list-end [list]="rows" />
      @if (feed.value()?.status === '400') {
        <app-empty-note [text]="'Exam_Score_details.No_Data_Found' | text" icon="images" />
      }
    </ion-content>

    <app-switch-institute />
  `,
  styles: `
    div {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
      align-items: center;
      justify-content: space-between;
    }
  `,
})
export class AdminApproveActivityPage {
  private readonly stuDash = inject(AdminDashboardProvider);

  protected readonly tones = tones;
  protected readonly feed = loadedFeed('error in ');
  /**
   * The feed is read inside the function, so a later reply gives new rows; until there is one,
   * postsIn yields an empty list.
   */
  protected readonly rows = unroll(() => postsIn(this.feed.value()));
  private readonly user = signedIn();
  /**
   * Only the exact word 'enabled' shows the buttons. A missing user, menu or setting hides them,
   * while the posts themselves stay listed.
   */
  protected readonly decides = computed(
    () => this.user()?.dynamic_menu_details?.visitor_settings?.activity_approve === 'enabled',
  );

  private readonly readNotify = readMark('activitycount', '20');

  constructor() {
    // Nothing waits for this promise, so the page shows without it.
    void this.readNotify();
  }

  /**
   * The post is passed as it was when tapped. If it was 'Pending' then and a newer feed has it as
   * 'Approved', isStill finds no match.
   */
  protected readonly onapprove = submission({
    kind: 'activity',
    // The status is left out of the key, so approving and rejecting the same post concern the same
    // thing.
    about: (_: '1' | '2', { activity_id }: ActivityFeedItem) => activity_id,
    source: this.feed,
    // The template passes '1' for approving and '2' for rejecting.
    ask: ({ uniqueid, access_token }, status: '1' | '2', { activity_id }: ActivityFeedItem) =>
      this.stuDash.PostActitvtyApprove({ user_id: uniqueid, activity_id, status }, access_token),
    // Another administrator may have decided otherwise.
    isStill: (feed, _, { activity_id, approved }) =>
      postsIn(feed).some((post) => post.activity_id === activity_id && post.approved === approved),
    accepted: () => void this.readNotify(),
  });
}

/**
 * Puts public posts first, then those of sections: two and three of them make five rows. Any
 * status but '200' gives no rows. A post in both lists would appear twice, which the template
 * bears because it tracks rows by index.
 */
function postsIn(feed: ActivityFeed | undefined) {
  if (feed?.status !== '200') return [];
  const { activity_details_public: general, activity_details_batchwise: batchwise } = feed;
  return [...entriesOf(general), ...entriesOf(batchwise)];
}
