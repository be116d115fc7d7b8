/*
 * Turns a leave record of whatever kind into labelled rows for the popover. `Records` ties each
 * kind to the shape of its data, `fields` lists the labels and fields to show for that kind, and
 * `rowsOf` walks that list and reads each field from the record. A field that is not listed gets
 * no row. The popover also compares these rows to tell whether a record has changed, so listing a
 * field here makes it part of that comparison.
 */
import type { Tone } from '../../../components/status';
import type { TextKey } from '../../../core/texts';
import type {
  IncomingLeaveRequest,
  PermissionListEntry,
} from '../../../services/admin-dashboard/leave';
import type {
  AppliedLeave,
  LeaveTypeBalance,
  OwnLeaveRequest,
  OwnPermissionRequest,
  OwnStudentLeave,
  StudentLeaveItem,
  SubstituteRequestItem,
} from '../../../services/leave-provider';
import { momentOf } from '../moments';
import { tones } from '../tones';

/** What can be shown in full, by the word that selects it. */
export interface Records {
  Leave: AppliedLeave;
  leaveType: LeaveTypeBalance;
  leave_request: OwnLeaveRequest;
  permissions_request: OwnPermissionRequest;
  stuappleave: OwnStudentLeave;
  RequestList: IncomingLeaveRequest;
  SubstitueList: SubstituteRequestItem;
  stuleave: StudentLeaveItem;
  approve: StudentLeaveItem;
  permissionList: PermissionListEntry;
}
type Kind = keyof Records;
/**
 * One member for each kind, paired with its own data, so that a check of `kind` also narrows
 * `data`. A single type with `kind: Kind` and `data: Records[Kind]` would let any kind go with any
 * data.
 */
export type LeaveRecord = { [K in Kind]: { kind: K; data: Records[K] } }[Kind];
/**
 * `keyof Data` holds each field to the data of its kind: a field that the kind does not have won't
 * compile.
 */
type Fields<Data> = readonly (readonly [label: TextKey, field: keyof Data & string])[];

/**
 * Used by both `stuleave` and `approve`, whose data has the same type, so a row added here appears
 * before and after the answer.
 */
const studentLeave: Fields<StudentLeaveItem> = [
  ['Leave Request.StudentName', 'student_name'],
  ['emp_leaves.Leave_Type', 'leave_type'],
  ['emp_leaves.reason', 'reason'],
  ['emp_leaves.start_date', 'start_date'],
  ['emp_leaves.end_date', 'end_date'],
  ['emp_leaves.noof', 'total_days'],
];

/**
 * The mapped type demands an entry for each kind in `Records`, so a kind added there won't compile
 * until it has its fields here. Rows come out in the order written here.
 */
const fields: { [K in Kind]: Fields<Records[K]> } = {
  Leave: [
    ['emp_leaves.Leave_Type', 'type'],
    ['emp_leaves.reason1', 'reason'],
    ['emp_leaves.applied_date', 'applied_date'],
    ['emp_leaves.status', 'status'],
  ],
  leaveType: [
    ['emp_leaves.Leave_Type', 'leave_type'],
    ['emp_leaves.max_leave_count', 'max_leave_count'],
    ['emp_leaves.max_leave_per_month', 'max_leave_per_month'],
    ['emp_leaves.continuous_leave', 'continuous_leave'],
    ['emp_leaves.leave_balance', 'leave_balance'],
    ['emp_leaves.previous_year_leave_balance', 'previous_year_leave_balance'],
    ['emp_leaves.lop_days', 'lop_days'],
    ['emp_leaves.leaves_taken', 'leaves_taken'],
  ],
  leave_request: [
    ['emp_leaves.Leave_Type', 'leave_type'],
    ['emp_leaves.applied_date', 'applied_date'],
    ['emp_leaves.reason', 'reason'],
    ['emp_leaves.start_date', 'start_date'],
    ['emp_leaves.end_date', 'end_date'],
    ['emp_leaves.status', 'status'],
  ],
  permissions_request: [
    ['emp_leaves.date', 'date'],
    ['emp_leaves.in_time', 'in_time'],
    ['emp_leaves.out_time', 'out_time'],
    ['emp_leaves.reason', 'reason'],
    ['emp_leaves.status', 'status'],
  ],
  stuappleave: [
    ['emp_leaves.Leave_Type', 'leave_type'],
    ['emp_leaves.reason', 'reason'],
    ['emp_leaves.start_date', 'start_date'],
    ['emp_leaves.end_date', 'end_date'],
    ['emp_leaves.noof', 'no_days'],
    ['emp_leaves.approved', 'approved_by'],
    ['emp_leaves.status', 'approval_order'],
  ],
  RequestList: [
    ['emp_leaves.emp_name', 'leave_requested_emp_name'],
    ['payslipdetails.department', 'department_name'],
    ['payslipdetails.designation', 'designation_name'],
    ['emp_leaves.applied_date', 'applied_date'],
    ['emp_leaves.Leave_Type', 'emp_leave_type'],
    ['emp_leaves.reason', 'reason'],
    ['emp_leaves.start_date', 'start_date'],
    ['emp_leaves.end_date', 'end_date'],
    ['emp_leaves.max_leave_count', 'max_leave'],
    ['emp_leaves.status', 'status'],
  ],
  SubstitueList: [
    ['emp_leaves.emp_name', 'substitute_emp_name'],
    ['emp_leaves.class', 'course_name'],
    ['emp_leaves.section', 'batch_name'],
    ['emp_leaves.subject', 'subject'],
    ['emp_leaves.leave_req', 'leave_requested_emp_name'],
    ['emp_leaves.date_leave', 'date_leave'],
    ['emp_leaves.class_timings', 'class_timings'],
    ['emp_leaves.status', 'status'],
  ],
  stuleave: studentLeave,
  approve: [...studentLeave, ['emp_leaves.approved', 'approved_by']],
  permissionList: [
    ['Leave Request.Employee Name', 'employee_name'],
    ['payslipdetails.department', 'department_name'],
    ['payslipdetails.designation', 'designation_name'],
    ['message_create.type', 'type'],
    ['Leave-apply.Date', 'date'],
    ['emp_leaves.out_time', 'out_time'],
    ['emp_leaves.in_time', 'in_time'],
    ['emp_leaves.reason', 'reason'],
    ['emp_leaves.Status', 'status'],
    ['hostel.approved_by', 'approved_by'],
  ],
};

interface Row {
  label: TextKey;
  value: string;
  /** Of a state. */
  tone?: Tone;
}

type Value = string | number | { employee_name: string }[] | null | undefined;

/** A record's rows. What it does not tell has none. */
export function rowsOf({ kind, data }: LeaveRecord, locale: string): Row[] {
  // With the kind known only at run time, the compiler can't match fields to data any more, so the
  // record is read by plain field names.
  const record = data as unknown as Record<string, Value>;
  return (fields[kind] as Fields<typeof record>).flatMap(([label, field]): Row[] => {
    // Null and undefined become an empty text first. Without that, null would pass the `object`
    // test below and `map` would fail on it.
    const told = record[field] ?? '';
    // An array gives one row per person, all under the same label: two approvers make two rows, an
    // empty array makes none.
    if (typeof told === 'object') {
      return told.map(({ employee_name }) => ({ label, value: employee_name }));
    }
    // As text, the number 0 is "0" and keeps its row, so a balance of nothing is still shown.
    const value = String(told);
    const tone = tones[value] as Tone | undefined;
    // An `approval_order` that `tones` doesn't know loses its row, while an unknown `status` keeps
    // its own in the neutral tone.
    if (!value || (field === 'approval_order' && !tone)) return [];
    if (field === 'approval_order' || field === 'status') {
      return [{ label, value, tone: tone ?? 'neutral' }];
    }
    // Only for `Leave` is the moment written in the user's locale. The `applied_date` of
    // `leave_request` or `RequestList` shows as the server sent it.
    const isMoment = kind === 'Leave' && field === 'applied_date';
    return [{ label, value: isMoment ? withTime(value, locale) : value }];
  });
}

/** "Jul 1, 2026, 9:05 AM". What can't be read shows as it came. */
function withTime(text: string, locale: string) {
  const moment = momentOf(text);
  // An unreadable text gives a date whose time is NaN, which would be shown as "Invalid Date".
  if (Number.isNaN(moment.getTime())) return text;
  return moment.toLocaleString(locale, { dateStyle: 'medium', timeStyle: 'short' });
}
