import { inject, signal } from '@angular/core';
import { loaded } from '../../core/loaded';
import { NoticeProvider } from '../../services/notice-provider';

/** Notices to everybody, asked for each time that the user turns to them. */
export function generalNotices() {
  const httpProvider = inject(NoticeProvider);
  const isShown = signal<true | undefined>(undefined);
  const notices = loaded({
    params: isShown,
    ask: ({ uniqueid, access_token }) => httpProvider.getAllData(uniqueid, access_token),
  });
  const show = () => {
    isShown.set(true);
    notices.reload();
  };
  return { value: notices.value, show };
}
