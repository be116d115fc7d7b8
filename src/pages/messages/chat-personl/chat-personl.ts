/*
 * Shows a conversation between two people and keeps it current by polling. What is on screen is
 * put together from the last answer of the server and from the outbox, which holds messages
 * already taken by the server and those still unsent. Sending goes through the outbox; once it has
 * nothing unsent, the conversation is asked for again. Draft text lives in the outbox too, not in
 * this page.
 */
import {
  Component,
  DestroyRef,
  ElementRef,
  computed,
  effect,
  inject,
  input,
  untracked,
  viewChild,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { ChatOutbox } from '../../../services/chat-outbox';
import { type ChatContact, type ChatMessage, ChatProvider } from '../../../services/chat-provider';
import { EmojiPicker } from './emoji-picker';

/** What the user and somebody else tell each other. */
@Component({
  selector: 'app-chat-personl',
  imports: [
    EmojiPicker,
    FormattedText,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonInput,
    ListEnd,
    PageHeader,
    TextPipe,
  ],
  templateUrl: './chat-personl.html',
  styleUrl: './chat-personl.css',
})
export class ChatPersonlPage {
  private readonly chat = inject(ChatProvider);
  private readonly outbox = inject(ChatOutbox);

  /** Id of the user. */
  readonly firstPassed = input.required<string>();
  readonly secondPassed = input.required<ChatContact>();

  /**
   * Picks the name of the other side: if `receiver_id` is 7 and the user is "7", the sender's name
   * is shown. Trimming removes the space left over when either part is empty.
   */
  protected readonly title = computed(() => {
    const { name = '', receiver_id, receiver_name = '', sender_name = '' } = this.secondPassed();
    const isReceiver = String(receiver_id) === this.firstPassed();
    return `${isReceiver ? sender_name : receiver_name} ${name}`.trim();
  });

  protected readonly own = computed(() =>
    this.outbox.of(this.firstPassed(), this.secondPassed().user_id),
  );
  /**
   * `length` is counted before the request is awaited and stored with the answer, so `chats` knows
   * which taken messages the answer may lack.
   */
  private readonly talk = loaded({
    ask: async ({ uniqueid, access_token }) => {
      // The answer may not know of what the server takes from now on.
      const { length } = this.own().taken();
      const talk = { logged_user: this.firstPassed(), receiver: this.secondPassed().user_id };
      return { ...(await this.chat.getChat(talk, uniqueid, access_token)), length };
    },
  });
  /**
   * If two messages had been taken when the request began and a third followed, `slice(2)` adds
   * just the third to the server's list. Unsent ones come last. Without the slice, the first two
   * would appear twice.
   */
  private readonly chats = computed(() => {
    const { status, chat_messages = [], length = 0 } = this.talk.value() ?? {};
    const { taken, unsent } = this.own();
    return [...(status === '200' ? chat_messages : []), ...taken().slice(length), ...unsent()];
  });
  /** The latest come first, and the earlier ones as the user scrolls up. */
  protected readonly rows = unroll(() => this.chats().toReversed());
  /**
   * `rows` unrolls from the newest message, so the part shown is reversed again to read from old
   * to new.
   */
  protected readonly shown = computed(() => this.rows.shown().toReversed());

  private readonly contentArea = viewChild.required<ElementRef<HTMLElement>>('contentArea');

  constructor() {
    // Asks every 20 seconds. The interval would outlive the page if it were not cleared on
    // destruction.
    const reloading = setInterval(() => this.getChat(), 20_000);
    inject(DestroyRef).onDestroy(() => clearInterval(reloading));
    let isFirst = true;
    // Reading `unsent` makes the effect run again when the outbox changes. The first run is
    // skipped, as nothing has changed by then, and `untracked` keeps signals read in `getChat`
    // from triggering it.
    effect(() => {
      this.own().unsent();
      if (!isFirst) untracked(() => this.getChat());
      isFirst = false;
    });
  }

  /**
   * Ids are compared as strings, since `firstPassed` is one and the message's id may not be.
   */
  protected isOwn({ sender_user_id }: ChatMessage) {
    return String(sender_user_id) === this.firstPassed();
  }

  protected handleSelection(emoji: string) {
    this.own().text.update((text) => text + emoji);
  }

  protected sendMessage() {
    // Blank text is ignored. `send` is given no text, only the two ids and the title, because the
    // outbox already holds what was typed.
    if (!this.own().text().trim()) return;
    this.outbox.send(this.firstPassed(), this.secondPassed().user_id, this.title());
    this.contentArea().nativeElement.scrollTop = 0;
  }

  /** Asks again once all has gone out: until then, an answer might show the same message twice. */
  private getChat() {
    if (!this.own().unsent().length) void this.talk.fresh(true);
  }
}
