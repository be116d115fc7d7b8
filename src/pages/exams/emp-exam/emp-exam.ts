/*
 * Lists the sections of an employee in two groups, both drawn from one reply: class_teacher and
 * course. From a section the way leads on to its exams or to the making of report cards, each time
 * through whenOnline and with the section's id and readable name.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { classWords } from '../../../core/class-words';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe, Texts } from '../../../core/texts';
import { ExamProvider, type ExamSection } from '../../../services/exam-provider';

/** The classes whose exams an employee has to do with: the own one, and those taught. */
@Component({
  selector: 'app-emp-exam',
  imports: [
    EmptyNote,
    IonButton,
    IonContent,
    PageHeader,
    RecordCard,
    SwitchInstituteComponent,
    TextPipe,
  ],
  templateUrl: './emp-exam.html',
  styles: `
    h2 {
      margin: 20px var(--velo-space) 0;
      font-size: var(--velo-text-heading);
      font-weight: 650;
    }
  `,
})
export class EmpExamPage {
  private readonly dexam = inject(ExamProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  protected readonly words = classWords();
  protected readonly EmpexamList = loaded({
    ask: ({ uniqueid, access_token }) => this.dexam.getEmpExam(uniqueid, access_token),
    refused: 'back',
    title: this.texts.get('exam.error'),
    crash: ['error in emp exam ', 'getEmpExam'],
  });

  /**
   * For the template, which reaches only members of the class. The constant stands below the
   * class, yet is set by the time an instance is made.
   */
  protected readonly nameOf = nameOf;
  /** Of whom the employee is the class teacher. */
  protected readonly own = computed(() => entriesOf(this.EmpexamList.value()?.class_teacher));
  protected readonly taught = computed(() => entriesOf(this.EmpexamList.value()?.course));

  protected batchWiseExam(section: ExamSection) {
    // The push stands inside the callback, so that whenOnline decides whether it happens.
    return this.server.whenOnline(() =>
      this.navigation.push('EmpExaminationDetailsPage', {
        batch_id: section.batch_id,
        section: nameOf(section),
      }),
    );
  }

  /**
   * The next page takes the section's id as firstPassed, unlike the batch_id of batchWiseExam().
   */
  protected generateReport(section: ExamSection) {
    return this.server.whenOnline(() =>
      this.navigation.push('ReportCardGenerationPage', {
        firstPassed: section.batch_id,
        section: nameOf(section),
      }),
    );
  }
}

/**
 * A class "8" with batch "A" gives "8 - A". Both pages opened from here get this text as section.
 */
const nameOf = (section: ExamSection) => `${section.class} - ${section.batch}`;
