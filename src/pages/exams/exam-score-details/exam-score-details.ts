import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { LazyImage } from '../../../components/lazy-image';
import { PageHeader } from '../../../components/page-header';
import type { Asker } from '../../../core/asker';
import { askBeforeLosing } from '../../../core/entered';
import { together } from '../../../core/entries';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { turns } from '../../../core/turns';
import {
  type EnteredScore,
  type EnteredScores,
  ExamProvider,
  type ScoreEntry,
} from '../../../services/exam-provider';
import { PublishProvider } from '../../../services/publish-provider';
import type { ExamGroupCard } from '../exam-group-card';
import { ExamHeading } from '../exam-heading';

/** What was entered and not saved yet, by student. */
type Pending = Readonly<Record<string, ScoreEntry>>;

/** One for each subject of an exam. They outlast their screens. */
const queues = new Map<string, ReturnType<typeof turns>>();

const mayClear = (scores?: EnteredScores) => scores?.permissions?.exam_clear_score === 'Yes';

const isEmpty = ({ mark }: ScoreEntry) => mark === '' || mark === 0;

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
      const ids = [uniqueid, subjectId, batch_Id, examgroup_Id, this.groupId()] as const;
      return this.dexam.getEmpExamEnteredScore(...ids, access_token);
    },
    onEnter: true,
    refused: 'back',
    title: this.texts.get('message_create.aler'),
  });
  protected readonly scores = computed(() => {
    const reply = this.enteredScores.value();
    return reply?.status === '200' ? reply : undefined;
  });
  protected readonly mayClear = computed(() => mayClear(this.scores()));
  /** With the marks that the server has, those saved here included. */
  protected readonly rows = linkedSignal(() => entriesOf(this.scores()?.entered_scores));
  protected readonly takesMarks = computed(() => this.rows().some((row) => !this.isClosed(row)));
  /** Numbers, unless the class has a mark with letters. */
  protected readonly keyboard = computed(() =>
    this.rows().some(({ marks }) => /[^\d.,]/.test(String(marks ?? ''))) ? 'text' : 'decimal',
  );

  protected readonly pending = signal<Pending>({});
  private readonly result = computed(() =>
    Object.values(this.pending()).filter((entry) => !isEmpty(entry) && !this.isSettled(entry)),
  );

  /** What is on its way to the server. */
  private readonly sent = new Set<ScoreEntry>();
  /** What was sent at all, whatever came of it. */
  private readonly tried = new WeakSet<ScoreEntry>();

  /** What is saved first must be first for the server, too. */
  private inTurn<Result>(work: () => Promise<Result>) {
    const subject = `${this.accessId()} ${this.exam()}`;
    const queue = queues.get(subject) ?? turns();
    queues.set(subject, queue);
    return queue(work);
  }

  constructor() {
    askBeforeLosing(() => this.result().length > 0, {
      fate: () =>
        together(this.result().map((entry) => (this.sent.has(entry) ? 'out' : undefined))),
    });
  }

  /** Its answer was lost, but the list has it; or somebody has closed the mark meanwhile. */
  private isSettled(entry: ScoreEntry) {
    const row = this.rows().find((row) => row.student_master_id === entry.student_id);
    if (!row) return false;
    return (
      this.isClosed(row) || (this.tried.has(entry) && String(row.marks) === String(entry.mark))
    );
  }

  /** Takes no mark, as once the results are published. */
  private isClosed({ locked, is_locked }: EnteredScore) {
    return locked !== 'No' || (this.examDetail().mark_entry_type === 'Text' && is_locked === 'Yes');
  }

  protected isUnsaved({ student_master_id }: EnteredScore) {
    return this.result().includes(this.pending()[student_master_id]);
  }

  protected markOf(row: EnteredScore) {
    const entry = this.isClosed(row) ? undefined : this.pending()[row.student_master_id];
    return entry?.mark ?? row.marks ?? '';
  }

  protected optionOf(row: EnteredScore) {
    return this.options().find(({ id }) => String(id) === String(this.markOf(row)));
  }

  protected enter({ student_master_id: student_id }: EnteredScore, mark: string | number) {
    const entry: ScoreEntry = { student_id, mark, absent: 0 };
    this.pending.update((pending) => ({ ...pending, [student_id]: entry }));
  }

  protected updateDropDownMark(row: EnteredScore, value: string) {
    const option = this.options().find(({ id }) => String(id) === value);
    if (option) this.enter(row, option.id);
  }

  protected readonly openPopover = once(async (row: EnteredScore) => {
    const mark = await this.navigation.openPopover('MarkOptionPopoverPage', {
      detail: this.options(),
    });
    if (mark !== undefined) this.enter(row, mark);
  });

  /** Down the class, without a tap for each student. */
  protected goToNext({ currentTarget, target }: Event) {
    const fields = [...(currentTarget as Element).querySelectorAll('input')].filter(
      ({ disabled }) => !disabled,
    );
    const place = fields.indexOf(target as HTMLInputElement);
    if (place >= 0) fields[place + 1]?.focus();
  }

  /** An emptied field can't erase what the server has: that shows again. */
  protected forgetEmpty() {
    this.takeOff(Object.values(this.pending()).filter(isEmpty));
  }

  protected async onSubmit() {
    const entries = this.result().filter((entry) => !this.sent.has(entry));
    if (!entries.length) return;
    for (const entry of entries) {
      this.sent.add(entry);
      this.tried.add(entry);
    }
    await this.save(entries);
    for (const entry of entries) this.sent.delete(entry);
  }

  /** The teacher enters the next marks meanwhile. */
  private readonly save = submission({
    about: () => [],
    source: this.enteredScores,
    ask: ({ uniqueid: user_id, access_token, at }, result: readonly ScoreEntry[]) => {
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
      return this.inTurn(() => at(() => this.dexam.getEmpExamEnterScores(scores, access_token)));
    },
    told: 'toast',
    accepted: (_, result) => {
      const saved = new Map(result.map(({ student_id, mark }) => [student_id, mark]));
      this.rows.update((rows) =>
        rows.map((row) => ({ ...row, marks: saved.get(row.student_master_id) ?? row.marks })),
      );
      this.takeOff(result);
    },
  });

  protected readonly deleteScores = submission({
    question: [
      this.texts.get('Exam_Score_details.clear_all'),
      this.texts.get('Exam_Score_details.clear_note'),
      this.texts.get('Exam_Score_details.clear'),
    ],
    source: {
      ...this.enteredScores,
      // What is being saved comes first.
      look: (asker: Asker) => this.inTurn(() => this.enteredScores.look(asker)),
    },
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
      this.rows.update((rows) => rows.map((row) => ({ ...row, marks: '' })));
      this.pending.set({});
    },
  });

  /** What was entered meanwhile stays. */
  private takeOff(done: readonly ScoreEntry[]) {
    this.pending.update((pending) =>
      Object.fromEntries(Object.entries(pending).filter(([, entry]) => !done.includes(entry))),
    );
  }
}
