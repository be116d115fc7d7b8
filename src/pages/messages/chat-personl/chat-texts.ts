import { Service, type WritableSignal, inject, signal } from '@angular/core';
import { UrlProvider } from '../../../core/url-provider';

/**
 * What the user is writing in each chat. It outlives the screen: only after the user has left may it
 * turn out that a message did not go out, and then it is here again.
 */
@Service()
export class ChatTexts {
  private readonly url = inject(UrlProvider);
  private readonly texts = new Map<string, WritableSignal<string>>();

  of(userId: string, partnerId: string | number) {
    // At another institute, the same ids are other people.
    const chat = `${this.url.getIndividualChatUrl(userId)} ${partnerId}`;
    const text = this.texts.get(chat) ?? signal('');
    this.texts.set(chat, text);
    return text;
  }
}
