/*
 * Keeps memos with an amount and a reason for employees, and adds, changes or deletes them through
 * one call, CreateMemo. The first entries come from makeMemos, which picks employees by their
 * places 0, 4 and 7, so the staff must number at least eight. The ids that CreateMemo expects for
 * employees are those Uerlist gives out.
 */
import { Refused, answers } from '../answers.ts';
import { day } from '../model/dates.ts';
import type { Institute } from '../model/institute.ts';
import type { Employee } from '../model/people.ts';
import { byId, nextId } from '../model/records.ts';

interface Memo {
  id: number;
  employee: Employee;
  days: string;
  date: string;
  amount: string;
  reason: string;
}

/** What the office notes about its staff. */
export const makeMemos = ({ employees }: Institute): Memo[] =>
  (
    [
      [0, '1', -3, '500.00', 'Left the class alone for a whole lesson.'],
      [4, '2', -12, '1000.00', 'Marks of the unit test came two days late.'],
      [7, '1', -20, '300.00', 'Came late three times in a week.'],
    ] as const
  ).map(([place, days, ago, amount, reason], index) => ({
    id: index + 1,
    employee: employees[place],
    days,
    date: day(ago),
    amount,
    reason,
  }));

export default answers({
  Uerlist: ({ institute }) => ({
    employee_ist: institute.employees.map(({ uniqueId, fullName }) => ({
      employee_id: uniqueId,
      employee_name: fullName,
    })),
  }),

  GetMemoList({ institute }) {
    const memos = institute.records(makeMemos);
    if (!memos.length) throw new Refused('There are no memos.');
    return {
      memo_list: memos.map(({ id, employee, days, date, amount, reason }) => ({
        memo_id: String(id),
        employee_name: employee.fullName,
        no_of_memo_days: days,
        month_year: date,
        amount,
        reason,
      })),
    };
  },

  /** Status 1 adds, 2 changes, 3 deletes. */
  CreateMemo({ institute, fields, body }) {
    const memos = institute.records(makeMemos);
    const { memo_id, employee_id = [] } = body as { memo_id: string[]; employee_id?: string[] };
    // All ids are resolved before anything changes, so one that is refused leaves the list as it
    // was. Adding runs through here as well and needs memo_id to be a list, if only an empty one.
    const chosen = memo_id.map((id) => byId(memos, id, 'This memo is not there any more.'));
    if (fields.status === '3') {
      for (const memo of chosen) memos.splice(memos.indexOf(memo), 1);
      return { message: 'Deleted.' };
    }
    const { no_of_memo_days: days, month_year: date, amount, reason } = fields;
    if (!employee_id.length || !date) throw new Refused('Choose an employee and a date.');
    const employees = employee_id.map((id) => institute.employee(id));
    const entry = { days, date, amount, reason };
    // A change takes the first memo and the first employee; further ones are ignored.
    if (fields.status === '2') Object.assign(chosen[0], entry, { employee: employees[0] });
    else {
      // The next id is asked for once and the places are added: from 4, three employees get 4, 5
      // and 6. Asked anew for each, it would repeat itself, since push happens after the map.
      const next = nextId(memos);
      memos.push(...employees.map((employee, place) => ({ id: next + place, employee, ...entry })));
    }
    return { message: 'Saved.' };
  },
});
