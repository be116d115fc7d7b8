import { Service, inject } from '@angular/core';
import { Session } from '../../core/session';
import { turns } from '../../core/turns';
import { lastingStorage } from '../../device/lasting-storage';
import type { AbsenteeEntry } from '../attendance-provider';
import { type Lesson, isSameLesson } from './lesson';
import { ownerOf } from './owner';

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
  private readonly session = inject(Session);
  private readonly inTurn = turns();

  /**
   * The list with the marks that were left behind on it. They go once the class was taken since, and
   * whose record the server has changed meanwhile is shown as it is there now.
   */
  async read({ lesson, isTaken, loaded }: Omit<Draft, 'entries'>): Promise<AbsenteeEntry[]> {
    const draft = await this.find(lesson);
    if (!draft) return loaded;
    const before = new Map(
      draft.loaded.map((entry, i) => [String(entry.student_id), [entry, draft.entries[i]]]),
    );
    const isChanged = (entry: AbsenteeEntry) => {
      const [was = entry] = before.get(String(entry.student_id)) ?? [];
      return asText(was) !== asText(entry);
    };
    const isTakenSince = isTaken && draft.isTaken === false;
    if (isTakenSince || (isTaken !== false && loaded.some(isChanged))) {
      await this.drop(lesson);
      return loaded;
    }
    return loaded.map((entry) => {
      const [, mark = entry] = before.get(String(entry.student_id)) ?? [];
      return isChanged(entry) || asText(mark) === asText(entry) ? entry : mark;
    });
  }

  write(draft: Draft) {
    return this.change(draft.lesson, (others, owner) => [{ ...draft, owner }, ...others]);
  }

  drop(lesson: Lesson) {
    return this.change(lesson, (others) => others);
  }

  private async find(lesson: Lesson) {
    let found: OwnDraft | undefined;
    await this.inTurn(async () => {
      const owner = await this.owner();
      await lastingStorage.change<OwnDraft[]>('attendanceDrafts', (drafts) => {
        found = drafts?.find((draft) => isOf(draft, lesson, owner));
        return drafts ?? [];
      });
    });
    return found;
  }

  private change(lesson: Lesson, update: (others: OwnDraft[], owner: string) => OwnDraft[]) {
    return this.inTurn(async () => {
      const owner = await this.owner();
      await lastingStorage.change<OwnDraft[]>('attendanceDrafts', (drafts) => {
        const others = (drafts ?? []).filter((draft) => !isOf(draft, lesson, owner));
        return update(others, owner).slice(0, 20);
      });
    });
  }

  private async owner() {
    return ownerOf(await this.session.read('uniqueid', 'domain_name'));
  }
}

function isOf(draft: OwnDraft, lesson: Lesson, owner: string) {
  return draft.owner === owner && isSameLesson(draft.lesson, lesson);
}

/**
 * A student's attendance, whether the server writes its codes as numbers or text. Fines and lateness
 * are left out: what was noted of them meanwhile changes no mark.
 */
function asText({ session, is_half_day, reason, leave_type }: AbsenteeEntry) {
  const codes = [session, is_half_day, leave_type].map((code) => code || 0);
  return [...codes, reason].join();
}
