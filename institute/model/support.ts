/*
 * Keeps the tasks that institutes raise with support, one list for each world. `tasksOf` finds or
 * creates that list and, the first time an institute asks, puts two sample tasks in front.
 * `newTask` supplies the defaults, and the lists of kinds give the choices for its fields.
 */
import { day } from './dates.ts';
import type { Institute } from './institute.ts';
import { nextId } from './records.ts';
import type { World } from '../world.ts';

/** Domain of the institute that answers all others. */
export const supportDomain = 'support';

interface Kind {
  id: number;
  name: string;
  color: string;
}

/**
 * Ids are places in the list, from 1, so a new kind belongs at the end; put elsewhere it would
 * shift the ids and the defaults that go by index.
 */
const kinds = (...list: [name: string, color: string][]): Kind[] =>
  list.map(([name, color], index) => ({ id: index + 1, name, color }));

export const categories = kinds(['Fault', '#c62828'], ['Question', '#1565c0'], ['Wish', '#6a1b9a']);
export const priorities = kinds(['High', '#c62828'], ['Medium', '#ef6c00'], ['Low', '#2e7d32']);
export const statuses = kinds(['New', '#1565c0'], ['In work', '#ef6c00'], ['Done', '#2e7d32']);
export const platforms = kinds(['Android', ''], ['iOS', ''], ['Website', '']);
export const modules = kinds(['Attendance', ''], ['Fees', ''], ['Messages', ''], ['Exams', '']);
export const developers = kinds(['Arun', ''], ['Deepa', ''], ['Imran', '']);

export interface Task {
  id: number;
  institute: Institute;
  /** Unique id of whoever raised it, and the name. */
  by: string;
  byName: string;
  category: Kind;
  priority: Kind;
  status: Kind;
  platform: Kind;
  module: Kind;
  developer?: Kind;
  description: string;
  link: string;
  start: string;
  end: string;
  comments: { name: string; time: string; text: string; screenshot: string }[];
  /** Somebody must approve it first. */
  approval?: 'waiting' | 'approve' | 'close';
}

const desks = new WeakMap<World, Task[]>();
const known = new WeakSet<Institute>();

/** The tasks of all institutes, the latest first. Each institute begins with two. */
export function tasksOf(institute: Institute) {
  const { world } = institute;
  const tasks = desks.get(world) ?? [];
  desks.set(world, tasks);
  if (!known.has(institute)) {
    known.add(institute);
    const teacher = institute.employee('employee');
    const [office] = institute.people.of('Admin');
    // The id is worked out before the task is in the list, as one above the highest there: the
    // first institute gets 1 and 2, the next 3 and 4 if nothing came between. `more` is spread
    // last to replace defaults.
    const raise = (by: typeof teacher | typeof office, more: Partial<Task>) =>
      tasks.unshift({ ...newTask(institute, by.uniqueId, by.fullName, nextId(tasks)), ...more });
    raise(office, {
      description: 'The fee report should name the class teacher.',
      category: categories[2],
      module: modules[1],
      approval: 'waiting',
    });
    raise(teacher, {
      description: 'Yesterday the list of class 8 was empty.',
      comments: [{ name: 'Deepa', time: day(-1), text: 'On which phone?', screenshot: '' }],
    });
  }
  return tasks;
}

/**
 * Only builds the task; the caller puts it into the list. The kinds are shared between tasks, so
 * give a task another kind instead of changing the fields of the one it has.
 */
export function newTask(institute: Institute, by: string, byName: string, id: number): Task {
  return {
    id,
    institute,
    by,
    byName,
    category: categories[0],
    priority: priorities[1],
    status: statuses[0],
    platform: platforms[0],
    module: modules[0],
    description: '',
    link: '',
    start: day(),
    end: day(7),
    comments: [],
  };
}
