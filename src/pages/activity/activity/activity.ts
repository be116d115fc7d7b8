import { Component } from '@angular/core';
import { Feed, loadedFeed } from '../feed';

/** The institute's posts, as students, parents and applicants see them. */
@Component({
  selector: 'app-activity',
  imports: [Feed],
  template: '<app-feed [feed]="feed" />',
})
export class ActivityPage {
  protected readonly feed = loadedFeed('error in activity', { waiting: false });
}
