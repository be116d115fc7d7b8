import { type Signal, type WritableSignal, computed, linkedSignal } from '@angular/core';
import { entriesOf } from '../../core/lists';
import { type Loaded, type Question, loaded } from '../../core/loaded';
import type { Answer } from '../../core/server';
import type { Option } from '../select-field';

interface Offer<Given, Entry> {
  /** What the list comes from: a reply, or the choice above. */
  from: Loaded<Given> & Partial<Pick<Offered, 'isEmpty'>>;
  list: (given: Given) => readonly Entry[] | null | undefined;
  option: (entry: Entry) => Option;
}

interface Offered {
  readonly options: Signal<readonly Option[]>;
  /** Whether there is a list, and why not. */
  readonly from: Loaded<unknown>;
  /**
   * The list has come, and there is nothing to choose, here or above: nobody can be held to it. Of a
   * list that did not come, nobody knows.
   */
  readonly isEmpty: Signal<boolean>;
}

/** A choice of one. What depends on it is asked for, or listed, `from` it. */
export interface Choice<Entry> extends Offered, Loaded<Entry> {
  /** The id of what is chosen, as text; "" while nothing is. */
  readonly id: WritableSignal<string>;
  /** What is chosen, as the server sent it. */
  readonly value: Signal<Entry | undefined>;
}

/** A choice of several. */
export interface Choices<Entry> extends Offered, Loaded<readonly Entry[]> {
  /** The ids of what is chosen, as text, in the order of the list. */
  readonly ids: WritableSignal<readonly string[]>;
}

/**
 * What a form's fields offer: a list, or a tree of lists, that the server sends. As `loaded`, but a
 * list that fails only tells, and the form stays. Nothing is asked while `params` are empty.
 */
export function offered<Reply extends Answer, Params = true>({
  params = () => true as Params,
  ...question
}: Question<Reply, Params>) {
  return loaded<Reply, Params>({
    failure: 'stay',
    waiting: false,
    ...question,
    params: () => params() || undefined,
  });
}

/**
 * A choice that a form sends, each from the one above:
 *
 *     private readonly tree = offered({ ask: ({ uniqueid, access_token }) => ... });
 *     protected readonly course = choice({
 *       from: this.tree,
 *       list: ({ classes }) => classes,
 *       option: ({ id, course_name }) => ({ value: id, label: course_name }),
 *     });
 *     protected readonly section = choice({ from: this.course, list: ({ section }) => section, ... });
 *
 *     <app-choice-field [label]="words().course" [choice]="course" />
 *
 * A list of its own is asked for with what is chosen above:
 *
 *     private readonly floors = offered({ params: () => this.hostel.id(), ask: (user, hostel) => ... });
 *
 * Another choice above clears it at once, also in what is sent: `course_id: this.course.id()`. A form
 * that opens filled sets the ids in `ngOnInit`, from the top.
 */
export function choice<Given, Entry>(offer: Offer<Given, Entry>): Choice<Entry> {
  const { entries, ...list } = listOf(offer);
  const { from } = list;
  const id = linkedSignal({ source: from.asked, computation: () => '' });
  const value = computed(() => entries().get(id()));
  return { ...list, id, value, asked: id, ...stateOf(from, id, value) };
}

/** The same for a choice of several, such as the students of the section above. */
export function choices<Given, Entry>(offer: Offer<Given, Entry>): Choices<Entry> {
  const { entries, ...list } = listOf(offer);
  const { from } = list;
  const ids = linkedSignal<unknown, readonly string[]>({
    source: from.asked,
    computation: () => [],
    equal: (some, others) => some.join('\n') === others.join('\n'),
  });
  const value = computed(() => {
    const chosen = ids().flatMap((id) => entries().get(id) ?? []);
    return chosen.length ? chosen : undefined;
  });
  return { ...list, ids, value, asked: ids, ...stateOf(from, ids, value) };
}

function listOf<Given, Entry>({ from, list, option }: Offer<Given, Entry>) {
  const entries = computed(() => {
    const given = from.value();
    const entries = entriesOf(given && list(given));
    // Ids come as numbers or as text.
    return new Map(entries.map((entry) => [String(option(entry).value), entry]));
  });
  const options = computed(() => [...entries().values()].map(option));
  const isEmpty = computed(
    () => !options().length && (from.state() === 'answered' || !!from.isEmpty?.()),
  );
  return { from, entries, options, isEmpty };
}

/** What a choice is to the lists below it. */
function stateOf(
  from: Loaded<unknown>,
  chosen: Signal<string | readonly string[]>,
  value: Signal<unknown>,
) {
  const state = computed(() => {
    if (value()) return 'answered';
    // A form that opens filled knows the choice before its list.
    return chosen().length && from.state() === 'waiting' ? 'waiting' : 'idle';
  });
  return { state, reload: () => from.reload() };
}
