/*
 * Lists the students of an exam, lets some be ticked, and sends one publication for them. The type
 * input sets the wording of title and button as well as the fields that are filled in the request.
 * The ticks write into the selection signal, which is read only when the request is built. List
 * and button appear only for a reply with status '200'; another reply shows its message instead.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { type TextKey, TextPipe } from '../../../core/texts';
import {
  ExamProvider,
  type Publication,
  type StudentwisePublication,
} from '../../../services/exam-provider';
import type { ExamGroupCard } from '../exam-group-card';
import { ExamHeading } from '../exam-heading';
import { StudentTicks } from '../student-ticks';

/**
 * The Record type demands an entry for each Publication, so a new kind without a name here doesn't
 * compile.
 */
const buttonNames: Record<Publication, TextKey> = {
  publishDate: 'manage_exam.publish_date',
  unpublishDate: 'manage_exam.unpublish_date',
  publishResult: 'manage_exam.publish_result',
  unpublishResult: 'manage_exam.unpublish_result',
};

/** An employee publishes an exam's dates or results for some students, or takes them back. */
@Component({
  selector: 'app-individual-publish',
  imports: [
    EmptyNote,
    ExamHeading,
    IonButton,
    IonContent,
    IonFooter,
    PageHeader,
    StudentTicks,
    TextPipe,
  ],
  template: `
    <app-page-header [title]="buttonName() | text">
      <app-exam-heading below [about]="[exam()?.cardHeaderName, exam()?.section]" />
    </app-page-header>

    <ion-content>
      @if (studentList.value(); as reply) {
        @if (reply.status === '200') {
          <app-student-ticks class="app-card" [students]="students()" [(value)]="selection" />
        } @else {
          <app-empty-note [text]="reply.message" icon="people" />
        }
      }
    </ion-content>

    @if (studentList.value()?.status === '200') {
      <ion-footer>
        <ion-button expand="block" (click)="onSubmit()">{{ buttonName() | text }}</ion-button>
      </ion-footer>
    }
  `,
})
export class IndividualPublishPage {
  private readonly dexam = inject(ExamProvider);

  readonly type = input.required<Publication>();
  /** Id of the exam. */
  readonly groupId = input.required<string | number>();
  /** Its card, for people to read. */
  readonly exam = input<ExamGroupCard>();

  protected readonly buttonName = computed(() => buttonNames[this.type()]);
  protected readonly studentList = loaded({
    params: () => this.groupId(),
    ask: ({ uniqueid, access_token }, examId) =>
      this.dexam.getStudentList(uniqueid, examId, access_token),
    crash: ['error in individual publish ', 'getStudentListData'],
  });
  /**
   * Reduces the reply to what the ticks need. The id given here is what comes back in the
   * selection and is sent to the server.
   */
  protected readonly students = computed(() =>
    entriesOf(this.studentList.value()?.date_published_student_ids).map((student) => ({
      id: student.student_id,
      student_name: student.student_name,
    })),
  );
  /**
   * Holds the ids of the ticked students, bound both ways to the tick list.
   */
  protected readonly selection = signal<readonly (string | number)[]>([]);

  protected readonly onSubmit = submission({
    // The request is built at this point and not before, so it holds the ticks as they are when it
    // is sent.
    ask: ({ uniqueid, access_token }) =>
      this.dexam.publishStudentwise(this.publication(uniqueid), access_token),
    told: 'toast',
  });

  /**
   * Derives the request from the name of the type: the beginning gives the state, the ending tells
   * dates from results. For 'unpublishResult' with students 4 and 9 ticked,
   * student_id_result_publish is "4,9" and result_published is '0', while both date fields stay
   * ''.
   */
  private publication(user_id: string): StudentwisePublication {
    const students = this.selection().join(',');
    // Relies on the spelling of the Publication values: those that take back begin with 'un', and
    // no other does.
    const state = this.type().startsWith('un') ? '0' : '1';
    const isDate = this.type().endsWith('Date');
    return {
      user_id,
      exam_group_id: this.groupId(),
      student_id_date_publish: isDate ? students : '',
      student_id_result_publish: isDate ? '' : students,
      date_published: isDate ? state : '',
      result_published: isDate ? '' : state,
    };
  }
}
