import { Service, inject } from '@angular/core';
import { Navigation } from '../../core/navigation';
import type { SendStatus } from '../../services/message-provider';

/** Tells the mailbox what has just been written. */
@Service()
export class LatestMessage {
  /** Whether it was sent, or is a draft. */
  status?: SendStatus;
}

/**
 * From a screen to write a message, or to send a draft, the way back to the folder where that stands
 * now.
 */
export function toItsFolder() {
  const latest = inject(LatestMessage);
  const navigation = inject(Navigation);
  const screen = navigation.here();
  return (_: unknown, status: SendStatus = '1') => {
    latest.status = status;
    return navigation.leave(screen);
  };
}
