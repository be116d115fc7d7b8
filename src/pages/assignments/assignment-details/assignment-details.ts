/*
 * Shows one assignment to whoever opened it and lets a student, or a permitted parent, hand in
 * work. The entry passed in by a list is only the start: the lists are asked for again, and the
 * entry with the same id replaces it. Rows, questions, submissions and the right to hand in all
 * derive from that entry, so a new answer changes them together. Handing in sends the files to the
 * store, records the first one with the server and then submits the assignment.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { CommentField } from '../../../components/comment-field';
import { Details } from '../../../components/details';
import { FileField } from '../../../components/file-field';
import { FileRow } from '../../../components/file-row';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Alerts } from '../../../core/alerts';
import { classWords } from '../../../core/class-words';
import { Entries } from '../../../core/entries';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Notes } from '../../../core/notes';
import { signedIn, studentOf } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  type Assignment,
  AssignmentProvider,
  type AssignmentSubmission,
} from '../../../services/assignment-provider';
import { FileStore } from '../../../services/cloud/file-store';
import { assignmentComment } from '../assignment-comment';
import { CommentList } from '../comment-list';

/** An assignment in full. Here it is handed in and talked about, and the teacher finds the work. */
@Component({
  selector: 'app-assignment-details',
  imports: [
    CommentField,
    CommentList,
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
  private readonly alerts = inject(Alerts);
  private readonly dassignment = inject(AssignmentProvider);
  private readonly entries = inject(Entries);
  private readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);
  /**
   * Taken once at construction, so that settling the entries and leaving still mean this screen
   * when an answer arrives after the user has moved on.
   */
  private readonly screen = this.navigation.here();

  /** As it was in the list. */
  readonly assignment = input.required<Assignment>();

  protected readonly words = classWords();
  private readonly user = signedIn();
  protected readonly role = computed(() => this.user()?.user_type);

  /** Only the lists tell how an assignment is now. The one that led here may have been old. */
  protected readonly current = loaded({
    ask: (user) => this.dassignment.getAssignments(user),
    offline: 'silent',
    waiting: false,
    failure: 'silent',
    // Runs on an answer from the lists and does nothing until the work counts as handed in. From
    // then on files still chosen here have no use, so they are dropped and the entries of the
    // screen are settled.
    answered: () => {
      if (!this.isHandedIn()) return;
      // After a lost answer it is the user's own work that shows.
      if (this.files().length && !this.OnSubmit.fateOf(this.assignment().id)) {
        this.notes.toast(this.texts.get('general.changed_meanwhile'));
      }
      // Must come after the check above, which needs to know whether files were still chosen.
      this.files.set([]);
      this.entries.settle(this.screen);
    },
  });
  /**
   * Looks in stu_assignments first and in assignment_details only if the former is null or
   * undefined. Ids are compared as text, so 12 matches "12". Before an answer, or when the entry
   * is no longer in the list, the assignment from the input stands in, so this is never undefined.
   */
  protected readonly latest = computed(() => {
    const assignment = this.assignment();
    const { stu_assignments, assignment_details } = this.current.value() ?? {};
    const list = entriesOf(stu_assignments ?? assignment_details);
    return list.find(({ id }) => String(id) === String(assignment.id)) ?? assignment;
  });

  /** Those of which there is something to tell. */
  protected readonly optionalRows = computed(() => {
    // The two submission fields are split off because their rows depend on the role: the date is
    // for students, and the other for parents once work is handed in. A null value marks a row to
    // be left out.
    const { submitted_date, submitted, ...assignment } = this.latest();
    const rows = [
      ['assignment Details.elective_subject', assignment.elective_subject],
      ['assignment Details.marks', assignment.mark],
      ['assignment Details.submission Date', assignment.submission_date],
      ['assignment Details.submitted_date', this.role() === 'Student' ? submitted_date : null],
      [
        'assignment Details.submitted',
        this.role() === 'Parent' && this.isHandedIn() ? submitted : null,
      ],
      ['assignment Details.description', assignment.description || null],
    ] as const;
    return rows
      .filter(([, value]) => isThere(value))
      .map(([label, value]) => [this.texts.get(label), value] as const);
  });
  /**
   * Joining gives an empty text both for no questions and for a single blank one, so [''] ends up
   * as an empty list, while ['Why?'] is kept.
   */
  protected readonly questions = computed(() => {
    const questions = entriesOf(this.latest().question);
    return questions.join() ? questions : [];
  });
  protected readonly submissions = computed(() =>
    entriesOf(this.latest().submitted_student_details),
  );

  protected readonly isHandedIn = computed(() => isThere(this.latest().submitted_date));
  /** Parents only where the institute lets them. */
  protected readonly maySubmit = computed(() => {
    // Either sign ends it: a date in the latest entry, or a submission already known as done under
    // this id.
    if (this.isHandedIn() || this.OnSubmit.isDone(this.assignment().id)) return false;
    // Students pass, and roles other than Parent are refused, as is a user not yet known. Parents
    // go on to the menu entry, where a missing menu counts as not enabled.
    if (this.role() !== 'Parent') return this.role() === 'Student';
    return this.user()?.dynamic_menu_details?.menus?.AssignmentUpload === 'enabled';
  });
  protected readonly files = signal<readonly File[]>([]);
  protected readonly comment = assignmentComment({
    about: () => this.latest().id,
    source: this.current,
  });

  protected readonly OnSubmit = submission({
    covers: true,
    // Whoever goes on, and opens it again, does not hand in twice.
    kind: 'work',
    // The same id is used for isDone and fateOf above, so all three speak of the same submission.
    about: () => this.assignment().id,
    source: this.current,
    required: () => [this.files()],
    missing: [
      this.texts.get('alerterror.alert'),
      this.texts.get('assignment Details.upload_first'),
    ],
    files: () => this.store.sending(this.files(), 'stu_assignment_folder'),
    // Only the first stored file is used. The upload has to be answered with '200' before the
    // assignment is submitted; any other reply is returned as the result, and the second call is
    // not made.
    ask: async (user) => {
      const {
        access_token,
        files: [stu_assignment_file],
      } = user;
      const work = { user_id: studentOf(user), stu_assignment_id: this.assignment().id };
      const recorded = await this.dassignment.assignmentFileUpload(
        { ...work, stu_assignment_file },
        access_token,
      );
      if (recorded.status !== '200') return recorded;
      return user.at(() => this.dassignment.assignmentSubmit(work, access_token));
    },
    title: this.texts.get('assignment Details.title'),
    // It may be handed in already, as when the answer was lost.
    refused: async ({ message }) => {
      // The lists are asked for before the alert opens, so they load while the user reads the
      // message. They are awaited afterwards, because isHandedIn has to judge by the new answer.
      // An unsent comment keeps the user on the screen.
      const known = this.current.fresh(true);
      await this.alerts.show(this.texts.get('assignment Details.title'), message);
      await known;
      if (this.isHandedIn() && !this.comment.text()) await this.navigation.leave(this.screen);
    },
    // With no files left, a later answer from the lists finds nothing to warn about and shows no
    // toast.
    accepted: () => this.files.set([]),
    leadsTo: 'back',
  });

  protected stuDetail(val: AssignmentSubmission) {
    return this.navigation.push('EmpAssignmentDetailsPage', {
      val,
      assignment: this.latest().name,
    });
  }
}

/**
 * Zero, false and an empty text count as there, so a mark of 0 still gets its row. This is why the
 * description is turned into null when empty.
 */
const isThere = (value: unknown) => value !== null && value !== undefined;
