import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';

/** The app while somebody works on it: open pages load each new build by themselves. */
export class LiveApp {
  folder = '';
  /** Of the build that is shown; another run of the server has others. */
  version = '';
  private next = Promise.withResolvers<void>();

  show(folder: string) {
    this.folder = folder;
    this.version = String(Date.now());
    this.next.resolve();
    this.next = Promise.withResolvers();
  }

  /** Ends once another version than this is shown. */
  async after(version: string) {
    if (this.version === version) await this.next.promise;
  }
}

/** Serves the built app. Its page gets the settings; values that are set before it stay. */
export function appFiles(app: string | LiveApp, settings: Record<string, unknown>) {
  const isLive = typeof app !== 'string';
  const folder = () => (isLive ? app.folder : app);
  const values = JSON.stringify(settings).replaceAll('<', '\\u003c');
  const script = `<script>veloSettings = { ...${values}, ...globalThis.veloSettings }</script>`;
  const files = new Hono();
  files.use(async (context, next) => {
    await next();
    // A new build shows at once.
    context.header('cache-control', 'no-cache');
  });
  files.get('/', async (context) => {
    const scripts = isLive ? script + reloadAfter(app.version) : script;
    const page = await readFile(join(folder(), 'index.html'), 'utf8');
    return context.html(
      page.replace(page.includes('<script') ? '<script' : '</head>', (tag) => scripts + tag),
    );
  });
  files.get('/index.html', (context) => context.redirect('/'));
  if (isLive) {
    files.get('/after/:version', async (context) => {
      await app.after(context.req.param('version'));
      return context.body('data:\n\n', { headers: { 'content-type': 'text/event-stream' } });
    });
  }
  files.get('*', (context, next) =>
    serveStatic({ root: folder(), precompressed: true })(context, next),
  );
  return files;
}

const reloadAfter = (version: string) =>
  `<script>new EventSource('/after/${version}').onmessage = () => location.reload()</script>`;
