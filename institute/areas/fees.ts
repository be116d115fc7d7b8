/*
 * Shows families their invoices, takes their online payments and prints receipts, partly as data
 * for the app and partly as web pages. Requests start either from a student's id, which leads to
 * that student's invoices, or from a transaction id, which leads to one payment and through it
 * back to its invoice. Both ways read the records under makeInvoices that the fee reports use, so
 * a payment made here counts there as well.
 */
import { html } from 'hono/html';
import { type Call, Refused, answers } from '../answers.ts';
import { day } from '../model/dates.ts';
import {
  balanceOf,
  makeInvoices,
  openParticulars,
  payOnline,
  rupees,
  standing,
  sumOf,
} from '../model/fees.ts';
import type { Institute } from '../model/institute.ts';
import { forget } from '../model/notifications.ts';
import { byId } from '../model/records.ts';
import { webPage } from '../web-pages.ts';

/** What families are charged, and how they pay. */
export default answers({
  getFeeUrl: ({ institute, ids }) => summary(institute, ids.user),
  getParentFeeUrl: ({ institute, ids }) => summary(institute, ids.student),

  getFeeParticularsUrl: particularsOf,
  getParentFeeParticularsUrl: particularsOf,

  /** Its form comes back here, since pages can only be asked for. */
  payFeeUrl({ institute, query: { uid, fcid, pay } }) {
    const invoice = invoicesOf(institute, uid).find(({ category }) => String(category.id) === fcid);
    if (!invoice) throw new Refused('There is no such fee.');
    if (pay) {
      // Paying has to come before openParticulars is read below, since the page is built from what
      // is still open: its title, its rows and whether the button appears again. Opening the page
      // without pay changes nothing.
      payOnline(institute, invoice);
      forget(institute, invoice);
    }
    const open = openParticulars(invoice);
    // Submitting a form by GET replaces the address's query with the form's own fields. The hidden
    // uid and fcid carry the invoice along; without them the next request could not find it.
    return webPage(institute, {
      title: open.length ? 'Fee payment' : 'Paid. Thank you!',
      rows: [
        ['Student', invoice.student.fullName],
        ['Fee', invoice.category.name],
        ...open.map(({ name, amount }): [string, string] => [name, rupees(amount)]),
        ['To pay', rupees(sumOf(open))],
      ],
      more: open.length
        ? html`<form>
            <input type="hidden" name="uid" value="${uid}" />
            <input type="hidden" name="fcid" value="${fcid}" />
            <button name="pay" value="1">Pay now</button>
          </form>`
        : html`<p>You can close this page.</p>`,
    });
  },

  printreciptUrl({ institute, ids }) {
    const payment = paymentOf(institute, ids.transaction);
    const { student, category } = payment.invoice;
    return webPage(institute, {
      title: 'Fee receipt',
      rows: [
        ['Receipt', payment.id],
        ['Date', payment.date],
        ['Student', student.fullName],
        ['Class', student.section.fullName],
        ['Fee', category.name],
        ...payment.particulars.map(({ name, amount }): [string, string] => [name, rupees(amount)]),
        ['Paid', rupees(sumOf(payment.particulars))],
      ],
    });
  },
});

const invoicesOf = (institute: Institute, id: string | undefined) =>
  institute.records(makeInvoices).filter(({ student }) => student === institute.student(id));

/**
 * Serves the student's and the parent's request alike; they differ only in which id they pass.
 * Each invoice gets its own balance, and its due date is counted from today. The history lists
 * standing payments only.
 */
function summary(institute: Institute, studentId: string) {
  const invoices = invoicesOf(institute, studentId);
  return {
    fee_details: invoices.map((invoice) => {
      const { total, paid, unpaid } = balanceOf([invoice]);
      return {
        cat_id: invoice.category.id,
        invoice_id: invoice.id,
        category_name: invoice.category.name,
        total: rupees(total),
        paid: rupees(paid),
        unpaid: rupees(unpaid),
        start_date: institute.year.start,
        end_date: institute.year.end,
        due_date: day(invoice.category.due),
        fee_details_categories: invoice.category.particulars.map(({ name, amount }) => ({
          fee_particular: name,
          particular_amount: rupees(amount),
        })),
      };
    }),
    payment_history: invoices.flatMap(standing).map(({ id, invoice, type, date }) => ({
      invoice_id: invoice.id,
      transaction_id: id,
      category_name: invoice.category.name,
      payment_type: type,
      date,
    })),
  };
}

function particularsOf({ institute, fields }: Pick<Call, 'institute' | 'fields'>) {
  const { particulars } = paymentOf(institute, fields.transaction_id);
  return {
    paid_particulars: {
      particulars: particulars.map(({ name, amount }) => ({
        particular: name,
        amount: rupees(amount),
      })),
      total_paidfees: rupees(sumOf(particulars)),
    },
  };
}

/**
 * Searches standing payments only, so a receipt that standing() leaves out can be neither printed
 * nor itemised, even if its id is known.
 */
const paymentOf = (institute: Institute, id: string) =>
  byId(institute.records(makeInvoices).flatMap(standing), id, 'There is no such payment.');
