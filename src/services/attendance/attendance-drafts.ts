import { Service, inject } from '@angular/core';
import type { AbsenteeEntry } from '../attendance-provider';
import { type Draft, KeptAttendance } from './kept-attendance';
import { type Lesson, isSameLesson } from './lesson';

/** Marks that were made but not submitted, so that neither a call nor a slip costs them. */
@Service()
export class AttendanceDrafts {
  private readonly kept = inject(KeptAttendance);

  /** The marks left behind on this very list; on a list that has changed since they count no more. */
  async read(lesson: Lesson, loaded: AbsenteeEntry[]) {
    const { attendanceDrafts } = await this.kept.read('attendanceDrafts');
    const draft = attendanceDrafts?.find((draft) => isSameLesson(draft.lesson, lesson));
    return draft && asText(draft.loaded) === asText(loaded) ? draft.entries : undefined;
  }

  write(draft: Draft) {
    const { lesson } = draft;
    return this.kept.update('attendanceDrafts', (drafts) =>
      [draft, ...without(drafts, lesson)].slice(0, 10),
    );
  }

  drop(lesson: Lesson) {
    return this.kept.update('attendanceDrafts', (drafts) => without(drafts, lesson));
  }
}

function without(drafts: Draft[] | null, lesson: Lesson) {
  return (drafts ?? []).filter((draft) => !isSameLesson(draft.lesson, lesson));
}

/** Without the fines: those given meanwhile change no mark. */
function asText(entries: AbsenteeEntry[]) {
  return JSON.stringify(entries.map((entry) => ({ ...entry, fine_category: undefined })));
}
