/*
 * Loads the report data of one section, lists its students and opens a report for the student
 * whose button is tapped. One reply feeds the cards as well as the exams and terms to pick from,
 * so a tap needs no request for its list. Both buttons follow the same path: pick an entry, stop
 * if none was picked, have UrlProvider build the address and hand it to Links.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Alerts } from '../../../core/alerts';
import { Links } from '../../../core/links';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { TextPipe, Texts } from '../../../core/texts';
import { UrlProvider } from '../../../core/url-provider';
import { ExamProvider } from '../../../services/exam-provider';
import { ExamHeading } from '../exam-heading';

/** A class teacher opens the report cards of the students, by exam or by term. */
@Component({
  selector: 'app-report-card-generation',
  imports: [EmptyNote, ExamHeading, IonButton, IonContent, PageHeader, RecordCard, TextPipe],
  template: `
    <app-page-header [title]="'Exam_Score_details.reportgen' | text">
      <app-exam-heading below [about]="[section()]" />
    </app-page-header>

    <ion-content>
      @if (EmpexamReport.value(); as reply) {
        @for (student of students(); track student.student_id) {
          <app-record-card [title]="student.student_name" [aside]="student.admission_number">
            <div>
              <ion-button fill="outline" (click)="individualReport(student.student_id)">
                {{ 'Exam_Score_details.individual_exam_report' | text }}
              </ion-button>
              <ion-button fill="outline" (click)="termWiseReport(student.student_id)">
                {{ 'Exam_Score_details.termwise_exam_report' | text }}
              </ion-button>
            </div>
          </app-record-card>
        }
        @if (reply.status === '400') {
          <app-empty-note [text]="'Exam_Score_details.No_Data_Found' | text" />
        }
      }
    </ion-content>
  `,
  styles: `
    div {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: 12px;
    }
  `,
})
export class ReportCardGenerationPage {
  private readonly alerts = inject(Alerts);
  private readonly dexam = inject(ExamProvider);
  private readonly links = inject(Links);
  private readonly texts = inject(Texts);
  private readonly url = inject(UrlProvider);

  /** Id of the section. */
  readonly firstPassed = input.required<string | number>();
  /** Its name, for people to read. */
  readonly section = input<string>();

  /**
   * The section's id is the parameter here and also part of both report addresses, so the students
   * on the cards and the reports that open belong to the same section.
   */
  protected readonly EmpexamReport = loaded({
    params: () => this.firstPassed(),
    ask: ({ uniqueid, access_token }, batchId) =>
      this.dexam.getExamReport(batchId, uniqueid, access_token),
    refused: 'back',
    title: this.texts.get('alerterror.status'),
  });
  protected readonly students = computed(() =>
    entriesOf(this.EmpexamReport.value()?.student_details),
  );

  protected async individualReport(studentId: string | number) {
    const reports = entriesOf(this.EmpexamReport.value()?.individual_exam_report);
    // The label joins two names, so a group "Unit test" in "Term 1" reads "Unit test(Term 1)" and
    // stays distinct from one of the same name in another term. Only group_id comes back, and it
    // goes into the address as the exam's id.
    const examId = await this.alerts.pickOne(
      this.texts.get('Exam_Score_details.individual_exam_report'),
      reports.map(({ group_id, group_name, term_name }) => ({
        value: group_id,
        label: `${group_name}(${term_name})`,
      })),
    );
    // Compared with undefined so that an id of 0 would still open its report. The looser test in
    // termWiseReport is enough there, because its values are objects.
    if (examId === undefined) return;
    await this.links.openPage(this.url.indiviualReport(studentId, this.firstPassed(), examId));
  }

  protected async termWiseReport(studentId: string | number) {
    const reports = entriesOf(this.EmpexamReport.value()?.termwise_exam_report);
    // The whole report is the value here, since the address needs two of its ids, the board's and
    // the term's.
    const term = await this.alerts.pickOne(
      this.texts.get('Exam_Score_details.termwise_exam_report'),
      reports.map((report) => ({ value: report, label: report.term_name })),
    );
    if (!term) return;
    // The order is that of the parameters of termWiseReportUrl. With "as const" this is a tuple of
    // fixed length, so the spread below is checked argument by argument.
    const ids = [studentId, this.firstPassed(), term.board_id, term.term_id] as const;
    await this.links.openPage(this.url.termWiseReportUrl(...ids));
  }
}
