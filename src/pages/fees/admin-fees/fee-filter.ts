import type { CollectionRequest } from '../../../services/admin-report/fees';
import { dayText } from '../../../core/dates';
import type { TextKey } from '../../../core/texts';

export type FeeQuery = Omit<CollectionRequest, 'user_id'>;

/** The kinds of filter, of which one counts at a time, with the fields that it keeps. */
const kept = {
  Transaction: ['transaction_id'],
  Admission: ['admission_no'],
  Batch: ['batch_id'],
  StudentName: ['student_name'],
  Category: ['category'],
  FeesDetail: ['fee_datails'],
  // A particular that was chosen before goes along with these two.
  Date: ['from_date', 'to_date', 'fee_datails'],
  PaymentType: ['payment_type'],
  Officewise: ['fee_datails', 'category_type'],
} as const satisfies Record<string, readonly (keyof FeeQuery)[]>;

export type FilterKind = keyof typeof kept;

/** What each field is about. A section has the institute's own word. */
export const labels = {
  transaction_id: 'fee-pay-history.invoice_id',
  admission_no: 'Exam_Score_details.Admission_No',
  batch_id: 'general.section',
  student_name: 'general.student_name',
  category: 'fees.fee',
  fee_datails: 'fees.fees_details1',
  from_date: 'Leave-apply.Date',
  to_date: 'Leave-apply.Date',
  payment_type: 'general.payment_type',
  category_type: 'admin_fees_dashboard.cat_type',
} as const satisfies Record<keyof FeeQuery, TextKey>;

/** What narrows the collection report down. */
export interface FeeFilter {
  kind?: FilterKind;
  /** The fee category whose particulars are offered. */
  feeCategory: string;
  /** How the dates were chosen. */
  period?: Period;
  query: FeeQuery;
  /** What was chosen, as its list called it. */
  names: Partial<FeeQuery>;
}

const noQuery: FeeQuery = {
  transaction_id: '',
  admission_no: '',
  batch_id: '',
  student_name: '',
  category: '',
  fee_datails: '',
  from_date: '',
  to_date: '',
  payment_type: '',
  category_type: '',
};

export const noFilter: FeeFilter = { feeCategory: '', query: noQuery, names: {} };

/** Another kind empties what only the others use. */
export function ofKind(filter: FeeFilter, kind: FilterKind): FeeFilter {
  const query = { ...noQuery };
  for (const field of kept[kind]) query[field] = filter.query[field];
  return { ...filter, kind, query };
}

/** What the report is narrowed down by. */
export function narrowedBy({ query }: FeeFilter) {
  return (Object.keys(query) as (keyof FeeQuery)[]).filter((field) => query[field]);
}

/** The periods that the filter offers, in their order. */
export const periods = {
  today: 'message_create.Today',
  yesterday: 'visitor.Yesterday',
  lastseven: 'admin_fees_dashboard.last',
  last30: 'admin_fees_dashboard.last1',
  thismonth: 'admin_fees_dashboard.month',
  lastmonth: 'admin_fees_dashboard.lastmonth',
  custom: 'admin_fees_dashboard.custom',
} as const satisfies Record<string, TextKey>;

export type Period = keyof typeof periods;

/** First and last day of a period; both empty for one that the user picks. */
export function daysOf(period: Period, now = new Date()) {
  const day = (ago: number) => new Date(now.getFullYear(), now.getMonth(), now.getDate() - ago);
  const month = (ago: number) => [
    new Date(now.getFullYear(), now.getMonth() - ago, 1),
    new Date(now.getFullYear(), now.getMonth() - ago + 1, 0),
  ];
  const days = {
    today: [day(0), day(0)],
    yesterday: [day(1), day(1)],
    lastseven: [day(7), day(1)],
    last30: [day(30), day(1)],
    thismonth: month(0),
    lastmonth: month(1),
    custom: [],
  }[period];
  const [from_date = '', to_date = ''] = days.map(dayText);
  return { from_date, to_date };
}
