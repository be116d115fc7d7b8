import type { AbsenteeEntry } from '../../../services/attendance-provider';

/** Present (3) or absent for the whole day (0), with no more said about it. */
export function marked(entry: AbsenteeEntry, session: 0 | 3): AbsenteeEntry {
  return {
    ...entry,
    reason: '',
    leave_type: '0',
    session,
    is_half_day: '0',
    tardy: '0',
    fine_category: [],
    fine_end_date: '',
  };
}

/** What a tap on the check box emptied is still known from the list. */
export function withDetails(entry: AbsenteeEntry, loaded: AbsenteeEntry): AbsenteeEntry {
  const { reason, leave_type, is_half_day } = entry;
  const isEmpty = !reason && [leave_type, is_half_day].every((code) => !Number(code));
  return isEmpty ? loaded : entry;
}
