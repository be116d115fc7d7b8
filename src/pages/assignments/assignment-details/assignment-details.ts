import { Component, computed, inject, input, resource, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { FileField } from '../../../components/file-field';
import { FileRow } from '../../../components/file-row';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { classWords } from '../../../core/class-words';
import { entriesOf } from '../../../core/lists';
import { Navigation } from '../../../core/navigation';
import { Session } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  type Assignment,
  AssignmentProvider,
  type AssignmentSubmission,
} from '../../../services/assignment-provider';
import { FileStore } from '../../../services/cloud/file-store';
import { CommentList } from '../comment-list';
import { CommentWriter } from '../comment-writer';

/** An assignment in full. Here it is handed in and talked about, and the teacher finds the work. */
@Component({
  selector: 'app-assignment-details',
  imports: [
    CommentList,
    CommentWriter,
    Details,
    FileField,
    FileRow,
    IonButton,
    IonContent,
    PageHeader,
    RecordCard,
    TextPipe,
  ],
  templateUrl: './assignment-details.html',
  styleUrl: './assignment-details.css',
})
export class AssignmentDetailsPage {
  private readonly dassignment = inject(AssignmentProvider);
  private readonly navigation = inject(Navigation);
  private readonly session = inject(Session);
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);
  private readonly screen = this.navigation.here();

  readonly assignment = input.required<Assignment>();

  protected readonly words = classWords();
  private readonly user = resource({ loader: () => this.session.user() });
  protected readonly role = computed(() => this.user.value()?.user_type);

  /** Those of which there is something to tell. */
  protected readonly optionalRows = computed(() => {
    const { submitted_date, submitted, ...assignment } = this.assignment();
    const isHandedIn = isThere(submitted_date);
    const rows = [
      ['assignment Details.elective_subject', assignment.elective_subject],
      ['assignment Details.marks', assignment.mark],
      ['assignment Details.submission Date', assignment.submission_date],
      ['assignment Details.submitted_date', this.role() === 'Student' ? submitted_date : null],
      ['assignment Details.submitted', this.role() === 'Parent' && isHandedIn ? submitted : null],
      ['assignment Details.description', assignment.description || null],
    ] as const;
    return rows
      .filter(([, value]) => isThere(value))
      .map(([label, value]) => [this.texts.get(label), value] as const);
  });
  protected readonly questions = computed(() => {
    const questions = entriesOf(this.assignment().question);
    return questions.join() ? questions : [];
  });
  protected readonly submissions = computed(() =>
    entriesOf(this.assignment().submitted_student_details),
  );

  private readonly isHandedIn = signal(false);
  /** Parents only where the institute lets them. */
  protected readonly maySubmit = computed(() => {
    if (this.isHandedIn() || isThere(this.assignment().submitted_date)) return false;
    if (this.role() !== 'Parent') return this.role() === 'Student';
    return this.user.value()?.dynamic_menu_details?.menus?.AssignmentUpload === 'enabled';
  });
  protected readonly files = signal<readonly File[]>([]);
  protected readonly comment = signal('');

  protected readonly OnSubmit = submission({
    required: () => [this.files()],
    missing: [
      this.texts.get('alerterror.alert'),
      this.texts.get('assignment Details.upload_first'),
    ],
    ask: async ({ user_type, uniqueid, active_studentuid, access_token }) => {
      const [stu_assignment_file] = await this.store.send(this.files(), 'stu_assignment_folder');
      const user_id = user_type === 'Parent' ? active_studentuid : uniqueid;
      const work = { user_id, stu_assignment_id: this.assignment().id };
      const recorded = await this.dassignment.assignmentFileUpload(
        { ...work, stu_assignment_file },
        access_token,
      );
      if (recorded.status !== '200') return recorded;
      return this.dassignment.assignmentSubmit(work, access_token);
    },
    title: this.texts.get('assignment Details.title'),
    accepted: () => {
      this.isHandedIn.set(true);
      this.files.set([]);
    },
    leadsTo: () => this.goOn(),
  });

  /** The list has the new state, so the screen ends; but not before all that was entered is sent. */
  protected async goOn() {
    if (!this.files().length && !this.comment()) await this.navigation.leave(this.screen);
  }

  protected stuDetail(val: AssignmentSubmission) {
    return this.navigation.push('EmpAssignmentDetailsPage', {
      val,
      assignment: this.assignment().name,
    });
  }
}

const isThere = (value: unknown) => value !== null && value !== undefined;
