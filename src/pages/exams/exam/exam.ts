/*
 * Leads from the signed-in user to the exams of one school year through a chain of signals. The
 * user gives the student, the student the years, the chosen year the exam list, and the list its
 * terms, tab labels and newest term. A change at one link renews those after it, and an empty id
 * becomes undefined params for the next request. The page also opens a term's report by its
 * address.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { Links } from '../../../core/links';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { signedIn, studentOf } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { UrlProvider } from '../../../core/url-provider';
import { type ExamGroup, ExamProvider, type ExamTerm } from '../../../services/exam-provider';
import { ProfileProvider } from '../../../services/profile-provider';
import { StudentExam } from './student-exam';

/** A student's exams of a year, or those of a parent's child. Others have none. */
@Component({
  selector: 'app-exam',
  imports: [
    EmptyNote,
    IonButton,
    IonContent,
    IonIcon,
    PageHeader,
    SelectField,
    StudentExam,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './exam.html',
  styleUrl: './exam.css',
})
export class ExamPage {
  private readonly dexam = inject(ExamProvider);
  private readonly links = inject(Links);
  private readonly profile = inject(ProfileProvider);
  private readonly url = inject(UrlProvider);

  private readonly user = signedIn();
  /** Whose exams these are; "" for whoever takes none. */
  protected readonly studentId = computed(() => {
    const user = this.user();
    // An employee, or nobody signed in, gives '', which the requests below turn into undefined
    // params.
    return user && ['Student', 'Parent'].includes(user.user_type) ? studentOf(user) : '';
  });

  protected readonly personals = loaded({
    params: () => this.studentId() || undefined,
    ask: ({ uniqueid, user_type, access_token }, studentId) =>
      this.profile.getClassData(uniqueid, user_type, access_token, studentId),
    crash: ['error in exam ', 'getclassdata'],
  });
  protected readonly years = computed(() =>
    entriesOf(this.personals.value()?.data).map(({ academic_yr_id, academic_yr }) => ({
      value: academic_yr_id,
      label: academic_yr,
    })),
  );
  /**
   * Starts with the first year listed and can be set to another; a new list of years brings it
   * back to the first. It is kept as a string, '' when there is no year.
   */
  protected readonly academic_year_id = linkedSignal(() => String(this.years()[0]?.value ?? ''));

  protected readonly examList = loaded({
    params: () => this.academic_year_id() || undefined,
    ask: ({ uniqueid, user_type, access_token }, academic_year_id) => {
      const year = { academic_year_id };
      // A parent's own id doesn't tell which child is meant, so that request carries the student's
      // id too.
      return user_type === 'Parent'
        ? this.dexam.getParentExamData(year, uniqueid, this.studentId(), access_token)
        : this.dexam.getExamData(year, uniqueid, access_token);
    },
    offline: 'ask',
    waiting: false,
    failure: 'stay',
  });
  /**
   * Each term's list goes through entriesOf here, so that newest can search it directly.
   */
  protected readonly terms = computed(() =>
    entriesOf(this.examList.value()?.exam_groups).map((term) => ({
      ...term,
      list: entriesOf(term.list),
    })),
  );
  protected readonly labels = computed(() => this.terms().map(({ term_name }) => term_name));
  /** The last term of which something is published. */
  protected readonly newest = computed(() => {
    const isNews = ({ scheduled, result_published }: ExamGroup) =>
      scheduled === 'Yes' || result_published === 'Yes';
    // Without any news findLastIndex gives -1, and the first tab is taken instead. With three
    // terms and news in the first two, the result is 1.
    return Math.max(
      0,
      this.terms().findLastIndex(({ list }) => list.some(isNews)),
    );
  });
  /**
   * Tells a known lack of exams from a reply still to come: while the user, the years or the exams
   * are unknown, it stays false. It turns true for a user without a student, for a student without
   * years, and for a reply with status '400' or without terms.
   */
  protected readonly isEmpty = computed(() => {
    if (this.user() && !this.studentId()) return true;
    if (this.personals.value() && !this.years().length) return true;
    const exams = this.examList.value();
    return !!exams && (exams.status === '400' || !this.terms().length);
  });

  /** The report of a whole term. */
  protected openWithSystemBrowser({ batch_id, board_id }: ExamGroup, termId: ExamTerm['term_id']) {
    // The batch and board come from an exam within the term, as the term itself is passed by its
    // id only.
    const address = this.url.termWiseReportUrl(this.studentId(), batch_id, board_id, termId);
    return this.links.openPage(address);
  }
}
