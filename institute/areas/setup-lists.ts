import { Refused, answers } from '../answers.ts';
import { noted } from '../model/change-notes.ts';
import { type DocumentCategory, makeDocumentCategories } from '../model/document-categories.ts';
import { holidayTypes, makeHolidays } from '../model/holidays.ts';
import { onlyOffice } from '../model/office.ts';
import { byId, nameIn, nextId, some } from '../model/records.ts';
import { makeWebsite } from '../model/website.ts';

const userTypes = { S: 'Students', E: 'Employees', 0: 'Both' };

/** Lists that administrators keep for everybody: document categories, holidays, the website. */
export default answers({
  documentCategoryViewUrl: ({ institute }) => ({
    document_category_list: some(institute.records(makeDocumentCategories)).map(
      ({ id, name, users, changes }) => ({
        doc_category_id: id,
        doc_category_name: name,
        doc_category_user_type: users,
        doc_category_user_type_name: userTypes[users],
        ...changes,
      }),
    ),
  }),

  documentCategoryCreateUrl({ institute, user, fields }) {
    onlyOffice(user);
    const { doc_category_id: id, doc_category_user_type } = fields;
    const name = nameIn(fields.doc_category_name);
    const categories = institute.records(makeDocumentCategories);
    if (categories.some((one) => one.name === name && String(one.id) !== id)) {
      throw new Refused(`There is a category ${name}.`);
    }
    save(categories, id, (before) => ({
      name,
      users: doc_category_user_type as DocumentCategory['users'],
      changes: noted(user, before?.changes),
    }));
    return { message: 'The category is saved.' };
  },

  documentCategoryDeleteUrl({ institute, user, ids }) {
    onlyOffice(user);
    remove(institute.records(makeDocumentCategories), ids.category);
    return { message: 'The category is deleted.' };
  },

  holidayListUrl: ({ institute }) => ({
    holiday_list: some(institute.records(makeHolidays))
      .toSorted((one, other) => (one.date < other.date ? -1 : 1))
      .map(({ id, name, date, remarks, type, isActive, changes }) => ({
        national_holiday_id: id,
        national_holiday_name: name,
        national_holiday_date: date,
        national_holiday_remarks: remarks,
        event_type: type,
        active: isActive ? 1 : 0,
        ...changes,
      })),
  }),

  holidayListEventTypeUrl: () => ({ events_type_list: holidayTypes }),

  holidayListUpdateUrl({ institute, user, fields }) {
    onlyOffice(user);
    save(institute.records(makeHolidays), fields.national_holiday_id, (before) => ({
      name: fields.national_holiday_name,
      date: fields.national_holiday_date,
      remarks: fields.national_holiday_remarks,
      type: Number(fields.event_type),
      isActive: before?.isActive ?? true,
      changes: noted(user, before?.changes),
    }));
    return { message: 'The holiday is saved.' };
  },

  holidayStatusChangeUrl({ institute, user, fields }) {
    onlyOffice(user);
    const holiday = found(institute.records(makeHolidays), fields.national_holiday_id);
    holiday.isActive = fields.active === '1';
    return { message: holiday.isActive ? 'The holiday is active.' : 'The holiday is off.' };
  },

  holidayListDeleteUrl({ institute, user, ids }) {
    onlyOffice(user);
    remove(institute.records(makeHolidays), ids.holiday);
    return { message: 'The holiday is deleted.' };
  },

  websitemanagement({ institute, fields }) {
    const course = institute.course(fields.course_id);
    const entries = institute.records(makeWebsite).filter((entry) => entry.course === course);
    const headings = new Set(some(entries).map(({ heading }) => heading));
    return {
      content: [...headings].map((heading) => ({
        heading,
        data: entries
          .filter((entry) => entry.heading === heading)
          .map(({ id, title, text, isPublished }) => [
            { title: 'id', value: id },
            { title: 'Title', value: [title] },
            { title: 'Description', value: [text] },
            { title: 'Photo', value: institute.photo(title) },
            { title: 'Published', value: [isPublished ? 'Yes' : 'No'] },
          ]),
      })),
    };
  },

  publishwebsite({ institute, user, fields }) {
    onlyOffice(user);
    found(institute.records(makeWebsite), fields.id).isPublished = true;
    return { message: 'It is on the website now.' };
  },
});

interface Listed {
  id: number;
}

const found = <T extends Listed>(list: T[], id: string) =>
  byId(list, id, 'This was deleted meanwhile.');

/** Without an id it is a new one. */
function save<T extends Listed>(list: T[], id: string, write: (before?: T) => Omit<T, 'id'>) {
  if (!id) list.push({ id: nextId(list), ...write() } as T);
  else {
    const entry = found(list, id);
    Object.assign(entry, write(entry));
  }
}

function remove<T extends Listed>(list: T[], id: string) {
  list.splice(list.indexOf(found(list, id)), 1);
}
