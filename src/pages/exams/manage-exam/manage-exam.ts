/*
 * Shows the subjects of an exam by type and offers the next steps that its state and the
 * employee's permissions allow. The loaded details feed both the tabs and the buttons. A button
 * asks for confirmation and then either changes the whole section at once or, if students may be
 * chosen singly, leads to a page for that. Marks and schedule of a subject open with a shared set
 * of inputs, built in one place.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { Tabs } from '../../../components/tabs/tabs';
import { Alerts } from '../../../core/alerts';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { type TextKey, TextPipe, Texts } from '../../../core/texts';
import { ExamProvider, type ManagedExam, type Publication } from '../../../services/exam-provider';
import { PublishProvider } from '../../../services/publish-provider';
import type { ExamGroupCard } from '../exam-group-card';
import { ExamHeading } from '../exam-heading';
import { type MarkEntry, groupsOf } from './mark-entries';

/** What each is called, and what is asked before it. */
const words: Record<Publication, { label: TextKey; question: TextKey }> = {
  publishDate: { label: 'manage_exam.publish', question: 'manage_exam.ask_publish_date' },
  unpublishDate: { label: 'manage_exam.unpublish', question: 'manage_exam.ask_unpublish_date' },
  publishResult: { label: 'manage_exam.publishre', question: 'manage_exam.ask_publish_result' },
  unpublishResult: {
    label: 'manage_exam.unpublishre',
    question: 'manage_exam.ask_unpublish_result',
  },
};

/** An employee sets an exam's dates, opens its marks, and publishes both. */
@Component({
  selector: 'app-manage-exam',
  imports: [EmptyNote, ExamHeading, IonButton, IonContent, IonIcon, PageHeader, Tabs, TextPipe],
  templateUrl: './manage-exam.html',
  styleUrl: './manage-exam.css',
})
export class ManageExamPage {
  private readonly alerts = inject(Alerts);
  private readonly dexam = inject(ExamProvider);
  private readonly navigation = inject(Navigation);
  private readonly publishProvider = inject(PublishProvider);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  readonly exam = input.required<ExamGroupCard>();

  protected readonly examDetails = loaded({
    params: () => this.exam(),
    // The ids go by position, and a card without a subject or exam type sends 0 in its place.
    ask: ({ uniqueid, access_token }, exam) =>
      this.dexam.getEmpManageExam(
        uniqueid,
        exam.batch_Id,
        exam.examgroup_Id,
        exam.subject_type_id ?? 0,
        exam.exam_type_id ?? 0,
        access_token,
      ),
    onEnter: true,
    crash: ['error in mangeexam', 'manageexam'],
  });
  protected readonly types = computed(() =>
    entriesOf(this.examDetails.value()?.Exam).map((type) => {
      const groups = groupsOf(type);
      // The first group alone decides mayPublish: entries in later groups don't count, and a type
      // without groups gives false.
      return {
        name: type.type_name,
        accessId: type.exam_group_access_id,
        groups,
        mayPublish: !!groups[0]?.entries.length,
      };
    }),
  );
  protected readonly labels = computed(() => this.types().map(({ name }) => name));

  /** What could be done next: with the dates, and with the results. */
  private readonly publications = computed(() => publicationsOf(this.examDetails.value()));

  /** What the server lets the employee publish, or take back. */
  protected readonly buttons = computed(() => {
    // Needs a reply to be there: read before the details have loaded, this would throw. The
    // template must therefore ask for the buttons only once there is a value.
    const { permissions } = this.examDetails.value()!;
    const [ofDate, ofResult] = this.publications();
    // Decides two things: whether the button for enabling students can appear, and whether
    // publishing goes student by student.
    const mayChoose = permissions?.publish_date_and_result_studentwise === 'Yes';
    // Their order here is the order on the page. With an exam not yet scheduled, the studentwise
    // permission and publish_date 'Yes' but no publish_result, the first two remain.
    return [
      {
        isShown: mayChoose && ofDate === 'publishDate',
        label: 'manage_exam.managema' as const,
        run: () => this.enableOrDisableMarks(),
      },
      {
        isShown: permissions?.publish_date === 'Yes',
        label: words[ofDate].label,
        run: () => this.publish(ofDate, mayChoose),
      },
      {
        isShown: permissions?.publish_result === 'Yes',
        label: words[ofResult].label,
        run: () => this.publish(ofResult, mayChoose),
      },
    ].filter(({ isShown }) => isShown);
  });

  /** For the whole section. */
  protected readonly turnOver = submission({
    covers: false,
    kind: 'publication',
    about: () => this.exam().examgroup_Id,
    source: this.examDetails,
    ask: ({ uniqueid: user_id, access_token }, type: Publication) => {
      const { examgroup_Id: exam_group_id, batch_Id: batch_id } = this.exam();
      const request = { user_id, exam_group_id, batch_id };
      // The type picks only the endpoint, dates or results. Whether something is published or
      // taken back isn't in the request, which is why isStill has to compare the type with the
      // current state.
      return type.endsWith('Date')
        ? this.publishProvider.callExamPublishAPI(request, access_token)
        : this.publishProvider.callResultPublishAPI(request, access_token);
    },
    // The same request publishes and takes back.
    isStill: (exam, type) => publicationsOf(exam).includes(type),
    told: 'toast',
  });

  /**
   * Asks first, and a refusal ends it before anything is sent or opened. Without the studentwise
   * permission the whole section is changed; otherwise the choice of students follows on the next
   * page, which receives the same type.
   */
  private readonly publish = once(async (type: Publication, mayChoose: boolean) => {
    if (!(await this.alerts.confirm(this.texts.get(words[type].question)))) return;
    if (!mayChoose) return this.turnOver(type);
    const exam = this.exam();
    await this.server.whenOnline(() =>
      this.navigation.push('IndividualPublishPage', { type, groupId: exam.examgroup_Id, exam }),
    );
  });

  private enableOrDisableMarks() {
    const exam = this.exam();
    return this.server.whenOnline(() =>
      this.navigation.push('EnableOrDisbleStudentsPage', { groupId: exam.examgroup_Id, exam }),
    );
  }

  protected marks(accessId: string | number, entry: MarkEntry) {
    return this.server.whenOnline(() =>
      this.navigation.push('ExamScoreDetailsPage', this.inputsFor(accessId, entry)),
    );
  }

  protected schedule(accessId: string | number, entry: MarkEntry) {
    // One that is not scheduled may have a namesake that is.
    const scheduledAs = entry.isScheduled ? entry.scheduledAs : undefined;
    // The key is set even if undefined, so the popover gets no name for an entry that isn't
    // scheduled.
    const inputs = { ...this.inputsFor(accessId, entry), scheduledAs };
    return this.navigation.push('ExamPopoverPage', inputs);
  }

  /**
   * The names of the keys must match the inputs of the page that is opened. There, exam is the id
   * of the entry, while the card travels as examDetail. A group of parts gets one title: 'Physics'
   * and 'Chemistry' become "Physics, Chemistry".
   */
  private inputsFor(accessId: string | number, { names, examId, groupId }: MarkEntry) {
    const subject = names.join(', ');
    return { groupId, exam: examId, accessId, examDetail: this.exam(), subject };
  }
}

/**
 * Gives the opposite of the current state, dates first and results second; buttons takes them
 * apart by that position. Without an exam, or with any value but 'Yes', the step offered is to
 * publish.
 */
function publicationsOf(exam: ManagedExam | undefined): [Publication, Publication] {
  const { exam_scheduled, result_published } = exam ?? {};
  return [
    exam_scheduled === 'Yes' ? 'unpublishDate' : 'publishDate',
    result_published === 'Yes' ? 'unpublishResult' : 'publishResult',
  ];
}
