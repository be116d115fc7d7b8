import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { type InstituteEnv, operations } from './api.ts';
import { type LiveApp, appFiles } from './app-files.ts';
import { listen } from './listen.ts';
import type { Institute } from './model/institute.ts';
import { supportDomain } from './model/support.ts';
import { addressAt } from './model/town.ts';
import { webSite } from './web-site.ts';
import { World } from './world.ts';

export interface InstituteOptions {
  /** Folder of the built app, or the app that somebody works on. */
  app: string | LiveApp;
  /** Any free one when left out. */
  port?: number;
  /** Settings for the app; see `src/settings.ts`. */
  settings?: Record<string, unknown>;
  /** Key of an institute group: the registration service then lists three institutes for it. */
  group?: string;
  /** Gets the one-time codes and what went wrong. */
  log?: (line: string) => void;
}

export interface RunningInstitute {
  /** "http://localhost:PORT" */
  readonly url: string;
  /** The model of a domain's institute, to look into and to change. */
  institute(domain: string): Institute;
  /** Forgets the institute of a domain, and the group of that name. */
  close(domain: string): void;
  /** Requests that no operation and no file matched. */
  readonly unanswered: string[];
  /** The last one-time code sent to a user name or mobile number. */
  code(user: string): string | undefined;
  stop(): Promise<void>;
}

/** Starts all that the app talks to: its own files, the institutes, the registration, the store. */
export async function startInstitute(options: InstituteOptions): Promise<RunningInstitute> {
  const world = new World(options);
  const api = site(operations('API'));
  const web = site(webSite);
  const central = site(centralSite(options, world));

  const { port, stop } = await listen((request) => {
    const { hostname } = new URL(request.url);
    const [, domain = '', isApi] = /^(.+?)(-v1)?\.localhost$/.exec(hostname) ?? [];
    const target = !domain ? central : isApi ? api : web;
    return target.fetch(request, { institute: world.institute(domain || 'registration') });
  }, options.port ?? 0);

  world.port = port;
  return {
    url: `http://localhost:${port}`,
    institute: (domain) => world.institute(domain),
    close: (domain) => world.close(domain),
    unanswered: world.unanswered,
    code: (user) => world.codes.get(user),
    stop,
  };
}

/** What every host does alike: any page may ask it, and what it can't answer is noted. */
function site(routes: Hono<InstituteEnv>) {
  // An address whose last id is left out ends in "/".
  const site = new Hono<InstituteEnv>({ strict: false });
  site.use(cors({ origin: '*', exposeHeaders: ['ETag'], maxAge: 7200 }));
  site.use(async (context, next) => {
    await next();
    if (context.res.status !== 404) return;
    const { env, req } = context;
    env.institute.world.unanswered.push(`${req.method} ${req.url}`);
  });
  site.route('/', routes);
  site.notFound((context) => context.text('Nothing answers here.', 404));
  site.onError((error, context) => {
    context.env.institute.world.log(`${context.req.method} ${context.req.url}: ${error.stack}`);
    return context.json({ error: 'The server failed.' }, 500);
  });
  return site;
}

/** The app's files, the registration service and the cloud. */
function centralSite({ app, settings = {} }: InstituteOptions, world: World) {
  const central = operations('API', ['getDomain', 'getSchoolList']);
  central.all('/files/*', ({ req }) =>
    world.store.answer(req.raw, decodeURIComponent(req.path.slice('/files/'.length))),
  );
  central.post('/faces', ({ req }) => world.faces.answer(req.raw));
  central.get('/addresses/reverse', ({ req, json }) =>
    json(addressAt(Number(req.query('lat')), Number(req.query('lon')))),
  );
  return central.route('/', appFiles(app, { supportDomain, ...settings }));
}
