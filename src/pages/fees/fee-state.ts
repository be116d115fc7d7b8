import type { Tone } from '../../components/status';
import { dayIn, today } from '../../core/dates';
import type { Texts } from '../../core/texts';
import type { FeeDetail } from '../../services/fee-provider';

/** Servers write it as 0, "0", "0.00" or "". */
export const isPaid = ({ unpaid }: FeeDetail) => Number(unpaid ?? NaN) === 0;

/** What a family has to know of a fee first, as a mark: "Paid", or what is due, and when. */
export function stateOf(fee: FeeDetail, texts: Texts): { text: string; tone: Tone } {
  if (isPaid(fee)) return { text: texts.get('fees.paid'), tone: 'good' };
  if (!fee.due_date) {
    const text = `${texts.get('fee-detail.unpaid')} ${fee.unpaid ?? ''}`.trim();
    return { text, tone: 'waiting' };
  }
  // Beside Arabic the parts of a date would change places, unless it stands for itself.
  const due = texts.get('fees.due', `\u2068${fee.due_date}\u2069`);
  const day = dayIn(fee.due_date);
  return {
    text: `${fee.unpaid ?? ''} ${due}`.trim(),
    tone: day && day < today() ? 'bad' : 'waiting',
  };
}
