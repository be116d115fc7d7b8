import { computed, inject } from '@angular/core';
import { signedIn } from './session';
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
  const texts = inject(Texts);
  const user = signedIn();
  return computed(() => ({
    course: texts.get('general.class'),
    batch: texts.get('general.section'),
    course_selected: '',
    batch_selected: '',
    ...user()?.dynamic_menu_details?.course_batch,
  }));
}
