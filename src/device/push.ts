import { Capacitor, registerPlugin } from '@capacitor/core';
import type { FirebaseMessagingPlugin, Notification } from '@capacitor-firebase/messaging';
import { createChannel } from './local-notifications';

/** A message of the institute's server, as the push service hands it to the app. */
export interface PushNotification {
  /** False when it came while the app was open. */
  wasTapped: boolean;
  title: string;
  body: string;
}

export interface PushMessages {
  /** Identifies this installation to the push service. Asked once, as the app starts. */
  token(): Promise<string>;
  subscribeToTopic(topic: string): Promise<void>;
  unsubscribeFromTopic(topic: string): Promise<void>;
  onToken(handler: (token: string) => void): void;
  onNotification(handler: (notification: PushNotification) => void): void;
}

/** The push service of the phone. */
function phoneMessages(): PushMessages {
  // The package's own object would pull the whole Firebase library for browsers into the build.
  const messaging = registerPlugin<FirebaseMessagingPlugin>('FirebaseMessaging');
  const record = (wasTapped: boolean, { title = '', body = '' }: Notification) => ({
    wasTapped,
    title,
    body,
  });
  return {
    async token() {
      await createChannel();
      await messaging.requestPermissions();
      // Until Apple has answered, an iPhone is refused a token.
      if (Capacitor.getPlatform() === 'ios') {
        await new Promise((resolve) => void messaging.addListener('apnsTokenReceived', resolve));
      }
      return (await messaging.getToken()).token;
    },
    subscribeToTopic: (topic) => messaging.subscribeToTopic({ topic }),
    unsubscribeFromTopic: (topic) => messaging.unsubscribeFromTopic({ topic }),
    onToken: (handler) =>
      void messaging.addListener('tokenReceived', ({ token }) => handler(token)),
    onNotification(handler) {
      void messaging.addListener('notificationReceived', ({ notification }) =>
        handler(record(false, notification)),
      );
      void messaging.addListener('notificationActionPerformed', ({ notification }) =>
        handler(record(true, notification)),
      );
    },
  };
}

/**
 * A browser gets no messages. To try them, send the page an event:
 * `dispatchEvent(new CustomEvent('push-notification', { detail: { wasTapped, title, body } }))`,
 * or `push-token` with a text.
 */
function browserMessages(): PushMessages {
  const on = <T>(type: string, handler: (detail: T) => void) =>
    addEventListener(type, (event) => handler((event as CustomEvent<T>).detail));
  return {
    token: () => Promise.resolve('browser'),
    subscribeToTopic: () => Promise.resolve(),
    unsubscribeFromTopic: () => Promise.resolve(),
    onToken: (handler) => on('push-token', handler),
    onNotification: (handler) => on('push-notification', handler),
  };
}

export const push = Capacitor.isNativePlatform() ? phoneMessages() : browserMessages();
