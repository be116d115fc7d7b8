/*
 * Loads the news of the institute and hands it to the template piece by piece. From here one way
 * leads to the screen of a single item and another to the empty editor, both through the check for
 * a connection.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { type AdminNewsRow, NewsProvider } from '../../../services/news-provider';

/** All news of the institute, published or not. */
@Component({
  selector: 'app-admin-news',
  imports: [
    EmptyNote,
    FloatingButton,
    FormattedText,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    Status,
    SwitchInstituteComponent,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-news.html',
})
export class AdminNewsPage {
  private readonly dnewsprovider = inject(NewsProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  /**
   * Bound to entering the screen, which matters because the editor returns here after saving, and
   * publishing or deleting an item leads back as well.
   */
  protected readonly newsListData = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dnewsprovider.getAdminNewsData(uniqueid, access_token),
    onEnter: true,
    waiting: false,
    failure: 'stay',
    crash: ['error in news ', 'getnews data'],
  });
  /**
   * Takes a function, so the rows follow the loaded value; before there is a reply it yields
   * undefined.
   */
  protected readonly news = unroll(() => this.newsListData.value()?.news_list);

  /**
   * The key `data` has to match the input of that name on the opened screen, which is required and
   * supplies the id for its request.
   */
  protected Viewpage(data: AdminNewsRow) {
    return this.server.whenOnline(() => this.navigation.push('AdminNewsViewPage', { data }));
  }

  /**
   * Neither `one` nor `data1` is passed, so the editor takes the item as new, starts with empty
   * fields and saves under the id '0'.
   */
  protected create() {
    return this.server.whenOnline(() => this.navigation.push('AdminNewsCreatePage', { zero: 0 }));
  }
}
