import { type Context, Hono } from 'hono';
import { endpoints } from '../src/core/endpoints.ts';
import { type Operation, Refused } from './answers.ts';
import { everyFile } from './every-file.ts';
import type { Institute } from './model/institute.ts';
import type { Person } from './model/people.ts';
import { openOperations } from './open-operations.ts';
import { readBody } from './request-body.ts';
import { defaultPage, webPage } from './web-pages.ts';

export interface InstituteEnv {
  Bindings: { institute: Institute };
}

/** Each gets what its row of the table promises, which the types of all together can't tell. */
type Gathered = Partial<
  Record<Operation, (call: object) => object | void | Promise<object | void>>
>;

const answers = await gatherAnswers();
const open = new Set<string>(openOperations);

/**
 * Every operation of the endpoint table under its path: web pages for `PAGE`, the API otherwise.
 * `only` leaves out all but some.
 */
export function operations(kind: 'API' | 'PAGE', only?: Operation[]) {
  const routes = new Hono<InstituteEnv>();
  for (const { name, methods, path } of endpointRows()) {
    if (methods.includes('PAGE') !== (kind === 'PAGE') || (only && !only.includes(name))) continue;
    const answer = kind === 'PAGE' ? showPage : answerCall;
    routes.on(kind === 'PAGE' ? ['GET'] : methods, path, (context) => answer(name, context));
  }
  return routes;
}

/** Fixed words before ids, so that they win where a path fits both. */
function endpointRows() {
  const rows = Object.entries(endpoints).map(([name, row]) => {
    const [methods, path] = row.split(' ');
    return {
      name: name as Operation,
      methods: methods.split('|'),
      // A query follows where no id is left out.
      path: `/v1/${path.replace(/(\/[^:/]+)\?$/, '$1')}`,
      rank: path.replace(/[^/]+/g, (word) => (word.startsWith(':') ? '1' : '0')),
    };
  });
  return rows.sort((one, other) => (one.rank < other.rank ? -1 : 1));
}

async function answerCall(name: Operation, context: Context<InstituteEnv>) {
  const user = context.env.institute.signedIn(tokenIn(context));
  if (!user && !open.has(name)) {
    return context.json({
      status: '401',
      message: 'Your session has ended. Please log in again.',
    });
  }
  const reply = await ask(name, context, user);
  if (reply instanceof Refused) return context.json({ status: '400', message: reply.message });
  if (reply instanceof Response) return reply;
  return context.json(Array.isArray(reply) ? reply : { status: '200', message: '', ...reply });
}

/** Browsers open pages without a token. */
async function showPage(name: Operation, context: Context<InstituteEnv>) {
  const { institute } = context.env;
  const page = await ask(name, context);
  if (page instanceof Refused) return webPage(institute, { title: page.message });
  if (page instanceof Response) return page;
  return defaultPage(name, institute, { ...context.req.param(), ...context.req.query() });
}

/** What the area answers, or why it refuses; nothing while nobody has written it. */
async function ask(name: Operation, context: Context<InstituteEnv>, user?: Person) {
  const { req, env } = context;
  const call = {
    institute: env.institute,
    user,
    token: tokenIn(context),
    ids: req.param(),
    query: req.query(),
    ...(await readBody(req.raw)),
  };
  try {
    return await answers[name]?.(call);
  } catch (error) {
    if (error instanceof Refused) return error;
    throw error;
  }
}

function tokenIn({ req }: Context) {
  return req.header('access-token') ?? req.header('authorization')?.replace(/^Bearer /, '');
}

/** Every file in `areas/` brings its answers; nobody has to list them. */
async function gatherAnswers() {
  const all: Gathered = {};
  for (const [file, area] of await everyFile<{ default: Gathered }>('areas')) {
    for (const name of Object.keys(area.default) as Operation[]) {
      if (all[name]) throw new Error(`${file}: ${name} has an answer in another area already.`);
    }
    Object.assign(all, area.default);
  }
  return all;
}
