/*
 * Shows an employee a guardian's complaint with its comments and lets the employee answer. The
 * record comes in as `comp` and supplies the rows and the status, while `talk` loads the thread
 * and sends comments for the same id. No `change` is passed to the view, so no button to close or
 * reopen appears.
 */
import { Component, inject, input } from '@angular/core';
import { PageHeader } from '../../../components/page-header';
import { TextPipe, Texts } from '../../../core/texts';
import { ComplaintProvider, type ComplaintRecord } from '../../../services/complaint-provider';
import { complaintTalk } from '../complaint-talk';
import { ComplaintView } from '../complaint-view';

/** A guardian's complaint, for the employee whom it is addressed to. */
@Component({
  selector: 'app-parent-employee-complaint',
  imports: [ComplaintView, PageHeader, TextPipe],
  template: `
    @let complaint = comp();
    <app-page-header [title]="'parent_employee_complaint.title' | text" />
    <app-complaint-view
      [rows]="[
        ['parent_employee_complaint.student_name' | text, complaint.student_name],
        ['parent_employee_complaint.parent_name' | text, complaint.parent_name],
        ['parent_employee_complaint.Creted_On' | text, complaint.date],
        ['parent_employee_complaint.subject' | text, complaint.subject, 'subject'],
        ['parent_employee_complaint.complaint' | text, complaint.complaint, 'complaint'],
      ]"
      [status]="complaint.status"
      [isOpen]="complaint.status === 'open'"
      [thread]="talk.thread()"
      [comment]="talk.comment"
    />
  `,
})
export class ParentEmployeeComplaintPage {
  private readonly dcomplaint = inject(ComplaintProvider);
  private readonly texts = inject(Texts);

  /**
   * The status on screen is the one in this record; it is not asked for again here.
   */
  readonly comp = input.required<ComplaintRecord>();

  /**
   * `goesOn` is left at false, so a sent comment leads back and its text is not kept. If loading
   * fails, the screen is left only while no comment has been typed.
   */
  protected readonly talk = complaintTalk({
    // Uses the employee's calls without looking at the user type, unlike the details page that
    // students share. `comp()` is read only when a request is made, since the input is not yet set
    // while the fields are.
    load: ({ uniqueid, access_token }) =>
      this.dcomplaint.getEmpcomplaintFeedbackList(uniqueid, this.comp().id, access_token),
    post: ({ uniqueid, access_token }, feedback) =>
      this.dcomplaint.EmployeeFeedback(
        { complaint_id: this.comp().id, feedback },
        uniqueid,
        access_token,
      ),
    empty: [
      this.texts.get('alerterror.status'),
      this.texts.get('parent_employee_complaint.//subTitle'),
    ],
    title: this.texts.get('parent_employee_complaint.title1'),
    crash: ['error in parent employee complaint', 'get emp complaintfeedback'],
  });
}
