import { Component, inject, input } from '@angular/core';
import { choice, offered } from '../../components/choice/choice';
import { ChoiceField } from '../../components/choice/choice-field';
import { classWords } from '../../core/class-words';
import { TextPipe } from '../../core/texts';
import { PlannerProvider } from '../../services/planner-provider';

/** A subject whose lessons an employee keeps: its type, then the class, then the subject. */
export function subjectChoice(messageTitle?: string) {
  const dplanner = inject(PlannerProvider);
  const told = { refused: 'tell', title: messageTitle } as const;

  const type = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) => dplanner.getSubjectType(uniqueid, access_token),
      crash: ['error in emplessonplanner ', 'getEmployeeLESSONplannerdata'],
      ...told,
    }),
    list: ({ data }) => data,
    option: ({ type_id, type_name }) => ({ value: type_id, label: type_name }),
  });
  const course = choice({
    from: offered({
      params: () => type.id(),
      ask: ({ uniqueid, access_token }, subject_type_id) =>
        dplanner.getBatchList({ user_id: uniqueid, subject_type_id }, access_token),
      ...told,
    }),
    list: ({ data }) => data,
    option: ({ course_id, course_name }) => ({ value: course_id, label: course_name }),
  });
  const subject = choice({
    from: offered({
      params: () => course.id(),
      ask: ({ uniqueid, access_token }, course_id) =>
        dplanner.getSubjectList(
          { user_id: uniqueid, subject_type_id: type.id(), course_id },
          access_token,
        ),
      ...told,
    }),
    list: ({ data }) => data,
    option: ({ subject_id, subject_name }) => ({ value: subject_id, label: subject_name }),
  });

  /** What a request names the chosen subject by. */
  const request = (userId: string) => ({
    user_id: userId,
    subject_type_id: type.id(),
    course_id: course.id(),
    subject_id: subject.id(),
  });
  return { type, course, subject, request };
}

/** The fields of a `subjectChoice`; each shows once there is a choice above it. */
@Component({
  selector: 'app-subject-fields',
  imports: [ChoiceField, TextPipe],
  template: `
    <app-choice-field
      [label]="'emp_Lesson_Planner.subject_type' | text"
      [placeholder]="'emp_Lesson_Planner.SelectSubjectype' | text"
      [choice]="choice().type"
    />
    @if (choice().type.id()) {
      <app-choice-field
        [label]="words().course"
        [placeholder]="'emp_Lesson_Planner.SelectClass' | text"
        [choice]="choice().course"
      />
    }
    @if (choice().course.id()) {
      <app-choice-field
        [label]="'general.subject' | text"
        [placeholder]="'emp_Lesson_Planner.SelectSubject' | text"
        [choice]="choice().subject"
      />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class SubjectFields {
  readonly choice = input.required<ReturnType<typeof subjectChoice>>();
  protected readonly words = classWords();
}
