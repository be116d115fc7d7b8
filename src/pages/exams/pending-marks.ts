import { type WritableSignal, computed, effect, inject, linkedSignal } from '@angular/core';
import { askBeforeLosing } from '../../core/entered';
import { together } from '../../core/entries';
import { Notes } from '../../core/notes';
import type { ApiResponse } from '../../core/requests';
import type { Source } from '../../core/standings';
import { type Sender, submission } from '../../core/submission';
import { Texts } from '../../core/texts';
import { turns } from '../../core/turns';
import type { EnteredScore, ScoreEntry } from '../../services/exam-provider';

/** One for each subject of an exam. They outlast their screens. */
const queues = new Map<string, ReturnType<typeof turns>>();

/** The next mark for the same student has another id: it can go out while this one is on its way. */
interface PendingMark {
  id: number;
  entry: ScoreEntry;
}

/** By student. */
type Pending = Readonly<Record<string, PendingMark>>;

interface MarkList {
  /** The subject within its exam. */
  subject: () => string;
  /** What brings the marks that the server has. */
  source: Source;
  rows: WritableSignal<readonly EnteredScore[]>;
  /** Takes no mark, as once the results are published. */
  isClosed: (row: EnteredScore) => boolean;
  post: (sender: Sender, result: readonly ScoreEntry[]) => Promise<ApiResponse>;
}

/**
 * The marks that were entered in a list and are not saved yet, the latest of each student. The teacher
 * enters and saves the next ones while others are on their way.
 */
export function pendingMarks({ subject, source, rows, isClosed, post }: MarkList) {
  const notes = inject(Notes);
  const texts = inject(Texts);
  let latestId = 0;
  const pending = linkedSignal<readonly EnteredScore[], Pending>({
    source: rows,
    computation: (rows, previous) =>
      without(previous?.value ?? {}, (mark) => isSettled(mark, rows)),
  });
  const unsaved = computed(() => Object.values(pending()).filter((mark) => !isEmpty(mark)));

  const rowOf = ({ entry }: PendingMark, all = rows()) =>
    all.find(({ student_master_id }) => student_master_id === entry.student_id);

  /** Its answer was lost, but the list has it. */
  function isSettled(mark: PendingMark, rows: readonly EnteredScore[]) {
    const isListed = String(rowOf(mark, rows)?.marks) === String(mark.entry.mark);
    return isListed && send.fateOf(mark.id) === 'unanswered';
  }

  effect(() => {
    const isLate = (mark: PendingMark) => {
      const row = rowOf(mark);
      return !!row && isClosed(row) && !send.isOut(mark.id);
    };
    if (!Object.values(pending()).some(isLate)) return;
    // Somebody has closed it, as by publishing the results.
    notes.toast(texts.get('general.changed_meanwhile'));
    pending.update((pending) => without(pending, isLate));
  });

  /** What is saved first must be first for the server, too. */
  function inTurn<Result>(work: () => Promise<Result>) {
    const queue = queues.get(subject()) ?? turns();
    queues.set(subject(), queue);
    return queue(work);
  }

  const send = submission({
    about: (marks: readonly PendingMark[]) => marks.map(({ id }) => id),
    inTurn,
    ask: (sender: Sender, marks: readonly PendingMark[]) => {
      const result = marks.map(({ entry }) => entry);
      return post(sender, result);
    },
    told: 'toast',
    accepted: (_, marks) => {
      const saved = new Map(marks.map(({ entry }) => [entry.student_id, entry.mark]));
      rows.update((rows) =>
        rows.map((row) => ({ ...row, marks: saved.get(row.student_master_id) ?? row.marks })),
      );
      pending.update((pending) => without(pending, (mark) => marks.includes(mark)));
    },
  });
  askBeforeLosing(
    () => unsaved().length > 0,
    () => together(unsaved().map(({ id }) => send.fateOf(id))),
  );

  return {
    inTurn,
    markOf: ({ student_master_id }: EnteredScore) => pending()[student_master_id]?.entry.mark,
    isUnsaved: ({ student_master_id }: EnteredScore) =>
      unsaved().includes(pending()[student_master_id]),
    enter({ student_master_id: student_id }: EnteredScore, mark: string | number) {
      const entry: ScoreEntry = { student_id, mark, absent: 0 };
      pending.update((pending) => ({ ...pending, [student_id]: { id: ++latestId, entry } }));
    },
    /** An emptied field can't erase what the server has: that shows again. */
    forgetEmpty: () => pending.update((pending) => without(pending, isEmpty)),
    forgetAll: () => pending.set({}),
    async save() {
      const marks = unsaved().filter(({ id }) => !send.isOut(id));
      if (!marks.length) return;
      await send(marks);
      // As the submission's own source it would hold back what is saved again before it has come.
      void source.fresh(true);
    },
  };
}

const isEmpty = ({ entry: { mark } }: PendingMark) => mark === '' || mark === 0;

const without = (pending: Pending, isDone: (mark: PendingMark) => boolean): Pending =>
  Object.fromEntries(Object.entries(pending).filter(([, mark]) => !isDone(mark)));
