/*
 * Turns what an institute knows into complete HTML responses. A caller gives `webPage` a title,
 * with rows and further markup if it has them, and gets a finished `Response`. `defaultPage` is
 * one such caller: it sends the ids of an address through `nameOf`, so that a class or person
 * appears by name where one is found. Values put into the `html` templates are escaped; only the
 * fixed stylesheet goes in raw.
 */
import { html, raw } from 'hono/html';
import type { Operation } from './answers.ts';
import type { Institute } from './model/institute.ts';

type Text = string | number;
interface Page {
  title: string;
  /** What it shows, line by line. */
  rows?: [label: string, value: Text][];
  /** More to show below, made with hono's `html`, which escapes what is put in. */
  more?: ReturnType<typeof html>;
}

/** Titles of the pages that no area has written yet. */
const titles: Partial<Record<Operation, string>> = { getFinalReportUrl: 'Final report card' };

/** A page that names what its address asks for. */
export function defaultPage(
  name: Operation,
  institute: Institute,
  ids: Record<string, string | undefined>,
) {
  // An id that is undefined or empty gets no row, since `flatMap` drops the empty list.
  const rows = Object.entries(ids).flatMap(([id, value]) =>
    value ? [nameOf(id, value, institute)] : [],
  );
  return webPage(institute, { title: titles[name] ?? name, rows });
}

/**
 * Tries a class, then a person, then falls back to the id itself: `exam_id` with "7" becomes "exam
 * id", "7" if no person is found.
 */
function nameOf(id: string, value: string, { people, sections }: Institute): [string, string] {
  // Without the test for "batch", a person's id that equals a section's would show the class. The
  // value is text, so the section's id is turned into text to compare.
  const section = /batch/i.test(id) && sections.find((section) => String(section.id) === value);
  if (section) return ['Class', section.fullName];
  const person = people.find(value);
  if (person) return ['Name', person.fullName];
  return [id.replace(/[_-]/g, ' '), value];
}

/** One of the institute's web pages, in its colours. */
export async function webPage(institute: Institute, { title, rows = [], more }: Page) {
  // `html` returns a promise if something put into it is one, hence the `await`.
  const page = await html`<!doctype html>
    <html lang="en">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${title} · ${institute.name}</title>
        <link rel="icon" href="/pictures/logo.svg" />
        <style>
          ${raw(style)}
        </style>
      </head>
      <body>
        <header><img src="/pictures/logo.svg" alt="" />${institute.name}</header>
        <main>
          <h1>${title}</h1>
          <dl>
            ${rows.map(
              ([label, value]) =>
                html`<dt>${label}</dt>
                  <dd>${value}</dd>`,
            )}
          </dl>
          ${more ?? ''}
        </main>
      </body>
    </html>`;
  return new Response(String(page), { headers: { 'content-type': 'text/html; charset=utf-8' } });
}

/**
 * `raw` puts this in unescaped, so it must hold no values from outside.
 */
const style = `
  :root { color-scheme: light; font: 1rem/1.5 system-ui, sans-serif; color: #1d2b28; background: #f3f6f5 }
  body { margin: 0 }
  header { display: flex; gap: .75rem; align-items: center; padding: .75rem 1rem; color: #fff; background: #0e5a4f; font-weight: 600 }
  header img { width: 2.5rem; height: 2.5rem }
  main { max-width: 34rem; margin: 1.5rem auto; padding: 1.5rem; background: #fff; border-radius: .75rem; box-shadow: 0 1px 4px #0002 }
  h1 { margin: 0 0 1rem; font-size: 1.4rem }
  dl { display: grid; grid-template-columns: auto 1fr; gap: .5rem 1.5rem; margin: 0 }
  dt { color: #55655f } dt::first-letter { text-transform: uppercase }
  dd { margin: 0; font-weight: 500; overflow-wrap: anywhere }
  button { margin-top: 1.5rem; padding: .6rem 1.2rem; font: inherit; color: #fff; background: #0e5a4f; border: 0; border-radius: .5rem }
`;
