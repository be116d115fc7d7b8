/*
 * Shows the marks of one exam after two choices that hang on each other. The reply offers the exam
 * types, the chosen type offers its subject types, and the chosen subject type holds the subjects
 * whose marks become rows.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { choice } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { ExamProvider, type SubjectMarks } from '../../../services/exam-provider';

/** A student's marks in one exam, or those of a parent's child. */
@Component({
  selector: 'app-exam-marklist',
  imports: [ChoiceField, Details, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header ofChild [title]="'exam_marklist.title' | text" />

    <ion-content>
      <div class="app-filters">
        <app-choice-field
          [placeholder]="'message_create.choose' | text"
          [label]="'emp_exam_details.exam_type' | text"
          [choice]="examType"
        />
        <app-choice-field
          [placeholder]="'message_create.choose' | text"
          [label]="'emp_exam_details.sub_type' | text"
          [choice]="subjectType"
        />
      </div>
      @if (subjectType.value(); as subjects) {
        <app-details class="app-card" [rows]="subjects.data.flatMap(rowsOf)" />
      }
    </ion-content>
  `,
})
export class ExamMarklistPage {
  private readonly dexam = inject(ExamProvider);

  /** Of the exam. */
  readonly id = input.required<string | number>();

  private readonly marklists = loaded({
    params: () => this.id(),
    // A parent's request also names the child through active_stuMasterId.
    ask: ({ uniqueid, user_type, active_stuMasterId, access_token }, id) =>
      user_type === 'Parent'
        ? this.dexam.getParentExamMarklist(uniqueid, active_stuMasterId, id, access_token)
        : this.dexam.getExamMarklist(uniqueid, id, access_token),
    refused: 'back',
    crash: ['error in exammarklist ', 'getExamMarkList'],
  });
  protected readonly examType = choice({
    from: this.marklists,
    // The reply may hold the list under either name; mark_list goes first.
    list: ({ mark_list, parent_mark_list }) => mark_list ?? parent_mark_list,
    option: ({ examtype }) => ({ value: examtype, label: examtype }),
  });
  protected readonly subjectType = choice({
    from: this.examType,
    // Draws on the exam type chosen above, not on the reply itself.
    list: ({ newData }) => newData,
    option: ({ subject_type }) => ({ value: subject_type, label: subject_type }),
  });

  /**
   * Is passed to flatMap without its object, so it must not use "this".
   */
  protected rowsOf({ subject, data }: SubjectMarks) {
    return data.map(({ subject_name: part, mark }) => {
      // Subject "Science" with part "Physics" gives "Science: Physics". A part without a name, or
      // with the subject's own, leaves just "Science".
      const label = part && part !== subject ? `${subject}: ${part}` : subject;
      // A mark of 0 is shown as it is; only null or undefined turn into a dash.
      return [label, mark ?? '–'] as const;
    });
  }
}
