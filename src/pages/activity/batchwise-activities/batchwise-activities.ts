/*
 * Shows the shared feed with a button for writing a post, and deletes posts on request. The feed
 * component asks mayDelete about each post and emits the chosen one, which goes to deleteActivity.
 * That submission has a question with the post's message and then calls the provider.
 */
import { Component, computed, inject, resource } from '@angular/core';
import { FloatingButton } from '../../../components/floating-button';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type ActivityFeedItem, ActivityProvider } from '../../../services/activity-provider';
import { Feed, loadedFeed } from '../feed';

/** The institute's posts, as employees see them, who also write some. */
@Component({
  selector: 'app-batchwise-activities',
  imports: [Feed, FloatingButton, SwitchInstituteComponent, TextPipe],
  template: `
    <app-feed [feed]="feed" [mayDelete]="mayDelete()" (deleted)="deleteActivity($event)">
      <app-floating-button [label]="'admin_activity.create' | text" (click)="createActivity()" />
    </app-feed>
    <app-switch-institute />
  `,
})
export class BatchwiseActivitiesPage {
  private readonly activitiesProvider = inject(ActivityProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  protected readonly feed = loadedFeed('error in batchwiseactivities');

  /**
   * Read from the session once, when the page is created. Until it arrives the user counts as no
   * administrator, so only their own posts can be deleted.
   */
  private readonly stored = resource({ loader: () => this.session.read('designation') });
  /** An employee of the administration may delete every post, others their own. */
  protected readonly mayDelete = computed(() => {
    const designation: string | null | undefined = this.stored.value()?.designation;
    // Part of the word is enough and capitals don't matter: 'Office Administrator' counts, a null
    // or empty designation doesn't.
    const isAdmin = !!designation?.toLowerCase().includes('admin');
    // Yields a function, since the answer differs by post. A post whose deletion is out offers no
    // second one. deleteActivity is declared further down, which works because it is read only
    // when the function is called.
    return ({ activity_id, posted_by }: ActivityFeedItem) =>
      (isAdmin || posted_by === 'me') && !this.deleteActivity.isOut(activity_id);
  });

  protected createActivity() {
    return this.server.whenOnline(() => this.navigation.push('CreateActivityPage'));
  }

  protected readonly deleteActivity = submission({
    kind: 'activity',
    about: ({ activity_id }: ActivityFeedItem) => activity_id,
    source: this.feed,
    // The message stands on a line of its own below the question, so that the user sees which post
    // would go.
    question: ({ message }: ActivityFeedItem) => [
      this.texts.get('emp_leaves.title2'),
      `${this.texts.get('emp_leaves.message2')}\n${message}`,
    ],
    ask: ({ uniqueid, access_token }, { activity_id }: ActivityFeedItem) =>
      this.activitiesProvider.deleteActivity(activity_id, uniqueid, access_token),
    told: 'toast',
  });
}
