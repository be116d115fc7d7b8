/*
 * Takes a news item field by field and leaves the display to its template; it loads nothing
 * itself. `NewsPage` pushes it with all inputs except `flag` and `data`. As every input is
 * optional, the template has to cope with undefined in each.
 */
import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { TextPipe } from '../../../core/texts';
import type { FoodFeedbackEntry } from '../../../services/hostel/food-feedback';
import { NewsArticle } from '../news-article';

/** A news item in full; with the flag "Feedback", what a hostel's resident says about a meal. */
@Component({
  selector: 'app-news-details',
  imports: [IonContent, NewsArticle, PageHeader, TextPipe],
  templateUrl: './news-details.html',
})
export class NewsDetailsPage {
  readonly title = input<string>();
  readonly content = input<string>();
  readonly file_link = input<string | null>();
  readonly file_name = input<string>();
  readonly created_at = input<string>();
  readonly updated_at = input<string>();
  readonly created_by = input<string>();
  /**
   * The types do not tie this to `data`, which may be undefined even when the flag is set.
   */
  readonly flag = input<'Feedback'>();
  readonly data = input<FoodFeedbackEntry>();
}
