import { operations } from './api.ts';
import { makeOptionLists } from './model/option-lists.ts';
import { picture } from './pictures.ts';
import { webPage } from './web-pages.ts';

/** An institute's web host: its home page, the pages that the app opens, pictures, option lists. */
export const webSite = operations('PAGE');

webSite.get('/', ({ env: { institute } }) =>
  webPage(institute, { title: `Welcome to ${institute.name}` }),
);

webSite.get('/pictures/:file', ({ env, req, body, notFound }) => {
  const drawing = picture(env.institute, req.param('file'));
  if (!drawing) return notFound();
  return body(drawing, 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=3600' });
});

webSite.get('/options/:name', ({ env, req, json, notFound }) => {
  const data = env.institute.records(makeOptionLists).get(req.param('name'));
  return data ? json({ status: '200', message: '', data }) : notFound();
});
