/*
 * Holds the form for a news item and saves it, with one request for new and changed items alike.
 * The fields start from the item handed in, or empty, and the submission reads them when it asks.
 * Afterwards it goes back to the list of news.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { FileField } from '../../../components/file-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { Navigation } from '../../../core/navigation';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type AdminNewsItem, NewsProvider } from '../../../services/news-provider';

/** Writes a news item (`zero` is 0), or changes `data1` (`one` is 1). */
@Component({
  selector: 'app-admin-news-create',
  imports: [FileField, IonButton, IonContent, PageHeader, TextField, TextPipe],
  templateUrl: './admin-news-create.html',
})
export class AdminNewsCreatePage {
  private readonly dnewsprovider = inject(NewsProvider);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);

  readonly zero = input<number>();
  readonly one = input<number>();
  readonly data1 = input<AdminNewsItem>();
  /**
   * Anything but 1 counts as new, an absent value included.
   */
  protected readonly isNew = computed(() => this.one() !== 1);

  /**
   * Like the two below, it can be typed over, yet starts again from the item when `data1` is
   * replaced, which drops what was typed.
   */
  protected readonly title = linkedSignal(() => this.data1()?.title ?? '');
  protected readonly short_headline = linkedSignal(() => this.data1()?.short_headline ?? '');
  protected readonly content = linkedSignal(() => this.data1()?.content ?? '');
  /**
   * Starts empty for an existing item too. Only the first file is sent.
   */
  protected readonly files = signal<readonly File[]>([]);

  protected readonly save = submission({
    required: () => [this.title(), this.short_headline(), this.content()],
    missing: [
      this.texts.get('message_create.titile1'),
      this.texts.get('message_create.//subTitle'),
    ],
    // The id alone tells the server which item is meant: one with id '12' sends '12', and without
    // `data1` it is '0'. isNew plays no part in this.
    ask: ({ uniqueid: user_id, access_token }) =>
      this.dnewsprovider.createNews(
        {
          user_id,
          news_id: this.data1()?.id ?? '0',
          title: this.title(),
          short_headline: this.short_headline(),
          content: this.content(),
          news_file_path: this.files()[0] ?? '',
        },
        access_token,
      ),
    title: this.texts.get('message_create.aler'),
    // Past the item, which would show as it was.
    leadsTo: () => this.navigation.popTo('AdminNewsPage'),
  });
}
