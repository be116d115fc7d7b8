/*
 * Loads the posts and shows them in two tabs, with slots for what a screen adds. loadedFeed
 * belongs to the screen, which passes its result in; Feed only reads it and hands it on to the
 * lists, the post actions and the retry. Whether a post can be deleted is asked of the screen, and
 * the deletion itself is left to it through an output. The note about an empty tab waits for a
 * reply, so it doesn't show while the first one is loading.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../components/empty-note';
import { ListEnd, unroll } from '../../components/list-end';
import { PageHeader } from '../../components/page-header';
import { RowMenu } from '../../components/row-menu';
import { placeOfNewest } from '../../components/tabs/place-of-newest';
import { tabOfCreated } from '../../components/tabs/tab-of-created';
import { Tabs } from '../../components/tabs/tabs';
import { TryAgain } from '../../components/try-again';
import { entriesOf } from '../../core/lists';
import { type Asked, loaded } from '../../core/loaded';
import { TextPipe } from '../../core/texts';
import {
  type ActivityFeed,
  type ActivityFeedItem,
  ActivityProvider,
} from '../../services/activity-provider';
import { Post } from './post';
import { PostActions } from './post-actions';

/** Asks for the posts; `crash` names the screen in crash reports. */
export function loadedFeed(crash: string, options: { waiting?: false } = {}) {
  // Needs an injection context, so call loadedFeed from a field initializer or a constructor, not
  // from a later event handler.
  const activitiesProvider = inject(ActivityProvider);
  // The options are spread last, so they win over the settings above them.
  return loaded({
    ask: ({ uniqueid, access_token }) =>
      activitiesProvider.getActivityDetails(uniqueid, access_token),
    onEnter: true,
    crash: [crash, 'getActivityDetails'],
    ...options,
  });
}

/** A screen of posts: those for single sections, and beside them those for everybody. */
@Component({
  selector: 'app-feed',
  imports: [
    EmptyNote,
    IonContent,
    ListEnd,
    PageHeader,
    Post,
    PostActions,
    RowMenu,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  template: `
    <app-page-header [title]="'admin_activity.header' | text" />

    <ion-content [scrollY]="false">
      <app-tabs
        [labels]="['admin_activity.Batch' | text, 'admin_activity.general' | text]"
        [newest]="newest()"
        [(active)]="tab"
      >
        @for (list of lists; track $index) {
          <section>
            @for (post of list.shown(); track post.activity_id) {
              <app-post [post]="post">
                <app-row-menu
                  [actions]="[
                    mayDelete()(post) && {
                      label: 'app.delete' | text,
                      run: () => deleted.emit(post),
                      danger: true,
                    },
                  ]"
                />
                <app-post-actions [post]="post" [feed]="feed()" />
              </app-post>
            } @empty {
              @if (feed().value()) {
                <app-empty-note [text]="'admin_activity.Noact' | text" icon="images" />
              }
            }
            <app-list-end [list]="list" />
            <app-try-again [list]="feed()" />
          </section>
        }
      </app-tabs>
      <ng-content />
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class Feed {
  readonly feed = input.required<Asked<ActivityFeed>>();
  /**
   * Refuses every post unless the screen says otherwise, which leaves the row menu without a
   * delete action.
   */
  readonly mayDelete = input<(post: ActivityFeedItem) => boolean>(() => false);
  readonly deleted = output<ActivityFeedItem>();

  /** By tab, undefined until the server has answered. */
  private readonly posts = computed(() => {
    // The order must match the labels in the template: place 0 is for sections, place 1 for
    // everybody. lists, tab and newest rely on the same order.
    const reply = this.feed().value();
    return (
      reply && [
        entriesOf(reply.activity_details_batchwise),
        entriesOf(reply.activity_details_public),
      ]
    );
  });
  /**
   * Both lists are made once and read their posts on demand, so they outlive each reply. Before
   * the first reply they read undefined, not an empty list.
   */
  protected readonly lists = [0, 1].map((tab) => unroll(() => this.posts()?.[tab]));

  /**
   * Hands over, for each tab, the ids of the posts that the user wrote. With own posts 7 and 9 for
   * everybody and none for sections that is [[], [7, 9]].
   */
  protected readonly tab = tabOfCreated(1, () =>
    this.posts()?.map((posts) =>
      posts.filter(({ posted_by }) => posted_by === 'me').map(({ activity_id }) => activity_id),
    ),
  );
  /**
   * Reduces each post to its id under the name that the helper takes. Without a reply it gets an
   * empty list instead of two empty tabs.
   */
  protected readonly newest = computed(() =>
    placeOfNewest(this.posts()?.map((posts) => posts.map(({ activity_id: id }) => ({ id }))) ?? []),
  );
}
