/*
 * Brings both forms of a notice to the one that boards and popovers read.
 */
import type { NoticeEntry, ParentNoticeEntry } from '../../services/notice-provider';

/** Parents get their notices under shorter names. */
export function noticeOf(entry: NoticeEntry | ParentNoticeEntry): NoticeEntry {
  // The key decides, not its value: an entry with an empty `notice_title` is still returned as it
  // is.
  if ('notice_title' in entry) return entry;
  // Fields beside these three, such as `notice_id`, pass through unchanged.
  const { title, date, description, ...rest } = entry;
  return { notice_title: title, notice_date: date, notice_description: description, ...rest };
}
