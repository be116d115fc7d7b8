/*
 * Wraps the caller's ask in a submission that leaves the screen after a refusal too. It calls
 * inject, so it has to run in an injection context, such as a field initializer.
 */
import { inject } from '@angular/core';
import type { ObservableInput } from 'rxjs';
import { Alerts } from '../../core/alerts';
import { Navigation } from '../../core/navigation';
import type { ApiResponse } from '../../core/requests';
import type { User } from '../../core/session';
import { submission } from '../../core/submission';
import { Texts } from '../../core/texts';

/** Sends what was decided: 2 grants it, 3 does not. Once the answer is read, the screen closes. */
export function decision(ask: (user: User, status: 2 | 3) => ObservableInput<ApiResponse>) {
  const alerts = inject(Alerts);
  const navigation = inject(Navigation);
  const texts = inject(Texts);
  // Noted at construction, so that the leave after the alert still means this screen.
  const screen = navigation.here();
  return submission({
    ask,
    refused: async ({ message }) => {
      await alerts.show(texts.get('attendence.Status'), message);
      await navigation.leave(screen);
    },
    leadsTo: 'back',
  });
}
