import { Component, computed, inject, input, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../components/empty-note';
import { PageHeader } from '../../components/page-header';
import { RowMenu } from '../../components/row-menu';
import { Tabs } from '../../components/tabs/tabs';
import { entriesOf } from '../../core/lists';
import { type Loaded, loaded } from '../../core/loaded';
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
  const activitiesProvider = inject(ActivityProvider);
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
  imports: [EmptyNote, IonContent, PageHeader, Post, PostActions, RowMenu, Tabs, TextPipe],
  template: `
    <app-page-header [title]="'admin_activity.header' | text" />

    <ion-content [scrollY]="false">
      <app-tabs
        [labels]="['admin_activity.Batch' | text, 'admin_activity.general' | text]"
        [active]="1"
      >
        @for (posts of lists(); track $index) {
          <section>
            @for (post of posts; track post.activity_id) {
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
                <app-post-actions [post]="post" />
              </app-post>
            } @empty {
              @if (feed().value()) {
                <app-empty-note [text]="'admin_activity.Noact' | text" icon="images" />
              }
            }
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
  readonly feed = input.required<Loaded<ActivityFeed>>();
  readonly mayDelete = input<(post: ActivityFeedItem) => boolean>(() => false);
  readonly deleted = output<ActivityFeedItem>();

  protected readonly lists = computed(() => {
    const reply = this.feed().value();
    return [
      entriesOf(reply?.activity_details_batchwise),
      entriesOf(reply?.activity_details_public),
    ];
  });
}
