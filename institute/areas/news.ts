/*
 * Keeps the institute's news: readers get the published items, and the office writes, changes,
 * publishes and deletes them. All handlers share one array, institute.records(makeNews), and
 * change it and its items in place, so it has to be the same array at each call. A new item starts
 * unpublished at the front of the list; a separate request publishes it and notifies the readers.
 */
import { Refused, answers } from '../answers.ts';
import { day } from '../model/dates.ts';
import { keepFile, sampleFile } from '../model/files.ts';
import type { Institute } from '../model/institute.ts';
import { notify } from '../model/notifications.ts';
import { onlyOffice } from '../model/office.ts';
import { byId, nextId } from '../model/records.ts';

export interface NewsItem {
  /**
   * Unique, but no measure of age: the first list holds 3, 2, 1 and 4 from the latest to the
   * oldest.
   */
  id: number;
  title: string;
  /** With markup, as is the content. */
  headline: string;
  content: string;
  /** Address of the attached file, and its name; "" without one. */
  fileLink: string;
  fileName: string;
  createdAt: string;
  /** "" as long as nobody changed it. */
  updatedAt: string;
  /**
   * A name to display, not the id of a user.
   */
  createdBy: string;
  /**
   * Starts as false for news that the office writes. Only getPulishandUnpublish changes it; an
   * edit leaves it alone.
   */
  isPublished: boolean;
}

/** The latest first. */
export function makeNews(institute: Institute): NewsItem[] {
  const fileName = 'Sports day.pdf';
  const fileLink = sampleFile(institute, 'stu_docs_folder', fileName, 'Sports day: 9 to 1');
  // Defaults that each item spreads first, so that its own fields win. The sports day replaces the
  // empty file fields and updatedAt this way.
  const item = { fileLink: '', fileName: '', updatedAt: '', createdBy: 'Sports club' };
  return [
    {
      ...item,
      id: 3,
      title: 'Our kabaddi team has won the district cup',
      headline: 'A final to remember: <b>34 to 31</b> against the hosts',
      content: `<p>For the first time in nine years the cup is back in our hall. With two minutes to
        go we were four points behind; then came three raids in a row.</p>
        <h3>Thanks to</h3><ul><li>everybody who travelled with the team,</li><li>the parents who
        cooked for forty people.</li></ul>
        <p>The players tell about it on <a href="${institute.address}">our web site</a>.</p>`,
      createdAt: day(-1),
      isPublished: true,
    },
    {
      ...item,
      id: 2,
      title: 'Sports day',
      headline: 'Running, jumping and a tug of war for teachers',
      content: 'Bring water, a hat and good shoes. The plan of the day is in the file.',
      fileLink,
      fileName,
      createdAt: day(-9),
      updatedAt: day(-4),
      isPublished: true,
    },
    {
      ...item,
      id: 1,
      title: 'Admissions for the next year are open',
      headline: 'Forms are taken until the end of March',
      content: 'Brothers and sisters of our students are placed first.',
      createdAt: day(-30),
      createdBy: 'Office',
      isPublished: true,
    },
    {
      ...item,
      id: 4,
      title: 'A new bus for the northern route',
      headline: 'It has <i>air conditioning</i>, and room for forty',
      content: 'The driver will tell the new times to each family.',
      createdAt: day(-31),
      createdBy: 'Office',
      isPublished: false,
    },
  ];
}

/** What the institute tells everybody. */
export default answers({
  // Having no news is answered with status "400" and an empty list, while the office's list below
  // throws Refused.
  getNewsUrl({ institute }) {
    const news = institute.records(makeNews).filter(({ isPublished }) => isPublished);
    if (!news.length) return { status: '400', message: 'There is no news.', news: [] };
    return {
      news: news.map((item) => ({
        title: item.title,
        short_headlines: item.headline,
        content: item.content,
        file_link: item.fileLink || null,
        file_name: item.fileName,
        created_at: item.createdAt,
        updated_at: item.updatedAt,
        created_by: item.createdBy,
      })),
    };
  },

  getAdminNews({ institute }) {
    const news = institute.records(makeNews);
    if (!news.length) throw new Refused('Nobody has written any news yet.');
    return { news_list: news.map(rowOf) };
  },

  // Here news_list is a single object, not an array: the row of the list plus content, file and
  // author.
  getAdminNewsView({ institute, ids }) {
    const item = itemOf(institute, ids.news);
    return {
      news_list: {
        ...rowOf(item),
        content: item.content,
        file_link: item.fileLink || null,
        file_name: item.fileName,
        created_by: item.createdBy,
      },
    };
  },

  // A switch without a target state: the same request publishes and withdraws. Withdrawing returns
  // before anybody is notified, and publishing again notifies all readers again.
  getPulishandUnpublish({ institute, user, ids }) {
    onlyOffice(user);
    const item = itemOf(institute, ids.news);
    item.isPublished = !item.isPublished;
    if (!item.isPublished) return;
    const readers = institute.people.all.filter(({ role }) => role !== 'Admin');
    notify(institute, readers, { type: 11, title: 'News', message: item.title });
  },

  async getCreateNews({ institute, user, fields, files: [file] }) {
    onlyOffice(user);
    const news = institute.records(makeNews);
    // The file fields exist only if a file was uploaded. An edit without one therefore keeps the
    // old attachment, where empty strings here would wipe it out.
    const written = {
      title: fields.title,
      headline: fields.short_headline,
      content: fields.content,
      ...(file && {
        fileLink: await keepFile(institute, 'stu_docs_folder', file[1]),
        fileName: file[1].name,
      }),
    };
    // The id "0" means a new item. An edit sets updatedAt but keeps createdAt, createdBy and the
    // published state.
    if (fields.news_id !== '0') {
      Object.assign(itemOf(institute, fields.news_id), { ...written, updatedAt: day() });
      return { message: 'The news are changed.' };
    }
    // What was written is spread last, so an uploaded file replaces the empty file fields. Adding
    // at the front keeps the latest first.
    news.unshift({
      ...{ id: nextId(news), fileLink: '', fileName: '' },
      ...{ createdAt: day(), updatedAt: '', createdBy: user.fullName, isPublished: false },
      ...written,
    });
    return { message: 'The news are written. Publish them when they are ready.' };
  },

  deleteNews({ institute, user, fields }) {
    onlyOffice(user);
    const news = institute.records(makeNews);
    // indexOf compares by identity, so itemOf has to return the very object from this list and not
    // a copy.
    news.splice(news.indexOf(itemOf(institute, fields.news_id)), 1);
    return { message: 'The news are deleted.' };
  },
});

const itemOf = (institute: Institute, id: string) =>
  byId(institute.records(makeNews), id, 'These news are gone.');

/**
 * Shared by the list and the single view, so both name these fields alike. The content is left out
 * to be added by the view.
 */
const rowOf = (item: NewsItem) => ({
  id: item.id,
  title: item.title,
  short_headline: item.headline,
  created_at: item.createdAt,
  is_published: item.isPublished ? 'Yes' : 'No',
});
