/*
 * Computes payslips on request from the employee's designation and the calendar. Both handlers
 * build the same twelve months with monthBefore, and the id of a listed month, such as "2025-02",
 * is what the details are asked by.
 */
import { Refused, answers } from '../answers.ts';
import { isoDate } from '../model/dates.ts';
import { rupees } from '../model/fees.ts';
import type { Employee } from '../model/people.ts';

/** What employees earn, month by month: the last twelve. */
export default answers({
  getPayslipList({ institute, ids }) {
    // ISO dates sort as text, so plain strings can be compared. Who joined on the last day of a
    // month gets no payslip for it, as the end must be later.
    const { joinedOn } = institute.employee(ids.user);
    const months = Array.from({ length: 12 }, (_, ago) => monthBefore(ago + 1)).filter(
      ({ end }) => end > joinedOn,
    );
    if (!months.length) throw new Refused('There are no payslips yet.');
    return { payroll_list: months.map(({ id, name }) => ({ id, month: name })) };
  },

  getPayslipDetails({ institute, ids }) {
    const employee = institute.employee(ids.user);
    const month = Array.from({ length: 12 }, (_, ago) => monthBefore(ago + 1)).find(
      ({ id }) => id === ids.payslip,
    );
    if (!month) throw new Refused('There is no such payslip.');
    return payslip(employee, month);
  },
});

type Month = ReturnType<typeof monthBefore>;

function monthBefore(ago: number) {
  const now = new Date();
  const [year, month] = [now.getFullYear(), now.getMonth() - ago];
  // Day 0 of the following month is the last day of the wanted one. In March 2025, one month ago
  // gives 2025-02-28, and so the id "2025-02" and 28 days. In January the month becomes -1, which
  // leads to December of the year before.
  const end = isoDate(year, month + 1, 0);
  const name = new Date(end).toLocaleString('en', {
    month: 'long',
    year: 'numeric',
    timeZone: 'UTC',
  });
  return { id: end.slice(0, 7), name, end, days: Number(end.slice(-2)), ago };
}

function payslip(employee: Employee, { days, ago }: Month) {
  // A teacher earns 32,000 + 6,400 + 1,600 = 40,000; less 3,840 and 200, that leaves 35,960. With
  // a day lost in a month of 30 days, another 1,067 goes off.
  const basic = employee.designation.includes('Teacher') ? 32_000 : 24_000;
  const earnings = { 'Basic pay': basic, 'House rent': basic * 0.2, Travel: 1_600 };
  const deductions = { 'Provident fund': basic * 0.12, 'Professional tax': 200 };
  // Two months ago a day was taken off without pay.
  const lost: Record<string, number> =
    ago === 2 ? { 'One day without pay': Math.round(basic / days) } : {};
  const lines = (amounts: Record<string, number>) =>
    Object.entries(amounts).map(([name, amount]) => ({ name, amount: rupees(amount) }));
  // Adds the plain numbers; rupees is applied only to the finished total.
  const sum = (amounts: Record<string, number>) =>
    Object.values(amounts).reduce((sum, amount) => sum + amount, 0);
  const missed = Object.keys(lost).length;
  return {
    emp_details: [
      {
        name: employee.fullName,
        department: employee.department,
        designation: employee.designation,
        joining_date: employee.joinedOn,
        effective_days: days - missed,
        payable_days: days - missed,
        total_days: days,
        leave_count: missed,
      },
    ],
    earnings: lines(earnings),
    deductions: lines(deductions),
    lop_details: lines(lost).map(({ name, amount }) => ({ lop_name: name, amount })),
    total: rupees(sum(earnings) - sum(deductions) - sum(lost)),
  };
}
