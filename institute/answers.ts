import type { endpoints } from '../src/core/endpoints.ts';
import type { Institute } from './model/institute.ts';
import type { Person } from './model/people.ts';
import type { OpenOperation } from './open-operations.ts';

type Endpoints = typeof endpoints;
/** Name of an operation, as in the endpoint table. */
export type Operation = keyof Endpoints;

type Page = {
  [Name in Operation]: Endpoints[Name] extends `PAGE ${string}` ? Name : never;
}[Operation];

/** What an operation is asked, and by whom. */
export interface Call<Name extends Operation = Operation> {
  institute: Institute;
  /** Who is signed in. Nobody need be where the app sends no token, as for web pages. */
  user: Name extends OpenOperation | Page ? Person | undefined : Person;
  /** As it came, good or not. */
  token: string | undefined;
  /** The ids of the path, by their names in the endpoint table. */
  ids: Ids<Endpoints[Name]>;
  query: Record<string, string>;
  /** The body's plain values as text, whether they came as JSON or as a form; a missing one is "". */
  fields: Record<string, string>;
  /** The JSON body as it came, for what `fields` can't hold: lists, records, a bare text. */
  body: unknown;
  /** Files of a form, each with the name of its field. */
  files: [field: string, file: File][];
}

type Ids<Row extends string> = Row extends `${infer First}/${infer Rest}`
  ? Id<First> & Ids<Rest>
  : Id<Row>;
type Id<Word extends string> = Word extends `:${infer Name}?`
  ? Partial<Record<Name, string>>
  : Word extends `:${infer Name}`
    ? Record<Name, string>
    : unknown;

/**
 * What goes back: the reply's own fields, to which status "200" and an empty message are added where
 * missing; a list goes as it is, and so does a `Response`, such as a `webPage`.
 */
type Answer<Name extends Operation> = (call: Call<Name>) => object | void | Promise<object | void>;
export type Answers = { [Name in Operation]?: Answer<Name> };

/**
 * An area's answers, by operation. A file in `areas/` exports them as its default:
 *
 *     const makeFoundItems = ({ sections }: Institute) => [{ id: 1, name: 'Scarf', room: sections[0].room }];
 *
 *     export default answers({
 *       getFoundItemsUrl: ({ institute }) => ({ found_items: institute.records(makeFoundItems) }),
 *     });
 */
export function answers(answers: Answers) {
  return answers;
}

/** Thrown anywhere in an answer: the reply is status "400" with this message for the user. */
export class Refused extends Error {}
