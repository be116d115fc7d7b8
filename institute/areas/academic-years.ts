/*
 * Lists the institute's years and changes them in place in the shared institute.years array. Calls
 * that change an existing year reach it through yearOf, which checks the user before it looks up
 * the id. Enabling one year disables the others, while removal only flips isActive, so the record
 * can be brought back.
 */
import { type Call, Refused, answers } from '../answers.ts';
import { onlyOffice } from '../model/office.ts';
import type { Person } from '../model/people.ts';
import { byId, nameIn, nextId } from '../model/records.ts';

/** The academic years: everybody sees them, administrators change them. */
export default answers({
  getAcademicYearsUrl({ institute: { years } }) {
    const rows = (isActive: boolean) =>
      years
        .filter((year) => year.isActive === isActive)
        .map(({ id, name, description, start, end, isEnabled }) => ({
          ...{ id, name, description, start, end },
          status: isEnabled ? 1 : 0,
        }));
    // Each group sits in an object of its own inside the list, and a group without years still
    // comes, with empty data.
    return { data: [{ active: { data: rows(true) } }, { deactive: { data: rows(false) } }] };
  },

  enableAcademicYearsUrl(call) {
    const year = yearOf(call);
    // One pass sets the chosen year and clears the rest, so exactly one stays enabled.
    for (const other of call.institute.years) other.isEnabled = other === year;
    return { message: 'The academic year is enabled.' };
  },

  deleteAcademicYearsUrl(call) {
    const year = yearOf(call);
    if (year.isEnabled) throw new Refused('This is the current academic year.');
    year.isActive = false;
    return { message: 'The academic year is deactivated.' };
  },

  activateDeletedYearsUrl(call) {
    yearOf(call).isActive = true;
    return { message: 'The academic year is active again.' };
  },

  updateAcademicYearUrl(call) {
    const { description, start, end, edit, status } = call.fields;
    const name = nameIn(call.fields.name);
    // Both are text and are compared as such, which follows time only if the year is written
    // first. Equal dates pass.
    if (start > end) throw new Refused('The year ends before it begins.');
    const written = { name, description, start, end };
    if (edit === '1') {
      Object.assign(yearOf(call), written);
      return { message: 'The academic year is saved.' };
    }
    // Editing is checked inside yearOf; creating has no year to look up, so it checks the user
    // here.
    onlyOffice(call.user);
    const { years } = call.institute;
    if (years.some((year) => year.name === name)) throw new Refused(`There is a year ${name}.`);
    const isEnabled = status === '1';
    // Runs before the push, so a new year with status "1" ends up as the only enabled one; with
    // another status the current year stays.
    if (isEnabled) for (const other of years) other.isEnabled = false;
    years.push({ id: nextId(years), ...written, isEnabled, isActive: true, isCurrent: false });
    return { message: 'The academic year is created.' };
  },
});

/** The one that is to be changed. */
function yearOf({
  institute,
  user,
  fields,
}: Pick<Call, 'institute' | 'fields'> & { user: Person }) {
  onlyOffice(user);
  return byId(institute.years, fields.id, 'There is no such academic year.');
}
