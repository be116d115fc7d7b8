/*
 * Answers the GET requests of an institute's web host. Each handler takes the institute from
 * `env`, looks up what the path names, and returns a page from `webPage`, a drawing or JSON. Where
 * a path names something that is not found, the handler ends early with `notFound()`, so the code
 * after that can rely on the record.
 */
import { html } from 'hono/html';
import { operations } from './api.ts';
import { makeAssignments } from './model/assignments.ts';
import { fileAddress } from './model/files.ts';
import { findSession } from './model/live-sessions.ts';
import { makeOptionLists } from './model/option-lists.ts';
import { makeWebsite } from './model/website.ts';
import { picture } from './pictures.ts';
import { webPage } from './web-pages.ts';

/** An institute's web host: its home page, the pages that the app opens, pictures, option lists. */
export const webSite = operations('PAGE');

webSite.get('/', ({ env: { institute } }) =>
  webPage(institute, {
    title: `Welcome to ${institute.name}`,
    rows: institute
      .records(makeWebsite)
      .filter(({ isPublished }) => isPublished)
      .map(({ course, title }) => [course.name, title]),
  }),
);

webSite.get('/pictures/:file', ({ env, req, body, notFound }) => {
  const drawing = picture(env.institute, req.param('file'));
  if (!drawing) return notFound();
  // Browsers may keep a drawing for an hour (3600 seconds), so a changed one can take that long to
  // show.
  return body(drawing, 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=3600' });
});

webSite.get('/options/:name', ({ env, req, json, notFound }) => {
  const data = env.institute.records(makeOptionLists).get(req.param('name'));
  // The status inside the body is the text '200', not a number.
  return data ? json({ status: '200', message: '', data }) : notFound();
});

/** Stands in for the room of a live session: there is no video conference here. */
webSite.get('/rooms/:session', ({ env: { institute }, req, notFound }) => {
  const session = findSession(institute, req.param('session'));
  if (!session) return notFound();
  const { title, section, teacher, date, start, end } = session;
  return webPage(institute, {
    title,
    rows: [
      ['Class', section.fullName],
      ['Teacher', teacher.fullName],
      ['Time', `${date}, ${start} to ${end}`],
    ],
  });
});

/** What a student and a guardian have both handed in. */
webSite.get('/work/:copy/:names', ({ env: { institute }, req, notFound }) => {
  const copy = institute.records(makeAssignments).copy(req.param('copy'));
  if (!copy) return notFound();
  // `files` yields pairs of who handed a file in and its name, so one copy can list files from
  // several people.
  const files = [...copy.files].map(([by, name]) => {
    const address = fileAddress(institute, 'stu_assignment_folder', name);
    return html`<p><a href="${address}">${name}</a>, ${by.fullName}</p>`;
  });
  // `html` joins the list without separators and does not escape the finished paragraphs a second
  // time; names were escaped when each was made.
  return webPage(institute, { title: copy.student.fullName, more: html`${files}` });
});
