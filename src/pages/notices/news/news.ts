/*
 * Loads the institute's news and opens the tapped item on a page of its own. `newslist` holds the
 * reply, and `news` unrolls its entries for the template. The item is handed over from the reply
 * already at hand, so no second request is made for it.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import { type NewsEntry, NewsProvider } from '../../../services/news-provider';

/** The institute's news. A tap opens the whole item. */
@Component({
  selector: 'app-news',
  imports: [
    EmptyNote,
    FormattedText,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    SwitchInstituteComponent,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './news.html',
})
export class NewsPage {
  private readonly dnewsProvider = inject(NewsProvider);
  private readonly navigation = inject(Navigation);

  protected readonly newslist = loaded({
    ask: ({ uniqueid, access_token }) => this.dnewsProvider.getNewsData(uniqueid, access_token),
    crash: ['error in news ', 'getnews data'],
  });
  /**
   * Reading the reply inside the function lets the rows follow each new value; until there is one,
   * the function gives undefined.
   */
  protected readonly news = unroll(() => this.newslist.value()?.news);

  /**
   * The keys are the names of the inputs of `NewsDetailsPage`, so a rename there has to be
   * repeated here. Picking them one by one keeps out other fields of the entry, for which that
   * page has no input.
   */
  protected openPopovernews(item: NewsEntry) {
    const { title, content, file_link, file_name, created_at, updated_at, created_by } = item;
    const whole = { title, content, file_link, file_name, created_at, updated_at, created_by };
    return this.navigation.push('NewsDetailsPage', whole);
  }
}
