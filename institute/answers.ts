import type { endpoints } from '../src/core/endpoints.ts';
import type { ApiResponse } from '../src/core/requests.ts';
import type { Institute } from './model/institute.ts';
import type { Person } from './model/people.ts';
import type { OpenOperation } from './open-operations.ts';
import type { Replies } from './replies.ts';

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
type Answer<Reply> = MaybeLater<
  (Omit<Reply, 'status' | 'message'> & Partial<Reply>) | Response | void
>;
type MaybeLater<Value> = Value | Promise<Value>;

/** As declared by the service that asks; without one there is only a status. */
type ReplyTo<Name> = Name extends keyof Replies ? Replies[Name] : ApiResponse;

/**
 * An area's answers, by operation. They have to fit what the service declares that asks, to the last
 * field: the compiler names those that its reply does not have. A file in `areas/` exports them as
 * its default:
 *
 *     export const makeFoundItems = ({ sections }: Institute) => [{ id: 1, name: 'Scarf', room: sections[0].room }];
 *
 *     export default answers({
 *       getFoundItemsUrl: ({ institute }) => ({ found_items: institute.records(makeFoundItems) }),
 *     });
 */
export function answers<Given extends { [Name in Operation]?: Answer<ReplyTo<Name>> }>(answers: {
  [Name in keyof Given]: (
    call: Call<Name & Operation>,
  ) => Known<Awaited<Given[Name]>, ReplyTo<Name>> & Given[Name];
}) {
  return answers;
}

/** Where an answer has a field too many, a type that nothing fits and that says so. */
type Known<Given, Reply> = [Stray<Given, Reply>] extends [never]
  ? unknown
  : `${Stray<Given, Reply>} is declared by no service`;

/** The way to each field that only the answer has: "students.nmae". */
type Stray<Given, Reply> = unknown extends Reply
  ? never
  : Given extends Response
    ? never
    : Given extends readonly (infer Entry)[]
      ? Stray<Entry, ValueIn<Reply, number>>
      : Given extends object
        ? {
            [Field in keyof Given & string]: Field extends FieldOf<Reply>
              ? `${Field}.${Stray<Given[Field], ValueIn<Reply, Field>>}`
              : Field;
          }[keyof Given & string]
        : never;

/** Of a reply that may be one of several, each. */
type FieldOf<Reply> = Reply extends unknown ? keyof Reply : never;
type ValueIn<Reply, Field> = Reply extends unknown
  ? Field extends keyof Reply
    ? Reply[Field]
    : never
  : never;

/** Thrown anywhere in an answer: the reply is status "400" with this message for the user. */
export class Refused extends Error {}
