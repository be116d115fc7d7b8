/*
 * Collects what makes up a new assignment and sends it to the server. Course, section and subject
 * are chosen from one list of what the employee teaches, and the chosen section in turn decides
 * which students and lessons are offered. Each field is a signal or a choice of its own, and they
 * are gathered into one record only when it is sent. Files go to the store first, since the record
 * needs the name of the stored file.
 */
import { Component, type Signal, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { choice, choices, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { taughtSubject } from '../../../components/choice/taught-subject';
import { DateField } from '../../../components/date-field';
import { FileField } from '../../../components/file-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { classWords } from '../../../core/class-words';
import { today } from '../../../core/dates';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { AssignmentProvider } from '../../../services/assignment-provider';
import { FileStore } from '../../../services/cloud/file-store';
import { ComplaintProvider } from '../../../services/complaint-provider';

/** An employee sets an assignment for a subject, or for one of its lessons. */
@Component({
  selector: 'app-emp-assignment-form',
  imports: [
    ChoiceField,
    DateField,
    FileField,
    IonButton,
    IonContent,
    IonIcon,
    PageHeader,
    TextField,
    TextPipe,
  ],
  templateUrl: './emp-assignment-form.html',
  styleUrl: './emp-assignment-form.css',
})
export class EmpAssignmentFormPage {
  private readonly dassignment = inject(AssignmentProvider);
  private readonly dcomplaint = inject(ComplaintProvider);
  private readonly store = inject(FileStore);

  /** "lesson" for an assignment that belongs to a lesson. */
  readonly data = input<string>();

  protected readonly words = classWords();
  protected readonly minDate = today();

  /**
   * One answer feeds all three levels, so changing the course or the section needs no request of
   * its own for these.
   */
  private readonly taught = taughtSubject(
    offered({
      ask: ({ uniqueid, access_token }) =>
        this.dcomplaint.getAssignmentBatchList(uniqueid, access_token),
      crash: ['error in empassignmentform', 'getAssignmentBatchList'],
    }),
  );
  /**
   * These three are the very objects held by taught, given names of their own for the template; a
   * choice made through them is the one the requests below read.
   */
  protected readonly course = this.taught.course;
  protected readonly section = this.taught.section;
  protected readonly subject = this.taught.subject;

  /**
   * Several students can be chosen, so the record takes ids() here, where the other choices give a
   * single id().
   */
  protected readonly students = choices({
    from: offered({
      // Only the section matters for the students, and its id becomes batch_id in the request.
      params: () => this.section.id(),
      ask: ({ uniqueid, access_token }, batch_id) =>
        this.dassignment.getstudentList(uniqueid, { batch_id, user: '1' }, access_token),
    }),
    // Despite its name, total_users is the list of students and not a number.
    list: ({ total_users }) => total_users,
    option: ({ id, name }) => ({ value: id, label: name }),
  });

  /**
   * Serves only to find the lessons of a day. It is not part of the record sent, which has the
   * submission date instead.
   */
  protected readonly lessonDate = signal(today());
  protected readonly lesson = choice({
    from: offered({
      // Lessons need the lesson kind of form, a section and a date. With section 7 and a date this
      // gives the course, batch_id 7 and that date; clearing the date gives undefined again. As
      // these are signals, changing one of them works out the parameters anew.
      params: () =>
        this.data() === 'lesson' && this.section.id() && this.lessonDate()
          ? { course_id: this.course.id(), batch_id: this.section.id(), date: this.lessonDate() }
          : undefined,
      ask: ({ uniqueid, access_token }, params) =>
        this.dassignment.assignmentLessonList({ user_id: uniqueid, ...params }, access_token),
      refused: 'tell',
      title: '',
    }),
    list: ({ lesson_planner }) => lesson_planner,
    // The id is what gets sent as lesson_id, while the lesson's text is only for reading.
    option: ({ lesson_id, lesson }) => ({ value: lesson_id, label: lesson }),
  });

  protected readonly name = signal('');
  protected readonly description = signal('');
  protected readonly mark = signal('');
  /** Each a signal of its own: its field goes with it, and a second tap takes no other. */
  protected readonly questions = signal([signal('')]);
  protected readonly submissionDate = signal('');
  protected readonly files = signal<readonly File[]>([]);

  /**
   * Subject, name and submission date are enough. Description, mark, questions, students, lesson
   * and files may be left empty.
   */
  protected readonly isComplete = computed(
    () => !!(this.subject.id() && this.name() && this.submissionDate()),
  );

  protected readonly upload = submission({
    files: () => this.store.sending(this.files(), 'emp_assignment_folder'),
    // Takes the first stored file only. Without one the name falls back to an empty text, so the
    // field is present in either case.
    ask: ({ uniqueid, access_token, files: [assignment_file_name = ''] }) => {
      // The fields are read at this point, not when the form was opened, and the file name is
      // added to them.
      const assignment = { ...this.assignment(), assignment_file_name };
      return this.dassignment.createEmpAssignment(uniqueid, assignment, access_token);
    },
    leadsTo: 'back',
  });

  /**
   * Builds a new array, because a signal tells its readers of a change only when it gets a
   * different value; pushing into the old one would go unnoticed.
   */
  protected addtextbox() {
    this.questions.update((questions) => [...questions, signal('')]);
  }

  /**
   * Finds the question by its signal and not by its text, so of two questions that read the same
   * only the chosen one goes.
   */
  protected removetextbox(question: Signal<string>) {
    this.questions.update((questions) => questions.filter((other) => other !== question));
  }

  /**
   * Unwraps each question's signal, so the server gets plain texts in the order of the fields:
   * "Why?" and an empty field become ['Why?', '']. Without a chosen lesson, lesson_id is null and
   * not an empty value.
   */
  private assignment() {
    return {
      course_id: this.course.id(),
      batch_id: this.section.id(),
      subject_id: this.subject.id(),
      elective_id: '',
      question: this.questions().map((question) => question()),
      assignment_name: this.name(),
      description: this.description(),
      assignment_mark: this.mark(),
      submission_date: this.submissionDate(),
      student_id: this.students.ids(),
      lesson_id: this.lesson.id() || null,
    };
  }
}
