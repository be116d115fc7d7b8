/*
 * Shows one exam as a card with a choice of subject type, and opens its schedule or marks. The
 * choice is bound both ways to subjectType, which picks the entry whose exam_type the card shows
 * and the type handed to the schedule page. Marks open as a page by address and don't depend on
 * that choice.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { SelectField } from '../../../components/select-field';
import { Links } from '../../../core/links';
import { entriesOf } from '../../../core/lists';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { UrlProvider } from '../../../core/url-provider';
import type { ExamGroup } from '../../../services/exam-provider';
import { ExamCard } from '../exam-card';

/** How the server names the usual subject types; others go by their own name. */
const typeNumbers: Record<string, number | undefined> = { Academic: 1, 'Non-academic': 2 };

/** One exam of a student, seen by one type of subjects at a time. */
@Component({
  selector: 'app-student-exam',
  imports: [ExamCard, SelectField, TextPipe],
  template: `
    <app-exam-card
      [name]="exam().name"
      [weightage]="exam().exam_weightage"
      [examType]="chosen()?.exam_type"
      [schedule]="exam().scheduled"
      [marks]="exam().result_published"
      (scheduleOpened)="schedule()"
      (marksOpened)="marks()"
    >
      <app-select-field
        [label]="'emp_exam_details.sub_type' | text"
        [options]="options()"
        [(value)]="subjectType"
      />
    </app-exam-card>
  `,
  styles: `
    app-select-field {
      margin-block: 8px;
    }
  `,
})
export class StudentExam {
  private readonly links = inject(Links);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly url = inject(UrlProvider);

  readonly exam = input.required<ExamGroup>();
  readonly studentId = input.required<string>();

  private readonly types = computed(() => entriesOf(this.exam().data));
  protected readonly options = computed(() =>
    this.types().map(({ subject_type }) => ({ value: subject_type, label: subject_type })),
  );
  /**
   * Starts with the first type and follows the select field from then on. Another exam resets it,
   * since its types may differ; without types it is ''.
   */
  protected readonly subjectType = linkedSignal(() => this.types()[0]?.subject_type ?? '');
  /**
   * Undefined if the exam has no types, hence the optional access in the template.
   */
  protected readonly chosen = computed(() =>
    this.types().find(({ subject_type }) => subject_type === this.subjectType()),
  );

  protected schedule() {
    // 'Academic' is passed on as 1, whereas a type such as 'Music' has no number and goes by its
    // name.
    const type = typeNumbers[this.subjectType()] ?? this.subjectType();
    return this.server.whenOnline(() =>
      this.navigation.push('ExamSchedulePage', { exam: this.exam(), type }),
    );
  }

  protected marks() {
    // These ids belong to the exam; the student's comes in separately, because a parent looks at a
    // child's marks.
    const { id, batch_id } = this.exam();
    return this.links.openPage(this.url.getStudentMarkUrl(id, batch_id, this.studentId()));
  }
}
