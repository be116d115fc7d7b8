/*
 * Collects an employee's complaint about a student and sends it. Four choices are made: a
 * category, an addressee, a class and a student, of which the student list depends on the class.
 * `upload` reads the signals only when its callbacks run, so it sends what the form holds at that
 * moment. The class serves just to find the student and is not part of what is sent.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { Alerts } from '../../../core/alerts';
import { classWords } from '../../../core/class-words';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { FileStore } from '../../../services/cloud/file-store';
import { ComplaintProvider } from '../../../services/complaint-provider';
import { ComplaintFields } from '../complaint-fields';

/** An employee complains about a student, to the administration or to the guardian. */
@Component({
  selector: 'app-emp-complaint-form',
  imports: [ChoiceField, ComplaintFields, IonContent, PageHeader, SelectField, TextPipe],
  templateUrl: './emp-complaint-form.html',
})
export class EmpComplaintFormPage {
  private readonly alerts = inject(Alerts);
  private readonly dcomplaint = inject(ComplaintProvider);
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);

  private readonly words = classWords();
  /**
   * Joins the institute's two words with "and" between them, so 'course' and 'batch' give 'course
   * and batch'.
   */
  protected readonly classPrompt = computed(() => {
    const { course_selected, batch } = this.words();
    return [course_selected, this.texts.get('general.and'), batch].join(' ');
  });

  protected readonly category = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) =>
        this.dcomplaint.complaintCategory(uniqueid, access_token),
      refused: 'tell',
      crash: ['error in empcomplaintform ', 'getcomplaintcategory'],
    }),
    list: ({ subjects }) => subjects,
    option: ({ id, category }) => ({ value: id, label: category }),
  });
  /**
   * Holds the code of an addressee, 'A' or 'P', and not its label. It is empty until one is
   * chosen, and is sent as it stands.
   */
  protected readonly to_whom = signal('');
  protected readonly addressees = computed(() => [
    { value: 'A', label: this.texts.get('emp_complaint_form.admin') },
    { value: 'P', label: this.texts.get('emp_complaint_form.parent') },
  ]);

  /**
   * Must stay above `student`, which reads `section.id` while the fields are being set.
   */
  protected readonly section = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) => this.dcomplaint.getEmpClassList(uniqueid, access_token),
      refused: 'tell',
    }),
    list: ({ classes }) => classes,
    // A course 'Physics' with the batch '2B' is offered as 'Physics(2B)', while its value is the
    // batch id alone.
    option: ({ batch_id, course_name, batch }) => ({
      value: batch_id,
      label: `${course_name}(${batch})`,
    }),
  });
  /**
   * `params` receives the signal itself, not its present value, so the request can depend on the
   * class chosen later. That id arrives in `ask` as the second argument.
   */
  protected readonly student = choice({
    from: offered({
      params: this.section.id,
      ask: ({ uniqueid, access_token }, batchId) =>
        this.dcomplaint.getEmpStudentList(uniqueid, batchId, access_token),
      refused: 'tell',
    }),
    list: ({ student_list }) => student_list,
    option: ({ student_id, student_name }) => ({ value: student_id, label: student_name }),
  });

  protected readonly subject = signal('');
  protected readonly complaint = signal('');
  protected readonly files = signal<readonly File[]>([]);

  protected readonly upload = submission({
    // The class is not listed, since a student can only be picked from the list of a class.
    // Attaching a file is optional, so `files` is missing here too.
    required: () => [
      this.complaint(),
      this.subject(),
      this.category.id(),
      this.to_whom(),
      this.student.id(),
    ],
    missing: [this.texts.get('message_create.titile1'), this.texts.get('alerterror.all_required')],
    files: () => this.store.sending(this.files(), 'complaints_folder'),
    // What comes of `files` reaches `ask` beside the user's data. Only the first entry is taken;
    // with an empty array `attachment_name` is undefined.
    ask: ({ uniqueid, access_token, files: [attachment_name] }) => {
      const complaint = {
        attachment_name,
        category_id: this.category.id(),
        student_id: this.student.id(),
        to_whom: this.to_whom(),
        subject: this.subject(),
        complaint: this.complaint(),
        note: '',
      };
      return this.dcomplaint.employeeComplaint(uniqueid, complaint, access_token);
    },
    waiting: 'showloder.Wait',
    title: this.texts.get('emp_complaint_form.registered'),
    // Shows the server's own message, under a title from the app's texts.
    refused: ({ message }) => this.alerts.show(this.texts.get('attendence.Status'), message),
    leadsTo: 'back',
  });
}
