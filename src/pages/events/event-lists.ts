import { computed, inject, resource } from '@angular/core';
import { loaded } from '../../core/loaded';
import { Session } from '../../core/session';
import { EventProvider } from '../../services/event-provider';

/** The user's events: those of today, and once they are there, those to come. */
export function eventLists() {
  const eventProvider = inject(EventProvider);
  const session = inject(Session);
  const guardian = resource({ loader: () => session.read('gid') });

  const today = loaded({
    params: () => guardian.value(),
    ask: ({ user_type, uniqueid, access_token }, { gid }) =>
      eventProvider.getJsonData(user_type, gid, uniqueid, access_token),
    crash: ['error in ', ''],
  });
  const upcoming = loaded({
    params: () =>
      ['200', '400'].includes(today.value()?.status ?? '') ? guardian.value() : undefined,
    ask: ({ user_type, uniqueid, access_token }, { gid }) =>
      eventProvider.getAllData(user_type, gid, uniqueid, access_token),
    waiting: false,
    failure: 'stay',
  });
  const reload = () => {
    today.reload();
    upcoming.reload();
  };
  return {
    today: computed(() => ({ from: today, events: today.value()?.today_events })),
    upcoming: computed(() => ({
      // Without today's events nobody asks for these: trying again begins there.
      from: today.state() === 'failed' ? today : upcoming,
      events: upcoming.value()?.upcoming_events,
    })),
    /** What notifications tell of lies mostly ahead. */
    newest: computed(() => (upcoming.value()?.upcoming_events?.length ? 1 : undefined)),
    reload,
  };
}
