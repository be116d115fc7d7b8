import { Component, computed, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../components/empty-note';
import { ListEnd, unroll } from '../../components/list-end';
import { PageHeader } from '../../components/page-header';
import { Tabs } from '../../components/tabs/tabs';
import { TryAgain } from '../../components/try-again';
import { Navigation } from '../../core/navigation';
import type { ApiResponse } from '../../core/requests';
import { Server } from '../../core/server';
import type { User } from '../../core/session';
import { submission } from '../../core/submission';
import { TextPipe, Texts } from '../../core/texts';
import type { MailFolders, MailId, MailRow } from './folders';
import { LatestMessage } from './latest-message';

/** What is deleted goes to the trash; what is deleted there, with `trash`, for good. */
export type Deletion = (
  user: User,
  ids: readonly MailId[],
  place: { trash?: 1 },
) => Promise<ApiResponse>;

/**
 * A mailbox: inbox, sent messages, drafts and trash, in this order. Rows of all folders can be
 * selected and deleted together. Placed inside: the buttons to write a message.
 */
@Component({
  selector: 'app-mailbox',
  imports: [EmptyNote, IonContent, IonIcon, ListEnd, PageHeader, Tabs, TextPipe, TryAgain],
  templateUrl: './mailbox.html',
  styleUrl: './mailbox.css',
})
export class Mailbox {
  private readonly latest = inject(LatestMessage);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  readonly folders = input.required<MailFolders>();
  readonly deletion = input.required<Deletion>();

  protected readonly tabs = computed(() => [
    this.texts.get('message_create.inbox'),
    this.texts.get('message_create.sent'),
    this.texts.get('message_create.Draft'),
    this.texts.get('message_create.Trash'),
  ]);
  protected readonly place = signal(0);

  /**
   * Undefined until a folder is there. One message may stand in two of them. What is deleted goes at
   * once, while its folder still lists it.
   */
  protected readonly lists = computed(() =>
    this.folders().lists.map((folder, place) =>
      folder
        .value()
        ?.rows.map((row) => ({ ...row, key: `${place} ${row.id}` }))
        .filter(({ key }) => !this.onDelete.isDone(key)),
    ),
  );
  protected readonly rows = this.tabs().map((_, place) => unroll(() => this.lists()[place]));
  protected readonly failed = computed(() =>
    this.folders().lists.find((folder) => folder.state() === 'failed'),
  );

  /** Keys of rows, in the order in which they were selected. */
  private readonly selected = signal<readonly string[]>([]);
  /**
   * Only what can be seen is deleted: a row may have gone since. What is being deleted comes back if
   * that is refused.
   */
  protected readonly chosen = computed(() => {
    const rows = this.lists().flatMap((rows) => rows ?? []);
    const ids = new Map(rows.map(({ key, id }) => [key, id]));
    const keys = this.selected().filter((key) => ids.has(key) && !this.onDelete.isOut(key));
    return new Map(keys.map((key) => [key, ids.get(key)!]));
  });

  constructor() {
    this.navigation.onEnter(() => {
      this.clearall();
      const { status } = this.latest;
      if (status) this.place.set(status === '1' ? 1 : 2);
      this.latest.status = undefined;
    });
    let isFirst = true;
    this.navigation.onNews(() => {
      if (!isFirst) void this.folders().fresh();
      isFirst = false;
    });
  }

  protected changeColor(key: string) {
    this.selected.update((keys) =>
      keys.includes(key) ? keys.filter((other) => other !== key) : [...keys, key],
    );
  }

  protected clearall() {
    this.selected.set([]);
  }

  protected readonly onDelete = submission({
    kind: 'mail',
    about: (rows: ReadonlyMap<string, MailId>) => [...rows.keys()],
    source: () => this.folders(),
    ask: (user, rows: ReadonlyMap<string, MailId>, place: { trash?: 1 }) =>
      this.deletion()(user, [...rows.values()], place),
    told: 'silent',
    // An answer may bring one of them back into the inbox: it must not stand selected there.
    accepted: (_, rows) => this.selected.update((keys) => keys.filter((key) => !rows.has(key))),
  });

  protected open(row: MailRow) {
    return this.server.whenOnline(row.open);
  }

  protected getUSerLetter(name: string | null | undefined) {
    return [...String(name || 'U')][0];
  }
}
