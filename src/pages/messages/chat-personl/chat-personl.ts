import {
  Component,
  DestroyRef,
  ElementRef,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { PageHeader } from '../../../components/page-header';
import { Navigation } from '../../../core/navigation';
import { type CallOptions, Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { type ChatContact, type ChatMessage, ChatProvider } from '../../../services/chat-provider';
import { refusal } from '../refusal';
import { ChatTexts } from './chat-texts';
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
    PageHeader,
    TextPipe,
  ],
  templateUrl: './chat-personl.html',
  styleUrl: './chat-personl.css',
})
export class ChatPersonlPage {
  private readonly chat = inject(ChatProvider);
  private readonly chatTexts = inject(ChatTexts);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly screen = inject(Navigation).here();
  private readonly tellRefusal = refusal();

  /** Id of the user. */
  readonly firstPassed = input.required<string>();
  readonly secondPassed = input.required<ChatContact>();

  protected readonly title = computed(() => {
    const { name = '', receiver_id, receiver_name = '', sender_name = '' } = this.secondPassed();
    const isReceiver = String(receiver_id) === this.firstPassed();
    return `${isReceiver ? sender_name : receiver_name} ${name}`.trim();
  });

  private readonly known = signal<readonly ChatMessage[]>([]);
  /** What the server has not taken yet. It goes out one after the other. */
  private readonly unsent = signal<readonly ChatMessage[]>([]);
  protected readonly chats = computed(() => [...this.known(), ...this.unsent()]);
  /** What is being written. */
  protected readonly message = computed(() =>
    this.chatTexts.of(this.firstPassed(), this.secondPassed().user_id),
  );

  private readonly contentArea = viewChild.required<ElementRef<HTMLElement>>('contentArea');
  private isOpen = true;
  /** How many messages the server has taken. */
  private taken = 0;

  constructor() {
    void this.getChat({ failure: 'back' });
    const reloading = setInterval(() => void this.getChat(), 20_000);
    inject(DestroyRef).onDestroy(() => {
      this.isOpen = false;
      clearInterval(reloading);
    });
  }

  protected isOwn({ sender_user_id }: ChatMessage) {
    return String(sender_user_id) === this.firstPassed();
  }

  protected handleSelection(emoji: string) {
    this.message().update((text) => text + emoji);
  }

  protected sendMessage() {
    const message = this.message()();
    if (!message.trim()) return;
    const date = new Date().toLocaleString(this.texts.locale(), {
      dateStyle: 'medium',
      timeStyle: 'short',
    });
    const isFirst = !this.unsent().length;
    const chat = { id: 1, date, sender_user_id: this.firstPassed(), message };
    this.unsent.update((chats) => [...chats, chat]);
    this.message().set('');
    this.contentArea().nativeElement.scrollTop = 0;
    if (isFirst) void this.post();
  }

  private async post() {
    const { uniqueid, access_token } = await this.session.user();
    const receiver = this.secondPassed().user_id;
    while (this.unsent().length) {
      const [chat] = this.unsent();
      const body = { message: chat.message, receiver, sender: this.firstPassed() };
      const reply = await this.server.call(() => this.chat.postChat(body, uniqueid, access_token), {
        offline: 'ask',
        waiting: false,
        screen: this.screen,
        failure: () => {
          this.takeBack();
          return this.server.showFailure();
        },
      });
      if (reply?.status !== '200') {
        this.takeBack();
        if (reply) await this.tellRefusal(reply);
        break;
      }
      this.taken++;
      this.known.update((chats) => [...chats, chat]);
      this.unsent.update(([, ...others]) => others);
    }
    await this.getChat();
  }

  /** What did not go out is in the field again, before what was written since. */
  private takeBack() {
    const texts = this.unsent().map(({ message }) => message);
    this.unsent.set([]);
    this.message().update((newer) => [...texts, newer].filter(Boolean).join(' '));
  }

  /** An answer that may not know of the latest message would hide it. */
  private async getChat(options: CallOptions = { failure: 'silent', offline: 'silent' }) {
    const { taken } = this;
    const { uniqueid, access_token } = await this.session.user();
    const reply = await this.server.call(
      () => {
        const talk = { logged_user: this.firstPassed(), receiver: this.secondPassed().user_id };
        return this.chat.getChat(talk, uniqueid, access_token);
      },
      {
        ...options,
        waiting: false,
        screen: this.screen,
        isWanted: () => this.isOpen && taken === this.taken && !this.unsent().length,
      },
    );
    if (reply) this.known.set((reply.status === '200' && reply.chat_messages) || []);
  }
}
