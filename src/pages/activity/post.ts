/*
 * Shows one feed item as a card, drawn wholly from a single required input, so a new item from the
 * parent redraws all of it. The head holds the person, the date and the batch, followed by the
 * media and the text. What the parent places inside goes to two slots: an app-row-menu lands
 * beside the person, other content below the message. An empty batch name or message leaves out
 * its element.
 */
import { Component, input } from '@angular/core';
import { Person } from '../../components/person';
import { PostMedia } from '../../components/post-media';
import type { ActivityFeedItem } from '../../services/activity-provider';

/** A post on its card. Placed inside: what can be done with it. */
@Component({
  selector: 'app-post',
  imports: [Person, PostMedia],
  template: `
    <header>
      <app-person [photo]="post().user_photo" [name]="post().posted_user_name">
        <span>{{ post().date }}</span>
        @if (post().batch_name) {
          <span>{{ post().batch_name }}</span>
        }
      </app-person>
      <ng-content select="app-row-menu" />
    </header>
    <app-post-media [address]="post().photo" />
    @if (post().message) {
      <p>{{ post().message }}</p>
    }
    <ng-content />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 12px;
      /* A feed comes whole, however long it is. */
      content-visibility: auto;
      contain-intrinsic-height: auto 420px;
    }

    header {
      display: flex;
      align-items: start;
    }

    app-person {
      flex: 1;
      padding: 0;
    }

    p {
      margin: 0;
      overflow-wrap: anywhere;
      white-space: pre-line;
    }

    /* Its sign stands in line with the edge of the card. */
    :host ::ng-deep app-row-menu {
      margin-inline-end: -14px;
    }
  `,
  host: { class: 'app-card' },
})
export class Post {
  readonly post = input.required<ActivityFeedItem>();
}
