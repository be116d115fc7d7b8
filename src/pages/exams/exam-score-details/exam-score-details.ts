/*
 * Loads the marks of one subject, shows them as rows and collects changes until they are saved.
 * Typed marks, list choices and popover choices meet in the same pending marks, which lie over the
 * rows that came from the server. Saving sends these pending marks, while clearing blanks the rows
 * and then forgets what was pending. Both work on the same loaded source, and clearing takes its
 * turn behind saving.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { LazyImage } from '../../../components/lazy-image';
import { PageHeader } from '../../../components/page-header';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  type EnteredScore,
  type EnteredScores,
  ExamProvider,
} from '../../../services/exam-provider';
import { PublishProvider } from '../../../services/publish-provider';
import type { ExamGroupCard } from '../exam-group-card';
import { ExamHeading } from '../exam-heading';
import { pendingMarks } from '../pending-marks';

/**
 * Only the exact 'Yes' counts, so a missing reply or missing permissions give false. It serves the
 * page's own signal and the check before clearing alike.
 */
const mayClear = (scores?: EnteredScores) => scores?.permissions?.exam_clear_score === 'Yes';

/** An employee enters the marks of a class in one subject: typed, from a list, or by picture. */
@Component({
  selector: 'app-exam-score-details',
  imports: [
    ExamHeading,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonInput,
    IonSelect,
    IonSelectOption,
    LazyImage,
    PageHeader,
    TextPipe,
  ],
  templateUrl: './exam-score-details.html',
  styleUrl: './exam-score-details.css',
})
export class ExamScoreDetailsPage {
  private readonly dexam = inject(ExamProvider);
  private readonly navigation = inject(Navigation);
  private readonly publishProvider = inject(PublishProvider);
  private readonly texts = inject(Texts);

  /** Id of the subject, or of the group whose parts share a mark. */
  readonly exam = input.required<string | number>();
  readonly accessId = input.required<string | number>();
  /** 0 for a subject without parts. */
  readonly groupId = input.required<string | number>();
  readonly examDetail = input.required<ExamGroupCard>();
  readonly subject = input<string>();

  protected readonly options = computed(() => entriesOf(this.examDetail().mark_entry_options));
  protected readonly hasList = computed(() => this.examDetail().mark_entry_type === 'Dropdown');

  private readonly enteredScores = loaded({
    params: () => this.exam(),
    ask: ({ uniqueid, access_token }, subjectId) => {
      const { batch_Id, examgroup_Id } = this.examDetail();
      // The order must match the parameters of getEmpExamEnteredScore. As a const tuple the ids
      // have a fixed length, which TypeScript needs to spread them into single parameters.
      const ids = [uniqueid, subjectId, batch_Id, examgroup_Id, this.groupId()] as const;
      return this.dexam.getEmpExamEnteredScore(...ids, access_token);
    },
    onEnter: true,
    refused: 'back',
    title: this.texts.get('message_create.aler'),
  });
  /**
   * A reply with another status counts as no scores at all, so neither its rows nor its permission
   * to clear reach the page.
   */
  protected readonly scores = computed(() => {
    const reply = this.enteredScores.value();
    return reply?.status === '200' ? reply : undefined;
  });
  protected readonly mayClear = computed(() => mayClear(this.scores()));
  /** With the marks that the server has, those saved here included. */
  protected readonly rows = linkedSignal(() => entriesOf(this.scores()?.entered_scores));
  /**
   * One open row is enough; a class without rows, or with closed ones only, gives false.
   */
  protected readonly takesMarks = computed(() => this.rows().some((row) => !this.isClosed(row)));

  protected readonly marks = pendingMarks({
    // The space keeps pairs of ids apart: 12 with 7 gives "12 7" and 1 with 27 gives "1 27", while
    // both would be "127" without it.
    subject: () => `${this.accessId()} ${this.exam()}`,
    source: this.enteredScores,
    rows: this.rows,
    isClosed: (row) => this.isClosed(row),
    post: ({ uniqueid: user_id, access_token }, result) => {
      const { batch_Id, subject_type_id, exam_type_id } = this.examDetail();
      const scores = {
        user_id,
        type: subject_type_id,
        exam_group_access_id: this.accessId(),
        batch_id: batch_Id,
        exam_type: exam_type_id,
        subject_id: this.exam(),
        result,
      };
      return this.dexam.getEmpExamEnterScores(scores, access_token);
    },
  });

  /** Takes no mark, as once the results are published. */
  private isClosed({ locked, is_locked }: EnteredScore) {
    // Anything but 'No' in locked closes the row, a missing value included. The second flag counts
    // for typed marks only: with locked 'No' and is_locked 'Yes' a row is closed under 'Text' but
    // open under 'Dropdown'.
    return locked !== 'No' || (this.examDetail().mark_entry_type === 'Text' && is_locked === 'Yes');
  }

  protected markOf(row: EnteredScore) {
    // A pending mark wins over the one from the server. Because ?? passes over null and undefined
    // only, a mark of 0 stays, and a pending '' hides a stored 35.
    return this.marks.markOf(row) ?? row.marks ?? '';
  }

  protected optionOf(row: EnteredScore) {
    // Ids may be numbers on one side and strings on the other, so both are compared as strings: 3
    // finds '3'. Without a match there is no option.
    return this.options().find(({ id }) => String(id) === String(this.markOf(row)));
  }

  protected updateDropDownMark(row: EnteredScore, value: string) {
    // The string from the field is traced back to its option, so that the mark entered is the
    // option's own id in its own type. A value that belongs to no option changes nothing.
    const option = this.options().find(({ id }) => String(id) === value);
    if (option) this.marks.enter(row, option.id);
  }

  protected readonly openPopover = once(async (row: EnteredScore) => {
    const mark = await this.navigation.openPopover('MarkOptionPopoverPage', {
      detail: this.options(),
    });
    // An undefined result means that no mark was chosen, and the row keeps what it had.
    if (mark !== undefined) this.marks.enter(row, mark);
  });

  /** Down the class, without a tap for each student. */
  protected goToNext({ currentTarget, target }: Event) {
    // The listener's element holds the fields in the order of the page. Disabled ones can't take
    // the focus and are left out, so with the second of three disabled the first leads to the
    // third.
    const fields = [...(currentTarget as Element).querySelectorAll('input')].filter(
      ({ disabled }) => !disabled,
    );
    const place = fields.indexOf(target as HTMLInputElement);
    // An event from outside these fields has place -1, which would otherwise send the focus to the
    // first one. After the last field there is no next, and nothing happens.
    if (place >= 0) fields[place + 1]?.focus();
  }

  protected onSubmit() {
    return this.marks.save();
  }

  protected readonly deleteScores = submission({
    question: [
      this.texts.get('Exam_Score_details.clear_all'),
      this.texts.get('Exam_Score_details.clear_note'),
      this.texts.get('Exam_Score_details.clear'),
    ],
    // What is being saved comes first, and what is saved next stays.
    inTurn: this.marks.inTurn,
    source: this.enteredScores,
    ask: ({ uniqueid: user_id, access_token }) => {
      const request = {
        user_id,
        exam_group_access_id: this.accessId(),
        subject_id: this.exam(),
        group_id: this.groupId(),
      };
      return this.publishProvider.callClearScoreAPI(request, access_token);
    },
    // A colleague may have published them meanwhile.
    isStill: (scores) => mayClear(scores),
    told: 'toast',
    accepted: () => {
      // Rows are replaced by blank copies, which hold until new scores derive them afresh. Pending
      // marks must go as well, since markOf looks at them first and would still show them over the
      // blanks.
      this.rows.update((rows) => rows.map((row) => ({ ...row, marks: '' })));
      this.marks.forgetAll();
    },
  });
}
