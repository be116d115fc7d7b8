import { inject, signal } from '@angular/core';
import { loaded } from '../../core/loaded';
import { Navigation } from '../../core/navigation';
import { NoticeProvider } from '../../services/notice-provider';

/** Notices to everybody, asked for each time that the user turns to them. */
export function generalNotices() {
  const httpProvider = inject(NoticeProvider);
  // A notification does not tell whom its notice is for: both lists are looked through.
  const isShown = signal(inject(Navigation).here()?.hasNews || undefined);
  const notices = loaded({
    params: isShown,
    ask: ({ uniqueid, access_token }) => httpProvider.getAllData(uniqueid, access_token),
  });
  const show = () => {
    isShown.set(true);
    notices.reload();
  };
  return { ...notices, show };
}
