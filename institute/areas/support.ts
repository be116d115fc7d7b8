/*
 * Keeps tasks with their comments and answers requests to list, write, discuss and settle them.
 * The list comes from tasksOf; visible narrows it to what the asking institute sees, and found
 * looks up a single task within that. A task whose approval is "waiting" appears in TaskAppList
 * until taskapprove answers it, and in TaskList from then on. Choices from fixed lists arrive as
 * ids in text, which pick turns into entries, while describe and listOf turn entries back into ids
 * and names.
 */
import { Refused, answers } from '../answers.ts';
import { day } from '../model/dates.ts';
import { storedAt } from '../model/files.ts';
import type { Institute } from '../model/institute.ts';
import { byId, nextId } from '../model/records.ts';
import {
  type Task,
  categories,
  developers,
  modules,
  newTask,
  platforms,
  priorities,
  statuses,
  supportDomain,
  tasksOf,
} from '../model/support.ts';

const bucket = 'velo-support';

/** Tasks for those who make the app. Each institute sees its own, the support organisation all. */
export default answers({
  // A filled user_id works as a switch: it keeps the tasks written by the asking user, whatever
  // its value. When no task is left, the answer is built by hand instead of thrown, so
  // show_task_dropdown still goes along.
  TaskList({ institute, user, fields }) {
    const tasks = visible(institute)
      .filter(({ approval }) => approval !== 'waiting')
      .filter(({ by }) => !fields.user_id || by === user.uniqueId);
    const show_task_dropdown = 1;
    if (tasks.length) return { show_task_dropdown, task_list_array: tasks.map(describe) };
    return { status: '400', message: 'There are no tasks.', show_task_dropdown };
  },

  TaskAppList({ institute }) {
    const tasks = visible(institute).filter(({ approval }) => approval === 'waiting');
    if (!tasks.length) throw new Refused('Nothing is waiting for approval.');
    // The R marks an id for approval: task 12 goes out as "R12", the form in which taskapprove
    // looks it up, while task_id stays "12".
    return { task_list_array: tasks.map((task) => ({ ...describe(task), id: `R${task.id}` })) };
  },

  createtask({ institute, user, fields }) {
    if (!fields.description.trim()) throw new Refused('Describe what it is about.');
    const tasks = tasksOf(institute);
    let task = tasks.find(({ id }) => String(id) === fields.task_id);
    // Noted before a new task fills the variable, since afterwards both cases look alike.
    const isNew = !task;
    if (!task) {
      // The number is taken while the list is still without the new task, which then goes to the
      // front.
      task = newTask(institute, user.uniqueId, user.fullName, nextId(tasks));
      tasks.unshift(task);
    }
    // A choice that pick does not find keeps the value the task has, which for a new task is the
    // one from newTask. Empty dates keep theirs too, but description and link are taken as sent,
    // so an empty link clears the old one.
    Object.assign(task, {
      category: pick(categories, fields.category_id) ?? task.category,
      priority: pick(priorities, fields.priority) ?? task.priority,
      status: pick(statuses, fields.status) ?? task.status,
      platform: pick(platforms, fields.platform) ?? task.platform,
      module: pick(modules, fields.module_id) ?? task.module,
      developer: pick(developers, fields.assign_to) ?? task.developer,
      description: fields.description,
      link: fields.task_link,
      start: fields.task_start_date || task.start,
      end: fields.task_end_date || task.end,
    });
    return { message: isNew ? 'The task is created.' : 'The task is changed.' };
  },

  taskcommentlist({ institute, fields }) {
    const { comments } = found(institute, fields.task_id);
    if (!comments.length) throw new Refused('Nobody has written anything yet.');
    return {
      comments_total: comments.length,
      comments_array: comments.map(({ text, time, name, screenshot }) => ({
        comment: text,
        time,
        name,
        screenshot,
      })),
    };
  },

  // The text goes with the first picture, and each further picture becomes a comment of its own:
  // "Look" with two pictures makes two comments, the second without text. Without a picture, the
  // text must hold more than spaces.
  commenttask({ institute, user, fields, body }) {
    const task = found(institute, fields.task_id);
    const [first = '', ...others] = (body as { screenshot: string[] }).screenshot;
    if (!fields.comment.trim() && !first) throw new Refused('Write something first.');
    const store = { bucket, world: institute.world };
    // The folder is that of the task's institute, not of the writer, so pictures from the support
    // organisation lie beside those of the institute.
    const folder = `support/${schoolId(task.institute)}`;
    // An empty file name stays empty instead of becoming an address, so a comment without a
    // picture can be told apart.
    const write = (text: string, file: string) =>
      task.comments.push({
        name: user.fullName,
        time: day(),
        text,
        screenshot: file && storedAt(store, `${folder}/${file}`),
      });
    write(fields.comment, first);
    // A comment shows one picture.
    for (const file of others) write('', file);
    return { message: 'Your comment is added.' };
  },

  updateendate({ institute, fields }) {
    found(institute, fields.task_id).end = fields.date;
    return { message: 'The task ends on another day now.' };
  },

  // An unknown status changes nothing, and the message then names the status the task still has.
  updatestatus({ institute, fields }) {
    const task = found(institute, fields.task_id);
    task.status = pick(statuses, fields.status) ?? task.status;
    return { message: `The task is: ${task.status.name}` };
  },

  // An unknown id, a task out of sight and one already answered end in the same refusal, as none
  // of them yields "waiting".
  taskapprove({ institute, fields }) {
    const task = visible(institute).find(({ id }) => `R${id}` === fields.id);
    if (task?.approval !== 'waiting') throw new Refused('This was decided before.');
    task.approval = fields.status as Task['approval'];
    // Closing also moves the task to the third entry of statuses, so this line depends on the
    // order of that list.
    if (task.approval === 'close') task.status = statuses[2];
    return { message: 'Your answer is noted.' };
  },

  categorylist: () => ({ category_list: listOf(categories, 'category') }),
  prioritylist: () => ({ priority_list: listOf(priorities, 'priority') }),
  platformlist: () => ({ platform_list: listOf(platforms, 'platform') }),
  statuslist: () => ({ status_list: listOf(statuses, 'status') }),
  modulelist: () => ({ module_list_array: listOf(modules, 'module') }),
  // Built by hand, because these keys do not follow the pattern of listOf.
  developerlist: () => ({
    developers_list_array: developers.map(({ id, name }) => ({
      employee_id: String(id),
      employee_first_name: name,
    })),
  }),
  // The Set drops repeated institutes by identity and keeps the order in which they first appear.
  // Without tasks the list is empty, and nothing is refused.
  schoollist({ institute }) {
    const institutes = [...new Set(visible(institute).map((task) => task.institute))];
    return {
      school_list: institutes.map((one) => ({ school_id: schoolId(one), school_name: one.name })),
    };
  },
});

const schoolId = ({ domain }: Institute) => domain;

/**
 * Institutes are compared as objects, so a task has to carry the very object the request is
 * answered for. The filtered list still holds the same tasks, which is why changes made through
 * found last.
 */
function visible(institute: Institute) {
  const tasks = tasksOf(institute);
  if (institute.domain === supportDomain) return tasks;
  return tasks.filter((task) => task.institute === institute);
}

/**
 * A task of another institute is reported as missing, just like an id that does not exist.
 */
const found = (institute: Institute, id: string) =>
  byId(visible(institute), id, 'There is no such task.');

/**
 * Ids are numbers in the lists and text in the requests, hence the conversion. An empty field
 * finds nothing, and the callers replace the undefined with the current value.
 */
const pick = <T extends { id: number }>(list: T[], id: string) =>
  list.find((one) => String(one.id) === id);

/** [{ category_id: "1", category_name: "Fault" }] */
const listOf = <Kind extends string>(list: { id: number; name: string }[], kind: Kind) =>
  list.map(({ id, name }) => {
    // TypeScript gives an object with computed keys like these a general string index, so the cast
    // below states the exact keys.
    const entry = { [`${kind}_id`]: String(id), [`${kind}_name`]: name };
    return entry as Record<`${Kind}_${'id' | 'name'}`, string>;
  });

/**
 * The parts of a date are reversed at the hyphens, which turns 2000-05-31 into 31-05-2000. A task
 * may have no developer, and then developer_id is empty.
 */
function describe(task: Task) {
  const { category, priority, status, module, platform, developer } = task;
  const written = (date: string) => date.split('-').reverse().join('-');
  return {
    task_id: String(task.id),
    category_id: String(category.id),
    category: category.name,
    category_color_code: category.color,
    module_id: String(module.id),
    module: module.name,
    priority_id: String(priority.id),
    priority: priority.name,
    priority_color_code: priority.color,
    status_id: String(status.id),
    status: status.name,
    status_color_code: status.color,
    platform: platform.name,
    description: task.description,
    task_link: task.link,
    task_start_date: written(task.start),
    task_end_date: written(task.end),
    school_id: schoolId(task.institute),
    to_whom: task.institute.name,
    developer_id: developer ? String(developer.id) : '',
    created_by: task.byName,
  };
}
