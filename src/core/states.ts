import { Pipe, type PipeTransform, inject } from '@angular/core';
import { type TextKey, Texts } from './texts';

/** By the server's words. Each list spells them in its own way, some with slips. */
const words: Partial<Record<string, TextKey>> = {
  approved: 'visitor.Approved',
  cancelled: 'states.cancelled',
  close: 'complaint.closed',
  closed: 'complaint.closed',
  complete: 'emp_Lesson_Planner_Form.Completed',
  completed: 'emp_Lesson_Planner_Form.Completed',
  disapproved: 'visitor.Disapproved',
  issued: 'states.issued',
  no: 'admin_academicmanagent.No',
  open: 'complaint.open',
  pending: 'visitor.Pending',
  plan: 'emp_Lesson_Planner_Form.Planned',
  'receipt cancelled': 'states.receipt_cancelled',
  recjected: 'admin_log.button1',
  rejected: 'admin_log.button1',
  yes: 'admin_academicmanagent.Yes',
};

/** Tells how a record stands in the user's words. What the app does not know stays as it came. */
export function stateWords() {
  const texts = inject(Texts);
  return (state: string) => {
    // It may be missing, or be a number.
    const word = words[String(state).toLowerCase()];
    return word ? texts.get(word) : state;
  };
}

/** `{{ pass.status | state }}` */
@Pipe({ name: 'state', pure: false })
export class StatePipe implements PipeTransform {
  private readonly wordFor = stateWords();

  transform(state: string | null | undefined) {
    return this.wordFor(state ?? '');
  }
}
