import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { FileField } from '../../../components/file-field';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { today } from '../../../core/dates';
import { askBeforeLosing } from '../../../core/entered';
import { together } from '../../../core/entries';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { FileStore } from '../../../services/cloud/file-store';
import type { LessonPlanRow, SubjectAssignment } from '../../../services/planner/lesson-plan';
import { PlannerProvider } from '../../../services/planner-provider';

/** What is told of each period, and how the button asks for it. */
const kinds = [
  { key: 'plan', asked: 'newLessonPlan.plan', done: 'newLessonPlan.planned' },
  { key: 'actual', asked: 'newLessonPlan.note_taught', done: 'newLessonPlan.actual' },
] as const;

/** Where lesson videos lie in the cloud store. The file's name follows without a slash. */
const videoPlace = { start: 'uploadedfiles/livestream_docs' };

type Id = string | number;

/** The periods of a subject within some days: what is planned for each, and what was taught. */
@Component({
  selector: 'app-new-lesson-plan',
  imports: [
    DateField,
    EmptyNote,
    FileField,
    IonButton,
    IonContent,
    IonIcon,
    ListEnd,
    PageHeader,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './new-lesson-plan.html',
  styleUrl: './new-lesson-plan.css',
})
export class NewLessonPlanPage {
  private readonly dplanner = inject(PlannerProvider);
  private readonly navigation = inject(Navigation);
  private readonly store = inject(FileStore);

  readonly passData = input.required<SubjectAssignment>();

  protected readonly myDate = today();
  protected readonly start = signal(this.myDate);
  /** Goes along with a start after it. */
  protected readonly end = linkedSignal<string, string>({
    source: this.start,
    computation: (start, end) => (end && end.value >= start ? end.value : start),
  });
  protected readonly earliestEnd = computed(() =>
    this.start() > this.myDate ? this.start() : this.myDate,
  );

  protected readonly reply = loaded({
    params: () => {
      const [start, end] = [this.start(), this.end()];
      return start && end ? { start, end } : undefined;
    },
    ask: ({ uniqueid, access_token }, days) => {
      const { class_id, batch_id, subject_id } = this.passData();
      const query = { user_id: uniqueid, course_id: class_id, batch_id, subject_id, ...days };
      return this.dplanner.getLessonPlan(query, access_token);
    },
    refused: 'tell',
    // An entry may arrive after its popover was closed.
    onEnter: true,
    crash: ['error in newlessonplan', 'getLessonPlan'],
  });
  protected readonly rows = unroll(() => this.reply.value()?.data);
  protected readonly kinds = kinds;

  /** Those that are not published yet, by lesson. They outlive another choice of days. */
  protected readonly videos = signal<Partial<Record<Id, readonly File[]>>>({});

  constructor() {
    const unsent = () =>
      Object.keys(this.videos()).filter((lesson) => this.videos()[lesson]?.length);
    askBeforeLosing(
      () => unsent().length > 0,
      () => together(unsent().map((lesson) => this.upload.fateOf(lesson))),
    );
  }

  protected keep(lesson: Id, files: readonly File[]) {
    this.videos.update((videos) => ({ ...videos, [lesson]: files }));
  }

  /** Uploads the video of a lesson and publishes it to the class. */
  protected readonly upload = submission({
    about: (lesson_id: Id) => lesson_id,
    files: (lesson_id: Id) => this.store.sending(this.videos()[lesson_id] ?? [], videoPlace),
    ask: async ({ uniqueid, access_token, at, files: [filename] }, lesson_id: Id) => {
      const lesson = { user_id: uniqueid, lesson_id };
      const recorded = await this.dplanner.uploadVideo({ ...lesson, filename }, access_token);
      if (recorded.status !== '200') return recorded;
      const published = await at(() => this.dplanner.publishTime(lesson, access_token));
      // The server's word on the video itself is the one to read, unless nobody can see it yet.
      return published.status === '200' ? recorded : published;
    },
    accepted: (_, lesson) => this.keep(lesson, []),
  });

  protected readonly lessonCreate = once(async (row: LessonPlanRow, kind: 'plan' | 'actual') => {
    await this.navigation.openPopover(
      'CreateLessonPopoverPage',
      { details: row, key: kind },
      { cssClass: 'custom-popover' },
    );
    this.reply.reload();
  });
}
