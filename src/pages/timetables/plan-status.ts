import { inject } from '@angular/core';
import { type TextKey, Texts } from '../../core/texts';

const words: Partial<Record<string, TextKey>> = {
  plan: 'emp_Lesson_Planner_Form.Planned',
  complete: 'emp_Lesson_Planner_Form.Completed',
};

/** Tells how a lesson plan stands in the words of the form. What else the server says stays as it is. */
export function planStatus() {
  const texts = inject(Texts);
  return (status: string) => {
    const word = words[status];
    return word ? texts.get(word) : status;
  };
}
