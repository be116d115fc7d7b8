import { type Observable, map } from 'rxjs';
import { entriesOf } from '../../core/lists';
import type { User } from '../../core/session';
import type { MailFolderReply, MailboxMessage } from '../../services/message-provider';
import { type MailFolder, inShort } from './folders';

/** What a message's own screen is given of it. */
export interface OpenedMessage extends Pick<
  MailboxMessage,
  'id' | 'subject' | 'content' | 'receiver'
> {
  filelink: MailboxMessage['file_link'];
}

/** A folder of anybody but an administrator; its list and its names depend on which it is. */
export function userFolder(
  ask: (user: User) => Observable<MailFolderReply>,
  list: 'inbox' | 'sent' | 'sent_mail' | 'draft_mail',
  open: (message: OpenedMessage) => unknown,
): MailFolder {
  return {
    ask: (user) =>
      ask(user).pipe(
        map((reply) => ({
          ...reply,
          rows: entriesOf(reply[list]).map((message) => {
            const { id, subject, content, receiver, file_link: filelink } = message;
            return {
              id,
              subject,
              content,
              name: list === 'inbox' ? message.sender : inShort(receiver),
              label: message.batch,
              time: message.created,
              open: () => open({ id, subject, content, receiver, filelink }),
            };
          }),
        })),
      ),
  };
}
