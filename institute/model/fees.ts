import { day } from './dates.ts';
import type { Institute } from './institute.ts';
import type { Student } from './people.ts';
import { Random } from './random.ts';

/** Every student is charged each of them once. */
export interface FeeCategory {
  id: number;
  name: string;
  particulars: Particular[];
  /** In days from today. */
  due: number;
}

interface Particular {
  id: number;
  name: string;
  amount: number;
}

export interface Invoice {
  id: number;
  student: Student;
  category: FeeCategory;
  payments: Payment[];
}

/** Pays some of the particulars, each as a whole. Its number is that of the receipt. */
export interface Payment {
  id: number;
  invoice: Invoice;
  particulars: Particular[];
  date: string;
  type: string;
  /** Somebody wants the receipt cancelled. Once that is approved, the fee is due again. */
  cancellation?: { reason: string; by: string; isApproved: boolean };
}

// prettier-ignore
const charged: [name: string, due: number, particulars: [name: string, amount: number][]][] = [
  ['Admission fee', -40, [['Registration', 500], ['Library', 600], ['Sports', 900]]],
  ['Tuition fee', 20, [['First term', 12_000], ['Second term', 12_000]]],
  ['Transport fee', 35, [['Morning bus', 3_000], ['Afternoon bus', 3_000]]],
];

export const feeCategories: FeeCategory[] = charged.map(([name, due, particulars], index) => ({
  id: index + 1,
  name,
  due,
  particulars: particulars.map(([name, amount], place) => ({
    id: (index + 1) * 10 + place + 1,
    name,
    amount,
  })),
}));

export const paymentTypes = ['Cash', 'Cheque', 'Card', 'Online payment'];

/** All that the institute charges, with what was paid for it. */
export function makeInvoices({ sections, people, year }: Institute): Invoice[] {
  const random = new Random('fees');
  const invoices: Invoice[] = [];
  const known = people.find('student');
  for (const section of sections) {
    for (const student of section.students) {
      for (const [place, category] of feeCategories.entries()) {
        const all = category.particulars.length;
        // One of each kind for whoever tries the app; nobody owes anything in the first section.
        const paid =
          student === known
            ? [all, 1, 0][place]
            : section === sections[0]
              ? all
              : all - (random.chance(0.3) ? random.between(0, all) : 0);
        const invoice: Invoice = { id: 7001 + invoices.length, student, category, payments: [] };
        invoices.push(invoice);
        if (!paid) continue;
        const date = day(-random.between(1, 200));
        invoice.payments.push({
          id: 90_000 + invoice.id,
          invoice,
          particulars: category.particulars.slice(0, paid),
          date: date < year.start ? year.start : date,
          type: random.pick(paymentTypes),
        });
      }
    }
  }
  askForCancellations(invoices.flatMap(({ payments }) => payments));
  return invoices;
}

function askForCancellations(payments: Payment[]) {
  const reasons = ['Paid twice', 'Wrong student', '-', 'The cheque was returned'];
  for (const [place, reason] of reasons.entries()) {
    payments[100 + place * 40].cancellation = { reason, by: 'Office', isApproved: place > 1 };
  }
}

/** Payments that count: those whose receipt was not cancelled. */
export const standing = ({ payments }: Invoice) =>
  payments.filter(({ cancellation }) => !cancellation?.isApproved);

export const sumOf = (particulars: readonly Particular[]) =>
  particulars.reduce((sum, { amount }) => sum + amount, 0);

/** What still has to be paid. */
export function openParticulars(invoice: Invoice) {
  const paid = new Set(standing(invoice).flatMap(({ particulars }) => particulars));
  return invoice.category.particulars.filter((particular) => !paid.has(particular));
}

/** Total, paid and unpaid of all these together. */
export function balanceOf(invoices: readonly Invoice[]) {
  const total = sumOf(invoices.flatMap(({ category }) => category.particulars));
  const unpaid = sumOf(invoices.flatMap(openParticulars));
  return { total, paid: total - unpaid, unpaid };
}

/** Pays what is open. Once all is paid, there is nothing to add. */
export function payOnline(institute: Institute, invoice: Invoice) {
  const particulars = openParticulars(invoice);
  if (!particulars.length) return;
  const count = institute.records(makeInvoices).flatMap(({ payments }) => payments).length;
  invoice.payments.push({
    id: 200_001 + count,
    invoice,
    particulars,
    date: day(),
    type: 'Online payment',
  });
}

/** As the office writes money: "12000.00". */
export const rupees = (amount: number) => amount.toFixed(2);
