import { Component, DestroyRef, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { ObservableInput } from 'rxjs';
import { EmptyNote } from '../../components/empty-note';
import { PageHeader } from '../../components/page-header';
import { Tabs } from '../../components/tabs/tabs';
import { crashGuard } from '../../core/crash-guard';
import { Navigation } from '../../core/navigation';
import type { ApiResponse } from '../../core/requests';
import { Server } from '../../core/server';
import { Session, type User } from '../../core/session';
import { submission } from '../../core/submission';
import { TextPipe, Texts } from '../../core/texts';

type MailId = string | number;

/** A message in a folder: what its row shows, and what a tap on it does. */
export interface MailRow {
  id: MailId;
  /** Whom it is from, or for. */
  name: string | null | undefined;
  /** Where they belong. */
  label?: string | null;
  subject: string;
  content: string;
  time: string;
  open: () => unknown;
}

export interface MailFolder {
  ask: (user: User) => ObservableInput<ApiResponse & { rows: MailRow[] }>;
  /** Title of the alert for an expired session, where it is not the usual one. */
  expired?: string;
}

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
  imports: [EmptyNote, IonButton, IonContent, IonIcon, PageHeader, Tabs, TextPipe],
  templateUrl: './mailbox.html',
  styleUrl: './mailbox.css',
})
export class Mailbox {
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly screen = this.navigation.here();

  readonly folders = input.required<readonly MailFolder[]>();
  readonly deletion = input.required<Deletion>();

  protected readonly tabs = computed(() => [
    this.texts.get('message_create.inbox'),
    this.texts.get('message_create.sent'),
    this.texts.get('message_create.Draft'),
    this.texts.get('message_create.Trash'),
  ]);
  protected readonly place = signal(0);

  /** The latest answer for each folder. */
  private readonly replies = signal<
    Record<number, (ApiResponse & { rows: MailRow[] }) | undefined>
  >({});
  /** One message may stand in two folders. */
  protected readonly lists = computed(() =>
    this.folders().map((_, place) =>
      this.replies()[place]?.rows.map((row) => ({ ...row, key: `${place} ${row.id}` })),
    ),
  );

  /** Keys of rows, in the order in which they were selected. */
  private readonly selected = signal<readonly string[]>([]);
  /** Only what can be seen is deleted: a row may have gone since. */
  protected readonly chosen = computed(() => {
    const ids = new Map(
      this.lists().flatMap((rows) => (rows ?? []).map((row) => [row.key, row.id])),
    );
    return new Map(
      this.selected().flatMap((key) => (ids.has(key) ? [[key, ids.get(key)!] as const] : [])),
    );
  });

  /** The latest round of loading; an earlier one counts for nothing. */
  private round?: object;
  /** It has ended before all folders were there. */
  protected readonly hasFailed = signal(false);

  constructor() {
    this.navigation.onEnter(() => {
      this.clearall();
      void this.load();
    });
    inject(DestroyRef).onDestroy(() => (this.round = undefined));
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
    ask: (user) =>
      this.deletion()(user, [...this.chosen().values()], this.place() === 3 ? { trash: 1 } : {}),
    told: 'silent',
    accepted: () => {
      this.clearall();
      this.replies.set({});
      return this.load();
    },
  });

  protected open(row: MailRow) {
    return this.server.whenOnline(row.open);
  }

  protected getUSerLetter(name: string | null | undefined) {
    return [...String(name || 'U')][0];
  }

  protected load() {
    return crashGuard(['error in message ', 'getmessagedata'], () => this.loadFolders());
  }

  /** One folder after the other: where one fails, the others would too. */
  private async loadFolders() {
    const round = (this.round = {});
    this.hasFailed.set(false);
    const user = await this.session.user();
    for (const [place, { ask, expired }] of this.folders().entries()) {
      const reply = await this.server.call(() => ask(user), {
        expired,
        isWanted: () => this.round === round,
        screen: this.screen,
        waiting: place ? false : undefined,
      });
      if (this.round !== round) return;
      if (!reply || !['200', '400'].includes(reply.status)) return this.hasFailed.set(true);
      this.replies.update((replies) => ({ ...replies, [place]: reply }));
    }
  }
}
