import type { FeesReport, SectionOfClass } from '../../../services/admin-dashboard/fees';

/** What a section has paid and owes. */
export interface ClassFeeRow extends SectionOfClass {
  paid_amount: string;
  unpaid_amount: string;
}

/**
 * Puts the report's two lists together, in the order of the longer one. Sections that only the other
 * has follow; whoever is missing in a list has paid or owes nothing.
 */
export function sectionFees({
  fees_paid_details: paid,
  fees_unpaid_details: unpaid,
}: FeesReport): ClassFeeRow[] {
  const lists = [unpaid ?? [], paid ?? []];
  const [first, second] = lists[1].length > lists[0].length ? lists.reverse() : lists;
  const isSame = (one: Section) => (other: Section) =>
    one.course_name === other.course_name && one.batch_name === other.batch_name;
  const none = { paid_amount: '0', unpaid_amount: '0' };
  return [
    ...first.map((section) => ({ ...none, ...section, ...second.find(isSame(section)) })),
    ...second
      .filter((section) => !first.some(isSame(section)))
      .map((section) => ({ ...none, ...section })),
  ];
}

type Section = Pick<SectionOfClass, 'course_name' | 'batch_name'>;
