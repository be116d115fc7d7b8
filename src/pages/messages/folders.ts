import type { ObservableInput } from 'rxjs';
import { type Asked, type Loaded, loaded } from '../../core/loaded';
import type { ApiResponse } from '../../core/requests';
import type { User } from '../../core/session';
import type { Source } from '../../core/standings';

export type MailId = string | number;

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

interface FolderReply extends ApiResponse {
  rows: readonly MailRow[];
}

export interface MailFolder {
  ask: (user: User) => ObservableInput<FolderReply>;
  /** Title of the alert for an expired session, where it is not the usual one. */
  expired?: string;
}

/** Inbox, sent messages, drafts and trash, in this order. */
export interface MailFolders extends Source {
  readonly lists: readonly Loaded<FolderReply>[];
}

/**
 * The folders of a mailbox that is just being created. They load one after the other: where one fails,
 * the others would too.
 */
export function mailFolders(folders: readonly MailFolder[]): MailFolders {
  const lists: Asked<FolderReply>[] = [];
  for (const folder of folders) {
    const before = lists.at(-1);
    const list = loaded({
      ...folder,
      params: () => (before && !before.value() ? undefined : true),
      waiting: !before,
      crash: ['error in message ', 'getmessagedata'],
    });
    lists.push(list);
  }
  return {
    lists,
    async fresh(isQuiet) {
      const replies = await Promise.all(lists.map((list) => list.fresh(isQuiet)));
      return replies.every(Boolean) || undefined;
    },
  };
}

/** Of many recipients two are named: "Asha Rao, Imran Khan +11". */
export function inShort(recipients: string | null | undefined) {
  const names = String(recipients ?? '').split(/,\s*|\n/);
  return names.length > 2 ? `${names[0]}, ${names[1]} +${names.length - 2}` : recipients;
}
