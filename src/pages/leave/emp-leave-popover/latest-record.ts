import { entriesOf } from '../../../core/lists';
import type { LeaveRecord, Records } from './record-rows';

type Entry = Record<string, string | number>;

/** By kind: the field that tells a record from the others, and what people call it by. */
const marks: {
  [K in keyof Records]: readonly [id: keyof Records[K] & string, name: keyof Records[K] & string];
} = {
  Leave: ['leave_id', 'type'],
  leaveType: ['leave_type_id', 'leave_type'],
  leave_request: ['leave_request_id', 'leave_type'],
  permissions_request: ['permission_request_id', 'date'],
  stuappleave: ['leave_id', 'leave_type'],
  RequestList: ['leave_request_id', 'leave_requested_emp_name'],
  SubstitueList: ['substitute_request_id', 'leave_requested_emp_name'],
  stuleave: ['id', 'student_name'],
  approve: ['id', 'student_name'],
  permissionList: ['permission_request_id', 'employee_name'],
};

export function marksOf({ kind, data }: LeaveRecord) {
  const [id, name] = marks[kind];
  const entry = data as unknown as Entry;
  // Leave and permissions are counted apart, and may stand in one reply.
  return { key: `${id} ${entry[id]}`, name: entry[name] };
}

/** The record as its list shows it by now, or undefined when it is gone from there. */
export function latestOf(record: LeaveRecord, reply: object | undefined): LeaveRecord | undefined {
  const [id] = marks[record.kind];
  const { key } = marksOf(record);
  for (const [list, entries] of Object.entries(reply ?? {}) as [string, unknown][]) {
    if (!Array.isArray(entries)) continue;
    const data = entriesOf(entries as Entry[]).find((entry) => `${id} ${entry[id]}` === key);
    // Somebody has answered it.
    const kind = list === 'manage_student_leave_status' ? 'approve' : record.kind;
    if (data) return { kind, data } as unknown as LeaveRecord;
  }
  return undefined;
}
