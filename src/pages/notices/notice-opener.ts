/*
 * Makes the function with which a notice board opens a tapped notice in a popover.
 */
import { inject } from '@angular/core';
import { Navigation } from '../../core/navigation';
import type { NoticeEntry } from '../../services/notice-provider';

/** Shows students and employees a notice in full. */
export function noticeOpener() {
  // `inject` works only in an injection context, so `noticeOpener` belongs in a field initializer;
  // the function it returns may run at any later time.
  const navigation = inject(Navigation);
  // The popover takes the description as `notice_desc`, hence the new name.
  return ({ notice_title, notice_date, notice_description, notice_file_path }: NoticeEntry) =>
    navigation.openPopover(
      'PopoverstuPage',
      { notice_title, notice_date, notice_desc: notice_description, notice_file_path },
      { cssClass: 'custom-popover' },
    );
}
