import { computed, inject, resource } from '@angular/core';
import { Session } from './session';
import { Texts } from './texts';

/**
 * The institute's own words for a class (`course`) and a section (`batch`), and its prompts to choose
 * one (`course_selected`, `batch_selected`):
 *
 *     protected readonly words = classWords();
 *
 *     <app-choice-field [label]="words().course" [placeholder]="words().course_selected" ... />
 */
export function classWords() {
  const session = inject(Session);
  const texts = inject(Texts);
  const own = resource({
    loader: async () => (await session.user()).dynamic_menu_details?.course_batch,
  });
  return computed(() => ({
    course: texts.get('general.class'),
    batch: texts.get('general.section'),
    course_selected: '',
    batch_selected: '',
    ...own.value(),
  }));
}
