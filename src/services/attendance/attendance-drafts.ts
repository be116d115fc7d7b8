import { Service, inject } from '@angular/core';
import { ownerOf } from '../../core/owner';
import { Session } from '../../core/session';
import { Texts } from '../../core/texts';
import { turns } from '../../core/turns';
import { lastingStorage } from '../../device/lasting-storage';
import type { AbsenteeEntry } from '../attendance-provider';
import { KeptAttendance } from './kept-attendance';
import { type Lesson, dayTitle, isSameLesson } from './lesson';
import { isSameMark } from './marks';

/** Marks that were made and not submitted yet, with those that the list had before. */
interface Draft {
  lesson: Lesson;
  /** Whether somebody had taken the class by then; undefined where that is not known. */
  isTaken?: boolean;
  loaded: AbsenteeEntry[];
  entries: AbsenteeEntry[];
}

interface OwnDraft extends Draft {
  owner: string;
}

/** Marks that were made but not submitted, so that neither a call nor a slip costs them. */
@Service()
export class AttendanceDrafts {
  private readonly kept = inject(KeptAttendance);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly inTurn = turns();

  /**
   * The list with the marks that were left behind on it. They are outdated once somebody has taken the
   * class since, and whose record the server has changed meanwhile is shown as it is there now.
   */
  async read({ lesson, isTaken, loaded }: Omit<Draft, 'entries'>) {
    const draft = await this.find(lesson);
    if (!draft) return { entries: loaded, isOutdated: false };
    const before = new Map(
      draft.loaded.map((entry, i) => [String(entry.student_id), [entry, draft.entries[i]]]),
    );
    const isChanged = (entry: AbsenteeEntry) => {
      const [was = entry] = before.get(String(entry.student_id)) ?? [];
      return !isSameMark(was, entry);
    };
    const withMarks = loaded.map((entry) => {
      const [was = entry, mark = entry] = before.get(String(entry.student_id)) ?? [];
      return isSameMark(was, mark) ? entry : mark;
    });
    const isTakenSince =
      draft.isTaken === undefined
        ? isTaken !== false && loaded.some(isChanged)
        : isTaken && !draft.isTaken;
    if (isTakenSince) {
      await this.drop(lesson);
      const isOutdated = withMarks.some((mark, place) => !isSameMark(mark, loaded[place]));
      return { entries: loaded, isOutdated };
    }
    const entries = loaded.map((entry, place) => (isChanged(entry) ? entry : withMarks[place]));
    return { entries, isOutdated: false };
  }

  write(draft: Draft) {
    return this.change(draft.lesson, (others, owner) => [{ ...draft, owner }, ...others]);
  }

  drop(lesson: Lesson) {
    return this.change(lesson, (others) => others);
  }

  /** Names the classes in which the user has marked somebody and not submitted it. */
  async unsubmitted(): Promise<string[]> {
    let own: OwnDraft[] = [];
    await this.update((drafts, owner) => {
      own = drafts.filter((draft) => draft.owner === owner && isMarked(draft));
      return drafts;
    });
    const titles = own.map(async ({ lesson: { batch_id, date } }) => {
      const day = dayTitle(date, this.texts.locale());
      return [await this.kept.className(batch_id), day].filter(Boolean).join(', ');
    });
    // Of a class, several subjects may be taken on one day.
    return [...new Set(await Promise.all(titles))];
  }

  /** The user goes, and what was marked with them. */
  dropAll() {
    return this.update((drafts, owner) => drafts.filter((draft) => draft.owner !== owner));
  }

  private async find(lesson: Lesson) {
    let found: OwnDraft | undefined;
    await this.update((drafts, owner) => {
      found = drafts.find((draft) => isOf(draft, lesson, owner));
      return drafts;
    });
    return found;
  }

  private change(lesson: Lesson, update: (others: OwnDraft[], owner: string) => OwnDraft[]) {
    return this.update((drafts, owner) => {
      const others = drafts.filter((draft) => !isOf(draft, lesson, owner));
      return update(others, owner).slice(0, 20);
    });
  }

  private update(change: (drafts: OwnDraft[], owner: string) => OwnDraft[]) {
    return this.inTurn(async () => {
      const owner = await this.owner();
      await lastingStorage.change<OwnDraft[]>('attendanceDrafts', (drafts) =>
        change(drafts ?? [], owner),
      );
    });
  }

  private async owner() {
    return ownerOf(await this.session.read('uniqueid', 'domain_name'));
  }
}

function isOf(draft: OwnDraft, lesson: Lesson, owner: string) {
  return draft.owner === owner && isSameLesson(draft.lesson, lesson);
}

function isMarked({ loaded, entries }: Draft) {
  return entries.some((mark, place) => !isSameMark(mark, loaded[place]));
}
