import { inject, signal } from '@angular/core';
import type { ObservableInput } from 'rxjs';
import { type Question, loaded } from './loaded';
import { type Answer, Server } from './server';
import type { User } from './session';

interface Filtered<Reply extends Answer, Filters> extends Omit<
  Question<Reply, true>,
  'params' | 'ask' | 'offline' | 'failure'
> {
  /** What they begin with. */
  filters: Filters;
  ask: (user: User, filters: Filters) => ObservableInput<Reply>;
}

/**
 * A list that the user narrows down with fields above it:
 *
 *     protected readonly payments = filtered({
 *       filters: { date: '', type: '' },
 *       ask: ({ access_token }, filters) => this.fees.getPayments(filters, access_token),
 *     });
 *
 *     [value]="payments.filters().date" (valueChange)="payments.filter({ date: $event })"
 *
 * It is as `loaded`, but the old list stays until the new one is there. When none comes, the fields go
 * back to what the old one was asked with: they always tell what is shown.
 */
export function filtered<Reply extends Answer, Filters extends object>({
  filters,
  ask,
  answered,
  ...question
}: Filtered<Reply, Filters>) {
  const server = inject(Server);
  const chosen = signal(filters);
  let shown = filters;
  const takeBack = () => chosen.set(shown);

  const list = loaded<Reply>({
    ...question,
    ask: (user) => ask(user, chosen()),
    answered: (reply) => {
      shown = chosen();
      return answered?.(reply);
    },
    offline: () => {
      takeBack();
      return server.showOffline();
    },
    failure: () => {
      takeBack();
      return server.showFailure();
    },
  });
  return {
    ...list,
    filters: chosen.asReadonly(),
    filter(change: Partial<Filters>) {
      chosen.update((filters) => ({ ...filters, ...change }));
      list.askAnew();
    },
  };
}
