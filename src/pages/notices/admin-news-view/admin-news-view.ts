/*
 * Loads one news item by the id of the row that was tapped, and offers to turn its publication
 * round, delete it or open it in the editor. Both submissions and the editing take the loaded item
 * as their source. Publishing and deleting lead back when done, while editing goes on to another
 * screen.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { changing } from '../../../core/record-now';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import {
  type AdminNewsItem,
  type AdminNewsRow,
  NewsProvider,
} from '../../../services/news-provider';
import { NewsArticle } from '../news-article';

/** A news item, which administrators publish and withdraw, change and delete here. */
@Component({
  selector: 'app-admin-news-view',
  imports: [
    EmptyNote,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    NewsArticle,
    PageHeader,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-news-view.html',
  styleUrl: './admin-news-view.css',
})
export class AdminNewsViewPage {
  private readonly dnewsprovider = inject(NewsProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  /**
   * The row from the list. This class reads only its id; the item itself comes from the request.
   */
  readonly data = input.required<AdminNewsRow>();

  /**
   * What `params` returns reaches `ask` as its second argument, here the id.
   */
  protected readonly newsViewData = loaded({
    params: () => this.data().id,
    ask: ({ uniqueid, access_token }, id) =>
      this.dnewsprovider.getAdminNewsViewData(uniqueid, id, access_token),
    onEnter: true,
    waiting: false,
    failure: 'stay',
    crash: ['error in news ', 'getnews data'],
  });
  /**
   * Despite its name, news_list holds a single item in this reply, not an array as in the reply
   * for the list.
   */
  protected readonly item = computed(() => this.newsViewData.value()?.news_list);

  /**
   * As the request carries no wanted state, a second one would undo the first. isStill therefore
   * compares is_published in the loaded reply with that of the item handed in.
   */
  protected readonly getPublishdata = submission({
    kind: 'news',
    // Has to name the same item under the same kind as deletenews does, because isOut asks
    // deletenews alone and is meant to speak for both.
    about: ({ id }: AdminNewsItem) => id,
    source: this.newsViewData,
    ask: ({ uniqueid, access_token }, { id }: AdminNewsItem) =>
      this.dnewsprovider.getPublishUnpublish(uniqueid, id, access_token),
    // The request only turns it round.
    isStill: ({ news_list }, { is_published }) => news_list?.is_published === is_published,
    told: 'silent',
    leadsTo: 'back',
  });

  protected readonly deletenews = submission({
    kind: 'news',
    // Taken from the row, so it is there even before the item has loaded.
    about: () => this.data().id,
    source: this.newsViewData,
    ask: ({ uniqueid, access_token }) =>
      this.dnewsprovider.deleteNews({ user_id: uniqueid, news_id: this.data().id }, access_token),
    leadsTo: 'back',
  });

  /** Something is on its way that changes the item, or may have changed it. */
  protected readonly isOut = computed(() => this.deletenews.isOut(this.data().id));

  /**
   * Opens the editor with `one` as 1, which marks a change, and with the item as `data1`, which
   * fills the fields and gives the id to save under.
   */
  protected readonly edit = changing({
    source: () => this.newsViewData,
    id: ({ id }: AdminNewsItem) => id,
    // Wraps the single item in an array, since a list is asked for; with no item the result stays
    // empty-handed instead of being a list that holds undefined.
    list: ({ news_list }) => news_list && [news_list],
    open: (data1) =>
      this.server.whenOnline(() => this.navigation.push('AdminNewsCreatePage', { one: 1, data1 })),
  });
}
