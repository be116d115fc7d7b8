/*
 * Turns one handed document into rows of a label and a value for the details card. Everything
 * shown is already in the record, so nothing is loaded here. The rows are computed from the
 * document and the words for class and section, and follow both.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { classWords } from '../../../core/class-words';
import { TextPipe, Texts } from '../../../core/texts';
import type { EmployeeDocument } from '../../../services/document-provider';

/** What is known of a document: whom it is for, and where it belongs. */
@Component({
  selector: 'app-emp-all-file',
  imports: [Details, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'emp_all_file.title' | text" />
    <ion-content><app-details class="app-card" [rows]="rows()" /></ion-content>
  `,
})
export class EmpAllFilePage {
  private readonly texts = inject(Texts);

  readonly document = input.required<EmployeeDocument>();

  private readonly words = classWords();
  protected readonly rows = computed(() => {
    const document = this.document();
    // The words for course and batch fill the labels of the document's `class` and `section`.
    const { course, batch } = this.words();
    // A dash stands for no subject. Both last entries are then false instead of a pair, so the
    // list keeps its nine entries and whoever reads it has to skip false ones. The lesson depends
    // on the subject, not on its own value.
    const hasSubject = document.subject_name !== '-';
    return [
      [this.texts.get('emp_all_file.Title'), document.title],
      [this.texts.get('emp_all_file.for_Whom'), document.placeholder],
      [this.texts.get('general.name_of', course), document.class],
      [this.texts.get('general.name_of', batch), document.section],
      [this.texts.get('emp_all_file.acadameic_Year'), document.academic_year],
      [this.texts.get('emp_all_file.document_Category'), document.doc_category],
      [this.texts.get('emp_all_file.posted_by'), document.posted_by],
      hasSubject && ([this.texts.get('emp_all_file.subject_name'), document.subject_name] as const),
      hasSubject && ([this.texts.get('emp_all_file.lesson_plan'), document.lesson] as const),
    ] as const;
  });
}
