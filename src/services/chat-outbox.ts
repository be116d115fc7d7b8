import { Service, type WritableSignal, inject, signal } from '@angular/core';
import { Alerts } from '../core/alerts';
import { Askers } from '../core/asker';
import { dayText } from '../core/dates';
import { Navigation } from '../core/navigation';
import { Server } from '../core/server';
import { Texts } from '../core/texts';
import { UrlProvider } from '../core/url-provider';
import { type ChatMessage, ChatProvider } from './chat-provider';

/** What the user writes to somebody. */
interface Written {
  /** What is being written. */
  readonly text: WritableSignal<string>;
  /** What the server has not taken yet. It goes out one after the other. */
  readonly unsent: WritableSignal<readonly ChatMessage[]>;
  /** What it has taken since the app was opened. */
  readonly taken: WritableSignal<readonly ChatMessage[]>;
}

/**
 * Sends what the user writes in the chats. It outlives their screens: whoever comes back finds what is
 * still on its way, and in the field what did not go out.
 */
@Service()
export class ChatOutbox {
  private readonly alerts = inject(Alerts);
  private readonly askers = inject(Askers);
  private readonly chat = inject(ChatProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);
  private readonly url = inject(UrlProvider);
  private readonly chats = new Map<string, Written>();

  of(userId: string, partnerId: string | number) {
    // At another institute, the same ids are other people.
    const key = `${this.url.getIndividualChatUrl(userId)} ${partnerId}`;
    const chat = this.chats.get(key) ?? { text: signal(''), unsent: signal([]), taken: signal([]) };
    this.chats.set(key, chat);
    return chat;
  }

  /** Sends what is being written there, to the partner of that name. */
  send(userId: string, partnerId: string | number, name: string) {
    const { text, unsent } = this.of(userId, partnerId);
    const isFirst = !unsent().length;
    const now = new Date();
    const date = `${dayText(now)} ${now.toTimeString().slice(0, 5)}`;
    // The server gives it another id.
    const id = `sent ${now.getTime()}`;
    const message = { id, date, sender_user_id: userId, message: text() };
    unsent.update((messages) => [...messages, message]);
    text.set('');
    if (isFirst) void this.post(userId, partnerId, name);
  }

  private async post(sender: string, receiver: string | number, name: string) {
    const { text, unsent, taken } = this.of(sender, receiver);
    const asker = this.askers.now();
    const { uniqueid, access_token } = await asker.user;
    const screen = this.navigation.here();
    // Whoever has left the chat must hear which one it is about.
    const tell = (title: string, message?: string) =>
      this.alerts.show(this.navigation.here() === screen ? title : name, message);
    const takeBack = () => {
      const texts = unsent().map(({ message }) => message);
      unsent.set([]);
      text.update((newer) => [...texts, newer].filter(Boolean).join(' '));
    };

    while (unsent().length) {
      const [message] = unsent();
      const body = { message: message.message, receiver, sender };
      let isTaken = false;
      const post = async () => {
        const reply = await asker.at(() => this.chat.postChat(body, uniqueid, access_token));
        // Also when the sender has gone on to another institute by now.
        isTaken = reply.status === '200';
        return reply;
      };
      const reply = await this.server.call(post, {
        waiting: false,
        sends: true,
        screen,
        asker,
        failure: () => {
          takeBack();
          return tell(this.texts.get('alerterror.title'), this.texts.get('general.maybe_sent'));
        },
      });
      if (!isTaken) {
        takeBack();
        if (reply) await tell(this.texts.get('attendence.Status'), this.server.reasonOf(reply));
        return;
      }
      taken.update((messages) => [...messages, message]);
      unsent.update(([, ...others]) => others);
    }
  }
}
