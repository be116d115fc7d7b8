import { inject } from '@angular/core';
import { Navigation } from '../core/navigation';
import { Server } from '../core/server';
import { Session, type UnreadCount } from '../core/session';
import { AdminMessageProvider } from './admin-message-provider';

/**
 * For screens that show all that is new of a kind: the badge on the home goes, and the notifications
 * of an administrator count as read.
 *
 *     private readonly readNotify = readMark('visitorcount', '30');
 */
export function readMark(badge: UnreadCount, type: string) {
  const dmessage = inject(AdminMessageProvider);
  const navigation = inject(Navigation);
  const server = inject(Server);
  const session = inject(Session);
  const screen = navigation.here()!;
  return async () => {
    await session.write({ [badge]: 0 });
    const { uniqueid: user_id, user_type, access_token } = await session.user();
    if (user_type !== 'Admin') return;
    await server.call(() => dmessage.Getreadnotify({ user_id, type }, access_token), {
      waiting: false,
      // The user has read them all the same, and hears of a lost network from the list.
      offline: 'silent',
      failure: 'silent',
      isWanted: () => navigation.isOpen(screen),
    });
  };
}
