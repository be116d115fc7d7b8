import { Service, inject } from '@angular/core';
import { Session } from '../../core/session';
import { turns } from '../../core/turns';
import type { AbsenteeEntry } from '../attendance-provider';
import { type Lesson, isSameLesson } from './lesson';
import { ownerOf } from './owner';

/** Marks that were made and not submitted yet, with those that the list had before. */
interface Draft {
  lesson: Lesson;
  loaded: AbsenteeEntry[];
  entries: AbsenteeEntry[];
}

interface OwnDraft extends Draft {
  owner: string;
}

declare module '../../core/session' {
  interface StoredSession {
    attendanceDrafts: OwnDraft[] | null;
  }
}

/** Marks that were made but not submitted, so that neither a call nor a slip costs them. */
@Service()
export class AttendanceDrafts {
  private readonly session = inject(Session);
  private readonly inTurn = turns();

  /**
   * The list with the marks that were left behind on it. Whose record the server has changed
   * meanwhile is shown as it is there now.
   */
  async read(lesson: Lesson, loaded: AbsenteeEntry[]): Promise<AbsenteeEntry[]> {
    const owner = await this.owner();
    const { attendanceDrafts } = await this.session.read('attendanceDrafts');
    const draft = attendanceDrafts?.find((draft) => isOf(draft, lesson, owner));
    if (!draft) return loaded;
    const marks = new Map(draft.entries.map((entry, i) => [asText(draft.loaded[i]), entry]));
    return loaded.map((entry) => {
      const mark = marks.get(asText(entry));
      return mark && asText(mark) !== asText(entry) ? mark : entry;
    });
  }

  write(draft: Draft) {
    return this.change(draft.lesson, (others, owner) => [{ ...draft, owner }, ...others]);
  }

  drop(lesson: Lesson) {
    return this.change(lesson, (others) => others);
  }

  private change(lesson: Lesson, update: (others: OwnDraft[], owner: string) => OwnDraft[]) {
    return this.inTurn(async () => {
      const owner = await this.owner();
      const { attendanceDrafts } = await this.session.read('attendanceDrafts');
      const others = (attendanceDrafts ?? []).filter((draft) => !isOf(draft, lesson, owner));
      await this.session.write({ attendanceDrafts: update(others, owner).slice(0, 20) });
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
 * A student's attendance, whether the server writes its codes as numbers or text. Fines are left
 * out: those given meanwhile change no mark.
 */
function asText({ student_id, session, is_half_day, tardy, reason, leave_type }: AbsenteeEntry) {
  const codes = [student_id, session, is_half_day, tardy, leave_type].map((code) => code || 0);
  return [...codes, reason].join();
}
