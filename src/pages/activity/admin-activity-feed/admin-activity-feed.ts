/*
 * Shows a log of who signed in and out, and lets an administrator narrow it. The page starts with
 * `wholeLog`; a filter chosen in the modal goes to `activityFeeds`, whose reply supplies the rows
 * that `unroll` shows. The header tells which filter applies, through its `about` text.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { filtered } from '../../../core/filtered';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { TextPipe, Texts } from '../../../core/texts';
import {
  type AdminActivityLogFilter,
  InstituteSetupProvider,
} from '../../../services/institute-setup-provider';
import { LogCard } from '../log-card';
import type { Narrowed } from '../narrowed';

/**
 * The filter before anything was chosen. `about` is text for the page header and has to be part of
 * each filter, though the server never gets it.
 */
const wholeLog: Narrowed<AdminActivityLogFilter> = {
  user_type: 1,
  batch_id: '',
  department_id: '',
  about: '',
};

/** Who signed in and out, as administrators see it. */
@Component({
  selector: 'app-admin-activity-feed',
  imports: [
    EmptyNote,
    FloatingButton,
    IonContent,
    ListEnd,
    LogCard,
    PageHeader,
    TextPipe,
    TryAgain,
  ],
  template: `
    <app-page-header
      [title]="'admin_activity.title' | text"
      [about]="activityFeeds.filters().about"
    />

    <ion-content>
      @for (entry of rows.shown(); track $index) {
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
      <app-list-end [list]="rows" />
      @if (activityFeeds.value()?.status === '400') {
        <app-empty-note [text]="'Exam_Score_details.No_Data_Found' | text" icon="paper" />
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

  protected readonly activityFeeds = filtered({
    filters: wholeLog,
    // Picks the three fields by name instead of passing the filter on, which keeps `about` out of
    // the request.
    ask: ({ uniqueid: user_id, access_token }, { user_type, batch_id, department_id }) => {
      const request = { user_type, batch_id, department_id, user_id };
      return this.admprofile.activityFeedApiCall(request, access_token);
    },
  });
  /**
   * Rows exist only for a reply with the status '200', compared as text. No reply yet, or any
   * other status, gives an empty list; for '400' the template adds a note that nothing was found.
   */
  protected readonly rows = unroll(() => {
    const reply = this.activityFeeds.value();
    return reply?.status === '200' ? reply.activity_feed_list : [];
  });

  /**
   * The modal starts from fixed values and is not told the filter now in use.
   */
  protected readonly openModal = once(async () => {
    const filter = await this.navigation.openModal(
      'ParentActivityFeedsModalPage',
      { analyzeData: { type: 1, batch_id: '', selected_user_id: '' }, flag: 'admin' },
      { htmlAttributes: { 'aria-label': this.texts.get('parentcomplaint.Choose') } },
    );
    // Closing the modal may bring nothing, or a result of another shape. The test for `user_type`
    // lets through just the kind that fits this log; otherwise the present filter and its rows
    // stay.
    if (filter && 'user_type' in filter) this.activityFeeds.filter(filter);
  });
}
