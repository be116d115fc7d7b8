import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';

/** Serves the built app. Its page gets the settings; values that are set before it stay. */
export function appFiles(folder: string, settings: Record<string, unknown>) {
  const values = JSON.stringify(settings).replaceAll('<', '\\u003c');
  const script = `<script>veloSettings = { ...${values}, ...globalThis.veloSettings }</script>`;
  const files = new Hono();
  files.use(async (context, next) => {
    await next();
    // A new build shows at once.
    context.header('cache-control', 'no-cache');
  });
  files.get('/', async (context) => {
    const page = await readFile(join(folder, 'index.html'), 'utf8');
    return context.html(
      page.replace(page.includes('<script') ? '<script' : '</head>', (tag) => script + tag),
    );
  });
  files.get('/index.html', (context) => context.redirect('/'));
  files.get('*', serveStatic({ root: folder, precompressed: true }));
  return files;
}
