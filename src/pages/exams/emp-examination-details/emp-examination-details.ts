import { Component, computed, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { Tabs } from '../../../components/tabs/tabs';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { ExamProvider } from '../../../services/exam-provider';
import { ExamCard } from '../exam-card';
import { type ExamGroupCard, cardsOf } from '../exam-group-card';
import { ExamHeading } from '../exam-heading';

/** The exams of a section, by term, for the employees who mark them. */
@Component({
  selector: 'app-emp-examination-details',
  imports: [EmptyNote, ExamCard, ExamHeading, IonContent, PageHeader, Tabs, TextPipe],
  templateUrl: './emp-examination-details.html',
})
export class EmpExaminationDetailsPage {
  private readonly dexam = inject(ExamProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  readonly batch_id = input.required<string | number>();
  /** Its name, for people to read. */
  readonly section = input<string>();

  /** Place of the term that is shown. */
  protected readonly tab = signal(0);
  protected readonly examList = loaded({
    params: () => this.batch_id(),
    ask: ({ uniqueid, access_token }, batchId) =>
      this.dexam.getEmpExamDetails(uniqueid, batchId, access_token),
    onEnter: true,
  });
  private readonly terms = computed(() => entriesOf(this.examList.value()?.exam_groups));
  protected readonly labels = computed(() => this.terms().map(({ term_name }) => term_name));
  protected readonly cards = computed(() =>
    this.terms().map((term) => cardsOf(term, this.section())),
  );

  constructor() {
    // Each time it begins with the first term. A late answer must not turn away from another one.
    this.navigation.onEnter(() => this.tab.set(0));
  }

  protected schedule(exam: ExamGroupCard) {
    return this.server.whenOnline(() => this.navigation.push('ExamSchedulePage', { exam }));
  }

  protected marks(exam: ExamGroupCard) {
    return this.server.whenOnline(() => this.navigation.push('ManageExamPage', { exam }));
  }
}
