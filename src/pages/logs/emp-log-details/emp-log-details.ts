/*
 * Shows one log entry as a list of labelled rows, followed by the formatted complaint, the date
 * and the author. The page asks the server for nothing: whatever it shows comes from the entry it
 * is given. Whether the entry names a student decides if the rows for the student and for course
 * and batch appear.
 */
import { Component, computed, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Detail, Details } from '../../../components/details';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { PageHeader } from '../../../components/page-header';
import { classWords } from '../../../core/class-words';
import { TextPipe } from '../../../core/texts';
import type { EmployeeLogEntry } from '../../../services/log-provider';

/** A note about a student, or about the employee, in full. */
@Component({
  selector: 'app-emp-log-details',
  imports: [Detail, Details, FormattedText, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'emp_log_details.title' | text" />
    <ion-content>
      <app-details
        small
        class="app-card"
        [rows]="[
          hasStudent() && ['emp_attendance_stu_list.StudentName' | text, log().student_name],
          hasStudent() && [words().course + '/' + words().batch, log().course_and_batch],
          ['log.cat_name' | text, log().category_name],
        ]"
      >
        <div plain [appDetail]="'log.complaint' | text">
          <app-formatted-text [html]="log().complaint" />
        </div>
        <div [appDetail]="'message_create.date' | text">{{ log().date }}</div>
        <div [appDetail]="'parentcomplaintdetail.created_by' | text">{{ log().created_by }}</div>
      </app-details>
    </ion-content>
  `,
  styles: `
    [plain] {
      margin-block: 6px;
    }
  `,
})
export class EmpLogDetailsPage {
  readonly log = input.required<EmployeeLogEntry>();

  protected readonly words = classWords();
  /**
   * Only null and undefined count as no student; an empty name still yields both rows. When this
   * is false, the first two items of `rows` are `false` instead of a pair of label and value.
   */
  protected readonly hasStudent = computed(
    () => this.log().student_name !== null && this.log().student_name !== undefined,
  );
}
