/*
 * Answers administrators' questions about fees by narrowing the invoices under makeInvoices with
 * the request's fields, refusing when nothing is left, and adding up plain numbers that rupees
 * turns into text for the reply. Reports that narrow payments do so on copies, because the
 * families' pages read the same records. Approving a cancellation is the one step here that
 * writes, and it changes the stored payment itself. The small filters at the end share a rule: an
 * empty choice lets everything through.
 */
import { type Call, Refused, answers } from '../answers.ts';
import { day } from '../model/dates.ts';
import {
  type Invoice,
  type Payment,
  balanceOf,
  feeCategories,
  makeInvoices,
  openParticulars,
  paymentTypes,
  rupees,
  standing,
  sumOf,
} from '../model/fees.ts';
import type { Institute } from '../model/institute.ts';

const categoryList = feeCategories.map(({ id, name, particulars }) => ({
  id: String(id),
  category_name: name,
  fee_particulars: particulars.map(({ id, name }) => ({
    fee_particular_id: String(id),
    fee_particular_name: name,
  })),
}));

/** Who has paid and who owes, as administrators see it: all of it from the families' invoices. */
export default answers({
  getfeecategory: () => ({ category_list: categoryList }),

  // The id is the place in paymentTypes plus one, so the first type is "1". matches() counts the
  // same way, and reordering paymentTypes changes what an id means.
  getfeepayment: () => ({
    payment_list: paymentTypes.map((name, index) => ({
      id: String(index + 1),
      payment_type_name: name,
    })),
  }),

  getfeeparticulerbatch({ institute, fields }) {
    institute.section(fields.batch_id);
    return {
      fee_category_list: feeCategories.map(({ id, name }) => ({
        fee_category_id: String(id),
        fee_category_name: name,
      })),
    };
  },

  getcollection({ institute, fields }) {
    const charged = institute.records(makeInvoices).filter((invoice) => isAbout(invoice, fields));
    // The spread makes a new invoice with a shorter payment list. Assigning to invoice.payments
    // instead would remove payments from the shared records.
    const found = charged
      .map((invoice) => ({
        ...invoice,
        payments: standing(invoice).filter((payment) => matches(payment, fields)),
      }))
      .filter(({ payments }) => payments.length);
    if (!found.length) throw new Refused('There are no payments.');
    // What came in on a day, or by cheque, leaves nothing unpaid.
    const collected = sumOf(found.flatMap((invoice) => particularsOf(invoice, fields)));
    // With a filter on payments, the figures describe only what came in: receipts of 300 and 200
    // give total 500, paid 500, unpaid 0. Otherwise the balance covers all charged invoices, also
    // those without a payment, which found has dropped.
    const { total, paid, unpaid } = paymentFilters.some((name) => fields[name])
      ? { total: collected, paid: collected, unpaid: 0 }
      : balanceOf(charged);
    return {
      total_amount: rupees(total),
      total_paid_amount: rupees(paid),
      total_unpaid_amount: rupees(unpaid),
      fee_transactions_list: found.map((invoice) => describe(invoice, fields)),
    };
  },

  /** The app knows these two messages. */
  getFeesReportDetails({ institute, body, fields }) {
    const { course_id, batch_id } = body as { course_id: string[]; batch_id: string[] };
    // Later payments are left out, so the balances are those of the asked day. That day itself
    // still counts, and without a date all payments stay.
    const invoices = institute.records(makeInvoices).map((invoice) => ({
      ...invoice,
      payments: invoice.payments.filter(({ date }) => !fields.date || date <= fields.date),
    }));
    const sections = institute.sections
      .filter(({ id, course }) => isWanted(course_id, course.id) && isWanted(batch_id, id))
      .map((section) => ({
        section,
        ...balanceOf(invoices.filter(({ student }) => student.section === section)),
      }));
    if (!sections.length) throw new Refused('No Data Found');
    const row = ({ section: { id, name, course } }: (typeof sections)[number]) => ({
      course_id: String(course.id),
      course_name: course.name,
      batch_id: String(id),
      batch_name: name,
    });
    const sum = (amounts: number[]) => rupees(amounts.reduce((sum, amount) => sum + amount, 0));
    // A section that has paid nothing is missing from the paid list, yet the unpaid list keeps
    // each chosen section, even one that owes 0.
    return {
      message: 'Success',
      total_paid_amount: sum(sections.map(({ paid }) => paid)),
      total_unpaid_amount: sum(sections.map(({ unpaid }) => unpaid)),
      fees_paid_details: sections
        .filter(({ paid }) => paid)
        .map((section) => ({ ...row(section), paid_amount: rupees(section.paid) })),
      fees_unpaid_details: sections.map((section) => ({
        ...row(section),
        unpaid_amount: rupees(section.unpaid),
      })),
    };
  },

  getFeesDetails: ({ institute, fields }) => ({
    fees_details: institute.section(fields.batch_id).students.map((student) => {
      const own = institute.records(makeInvoices).filter((invoice) => invoice.student === student);
      const { total, paid, unpaid } = balanceOf(own);
      return {
        student_name: student.fullName,
        total_amount: rupees(total),
        amount_paid: rupees(paid),
        amount_unpaid: rupees(unpaid),
      };
    }),
  }),

  /** One section comes as text, several as a list. */
  getoverdue({ institute, body }) {
    const request = body as { batch_id: string | string[]; fees_category_id: string | string[] };
    const wanted = [request.batch_id].flat();
    // An unchosen category arrives as "" and has to go: isWanted takes an empty list to mean all,
    // while [""] would match no category.
    const categories = [request.fees_category_id].flat().filter(Boolean);
    // due counts days from today, as the families' summary shows by passing it to day(). So -5 is
    // overdue, and 0, due today, is not yet. Something must also be open, or paid invoices would
    // be listed.
    const open = institute
      .records(makeInvoices)
      .filter(
        (invoice) =>
          isWanted(categories, invoice.category.id) &&
          invoice.category.due < 0 &&
          openParticulars(invoice).length > 0,
      );
    const groups = institute.sections
      .filter(({ id }) => wanted.includes(String(id)))
      .map((section) => ({
        course_and_batch_name: section.fullName,
        data: open
          .filter(({ student }) => student.section === section)
          .map((invoice) => ({
            admission_no: invoice.student.admissionNumber,
            student_name: invoice.student.fullName,
            guardian_name: invoice.student.guardians[0].fullName,
            category_name: invoice.category.name,
            amount: rupees(sumOf(openParticulars(invoice))),
          })),
      }))
      .filter(({ data }) => data.length);
    if (!groups.length) throw new Refused('Nobody owes anything.');
    return { overdue_transactions_list: groups };
  },

  getcategorywisereport({ institute, fields }) {
    const section = institute.section(fields.batch_id);
    const invoices = institute
      .records(makeInvoices)
      .filter(
        ({ student, category }) =>
          student.section === section && String(category.id) === fields.fees_category_id,
      );
    if (!invoices.length) throw new Refused('Choose a fee category.');
    const { total, paid, unpaid } = balanceOf(invoices);
    return {
      total_collected_amount: rupees(total),
      total_paid_amount: rupees(paid),
      total_unpaid_amount: rupees(unpaid),
      collection_details: invoices.map((invoice) => {
        const { total, paid, unpaid } = balanceOf([invoice]);
        return {
          student_name: invoice.student.fullName,
          student_no: invoice.student.admissionNumber,
          total_collection: rupees(total),
          paid_amount: rupees(paid),
          unpaid_amount: rupees(unpaid),
        };
      }),
    };
  },

  cancelrecipt({ institute, fields }) {
    const { from_date, to_date } = fields;
    // Starts from all payments, not the standing ones, so that approved cancellations can appear
    // too. The range is compared with the day of payment, and returning [] makes flatMap drop an
    // entry.
    const list = paymentsOf(institute).flatMap(({ id, date, particulars, cancellation }) =>
      cancellation && isWithin(date, from_date, to_date)
        ? {
            id: String(id),
            date,
            particulars: particulars.map(({ name }) => name).join(', '),
            total_amount: rupees(sumOf(particulars)),
            reason: cancellation.reason,
            cancelled_by: cancellation.by,
            status: cancellation.isApproved ? 'Receipt cancelled' : 'pending_cancel_receipt',
          }
        : [],
    );
    if (!list.length) throw new Refused('No receipt was cancelled.');
    return { cancel_list: list };
  },

  cancelreciptapp({ institute, fields }) {
    const payment = paymentsOf(institute).find(({ id }) => String(id) === fields.id);
    if (!payment?.cancellation) throw new Refused('Nobody wants this receipt cancelled.');
    if (payment.cancellation.isApproved) throw new Refused('This receipt is cancelled already.');
    // find() gives the stored payment, not a copy, so from now on cancelrecipt lists this receipt
    // as cancelled instead of pending.
    payment.cancellation.isApproved = true;
    return { message: `Receipt ${payment.id} is cancelled.` };
  },

  uploadedchallan({ institute, fields }) {
    const list = institute
      .records(makeChallans)
      .filter(({ deposited_date }) => !fields.date || deposited_date === fields.date);
    if (!list.length) throw new Refused('No challan was uploaded.');
    return { challan_list: list };
  },
});

const paymentsOf = (institute: Institute) =>
  institute.records(makeInvoices).flatMap(({ payments }) => payments);

/** An empty list leaves nothing out. */
const isWanted = (ids: string[], id: number) => !ids.length || ids.includes(String(id));

/**
 * Both ends are included and an empty end is open. Dates are compared as text, which needs them
 * written year first, with padded months and days.
 */
const isWithin = (date: string, from: string, to: string) =>
  (!from || date >= from) && (!to || date <= to);

const isEqual = (wanted: string, value: string | number) => !wanted || wanted === String(value);

/**
 * Looks at the invoice, where matches() looks at a single payment. A part of the name is enough,
 * in any case of letters; the other fields must match exactly.
 */
function isAbout({ student, category }: Invoice, filter: Call['fields']) {
  return (
    isEqual(filter.admission_no.trim(), student.admissionNumber) &&
    isEqual(filter.batch_id, student.section.id) &&
    student.fullName.toLowerCase().includes(filter.student_name.trim().toLowerCase()) &&
    isEqual(filter.category, category.id) &&
    isEqual(filter.category_type, category.name)
  );
}

/**
 * These are the fields that matches() reads. A new payment filter belongs in both places, or
 * getcollection shows the whole balance above a narrowed list.
 */
const paymentFilters = ['transaction_id', 'payment_type', 'fee_datails', 'from_date', 'to_date'];

/**
 * One fitting particular lets the whole receipt pass. If it holds fee 1 at 300 and fee 2 at 200,
 * fee_datails "2" finds it, and particularsOf then counts only the 200.
 */
function matches({ id, date, type, particulars }: Payment, filter: Call['fields']) {
  return (
    isEqual(filter.transaction_id.trim(), id) &&
    isEqual(filter.payment_type, paymentTypes.indexOf(type) + 1) &&
    (!filter.fee_datails || particulars.some(({ id }) => String(id) === filter.fee_datails)) &&
    isWithin(date, filter.from_date, filter.to_date)
  );
}

/** What was paid; of a receipt only the part that is looked for. */
const particularsOf = (invoice: Invoice, { fee_datails }: Call['fields']) =>
  standing(invoice)
    .flatMap(({ particulars }) => particulars)
    .filter(({ id }) => isEqual(fee_datails, id));

/** The number is that of the latest payment. */
function describe(invoice: Invoice, filter: Call['fields']) {
  const { student, category } = invoice;
  // Must not be empty, as the last entry is read without a check. getcollection ensures this by
  // dropping invoices without a matching payment first.
  const payments = standing(invoice);
  return {
    transaction_id: String(payments.at(-1)!.id),
    total_amount: rupees(sumOf(particularsOf(invoice, filter))),
    admission_no: student.admissionNumber,
    student_name: student.fullName,
    course_name_and_batch_name: student.section.fullName,
    category: category.particulars.map(({ name, amount }) => ({
      fee_particular_name: name,
      fee_particular_amount: rupees(amount),
    })),
    payment_history: payments.map(({ id, date, type, particulars }) => ({
      transaction_id: String(id),
      date,
      category_name_list: [{ category_name: category.name }],
      fees_details: particulars.map(({ name, amount }) => ({
        particular_name: name,
        particular_amount: rupees(amount),
      })),
      payment_type: type,
      amount: rupees(sumOf(particulars)),
      charges: rupees(0),
      total_amount: rupees(sumOf(particulars)),
    })),
  };
}

/** The cash of each of the last weeks, with the bank's slip. */
export const makeChallans = (institute: Institute) =>
  [1, 2, 3].map((week) => {
    // Week 1 runs from day -7 to -1, week 2 from -14 to -8, week 3 from -21 to -15. isWithin
    // includes both ends, so +7 instead of +6 would count one day's cash in two weeks.
    const [from, to] = [day(-7 * week), day(-7 * week + 6)];
    const cash = paymentsOf(institute).filter(
      ({ type, date }) => type === 'Cash' && isWithin(date, from, to),
    );
    const amount = rupees(sumOf(cash.flatMap(({ particulars }) => particulars)));
    return {
      from_data: from,
      to_date: to,
      deposited_date: to,
      payment_mode: 'Cash',
      amount,
      challan_document: `${institute.address}/pictures/slip-${amount}.svg`,
    };
  });
