/*
 * Creates a planner entry or changes the one passed in, and the presence of that entry switches
 * nearly everything else. For a new entry the choices form a chain: course, section and subject
 * lead to electives and lessons, a lesson leads to its topics, and subject plus date lead to the
 * class timings. For a stored entry the ids come from the entry, and just date, timing, status,
 * topics and the institute's own fields are sent. Those fields are loaded in both cases and have
 * to be there before saving is possible.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, choices, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { taughtSubject } from '../../../components/choice/taught-subject';
import { DateField } from '../../../components/date-field';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { SeveralField } from '../../../components/several-field/several-field';
import { classWords } from '../../../core/class-words';
import { entriesOf } from '../../../core/lists';
import { Navigation } from '../../../core/navigation';
import { StatePipe } from '../../../core/states';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { ComplaintProvider } from '../../../services/complaint-provider';
import {
  type FieldValue,
  type LessonPlannerEntry,
  PlannerProvider,
} from '../../../services/planner-provider';
import { EmptiedNote } from '../emptied-note';
import { ExtraField } from '../extra-field';
import { startOf } from '../extra-values';

/** What a class was taught in a period, or is to be taught. Of a stored entry the lesson stays. */
@Component({
  selector: 'app-emp-lessonplanner-form',
  imports: [
    ChoiceField,
    DateField,
    Details,
    EmptiedNote,
    ExtraField,
    IonButton,
    IonContent,
    PageHeader,
    SelectField,
    SeveralField,
    StatePipe,
    TextPipe,
  ],
  templateUrl: './emp-lessonplanner-form.html',
  styleUrl: './emp-lessonplanner-form.css',
})
export class EmpLessonplannerFormPage {
  private readonly dcomplaint = inject(ComplaintProvider);
  private readonly dplanner = inject(PlannerProvider);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);

  /** The entry to change; without one a new entry is made. */
  readonly firstPassed = input<LessonPlannerEntry>();

  protected readonly words = classWords();

  private readonly taught = taughtSubject(
    offered({
      // True for a new entry alone. A stored entry needs no list of classes, because its update
      // sends neither course, section nor subject.
      params: () => !this.firstPassed(),
      ask: ({ uniqueid, access_token }) =>
        this.dcomplaint.getAssignmentBatchList(uniqueid, access_token),
      offline: 'short alert',
      refused: 'back',
    }),
  );
  protected readonly course = this.taught.course;
  protected readonly section = this.taught.section;
  protected readonly subject = this.taught.subject;

  /**
   * Shared parameters for the electives and the lessons. Testing the subject is enough to hold
   * both back, and a change of course, section or subject produces a new object, so both are
   * requested again.
   */
  private readonly chosen = computed(() => {
    const [course, section, subject] = [this.course.id(), this.section.id(), this.subject.id()];
    return subject ? { course, section, subject } : undefined;
  });

  private readonly electives = offered({
    params: () => this.chosen(),
    ask: ({ uniqueid, access_token }, { section, subject }) =>
      this.dplanner.getEmployeeElective(uniqueid, section, subject, access_token),
    offline: 'short alert',
  });
  protected readonly elective = choice({
    from: this.electives,
    list: ({ electiveList }) => electiveList,
    option: ({ id, name }) => ({ value: id, label: name }),
  });
  /**
   * The status is compared as a string, so a number 400 would not count. Before a reply it is
   * false, which means "not known", not "there are some".
   */
  protected readonly hasNoElectives = computed(() => this.electives.value()?.status === '400');

  /**
   * Starts with the stored date or empty, can then be edited, and starts over when another entry
   * is passed in.
   */
  protected readonly date = linkedSignal(() => this.firstPassed()?.date ?? '');
  protected readonly timing = choice({
    from: offered({
      // Ids of a stored entry take precedence over the pickers, which stay unused in that case.
      // With batch_id 7 and subject_id 3 stored, changing the date asks again for section 7 and
      // subject 3 on the new day. Without a subject or a date there is nothing to ask.
      params: () => {
        const { batch_id, subject_id } = this.firstPassed() ?? {};
        const [section, subject] = [batch_id ?? this.section.id(), subject_id ?? this.subject.id()];
        const date = this.date();
        return subject && date ? { section, subject, date } : undefined;
      },
      ask: ({ uniqueid, access_token }, { section, subject, date }) =>
        this.dplanner.getClassTimings(uniqueid, section, subject, { date }, access_token),
      offline: 'short alert',
    }),
    list: ({ class_timings }) => class_timings,
    option: ({ id, name }) => ({ value: id, label: name }),
  });

  protected readonly lesson = choice({
    from: offered({
      params: () => this.chosen(),
      ask: ({ uniqueid, access_token }, { course, subject }) =>
        this.dplanner.getEmployeeLesson(uniqueid, course, subject, access_token),
      offline: 'short alert',
    }),
    list: ({ lessons }) => lessons?.lesson,
    option: ({ id, lesson }) => ({ value: id, label: lesson }),
  });
  /**
   * Topics come with the chosen lesson, so there is no request of their own, and they follow the
   * lesson when it changes.
   */
  protected readonly topics = choices({
    from: this.lesson,
    list: ({ topics }) => topics,
    option: ({ id, topic }) => ({ value: id, label: topic }),
  });
  /** Those of a stored entry: some can be taken out. */
  protected readonly storedTopics = computed(() =>
    entriesOf(this.firstPassed()?.topics).map(({ topic_id, topic }) => ({
      value: String(topic_id),
      label: topic,
    })),
  );
  /**
   * Begins with all stored topics kept; removing an id here takes the topic out on saving. The ids
   * are strings, so a topic_id of 12 is kept and sent as '12'.
   */
  protected readonly keptTopics = linkedSignal<readonly string[]>(() =>
    this.storedTopics().map(({ value }) => value),
  );

  protected readonly status = signal('');

  /** The institute's own fields. */
  protected readonly view = offered({
    // A new entry asks with id 0. Because the id is wrapped in an object, the parameters are
    // truthy even then.
    params: () => ({ id: this.firstPassed()?.id ?? 0 }),
    ask: ({ uniqueid, access_token }, { id }) =>
      this.dplanner.getEmployeeViewLessonPlanner(uniqueid, id, access_token),
    offline: 'short alert',
    refused: 'tell',
    crash: ['error in ', ''],
  });
  protected readonly fields = computed(() =>
    entriesOf(this.view.value()?.dynamic_field).map((field) => ({
      ...field,
      title: this.texts.lookUp(field.title),
    })),
  );
  /**
   * Maps the key of a field to its current value. It is derived from fields, so a fresh reply sets
   * the starting values again and drops what was typed.
   */
  protected readonly values = linkedSignal<Record<string, FieldValue>>(() =>
    Object.fromEntries(
      this.fields().map((field) => [field.key, startOf(field, !!this.firstPassed())]),
    ),
  );

  /**
   * Date, timing and status are needed in both cases, the lesson just for a new entry. Topics are
   * left to the required list of save, and a missing elective does not hold the form back.
   */
  protected readonly isComplete = computed(
    () =>
      [this.date(), this.timing.id(), this.status()].every(Boolean) &&
      (!!this.firstPassed() || !!this.lesson.id()) &&
      // Without them an update would take away what is stored.
      this.view.state() === 'answered',
  );

  protected readonly save = submission({
    // A stored entry fills this slot itself, so it can be saved even after its last topic was
    // taken out. A new entry puts its chosen topic ids here.
    required: () => [this.firstPassed() ?? this.topics.ids()],
    missing: [
      this.texts.get('attendence.Status'),
      this.texts.get('emp_Lesson_Planner_Form.no_topics'),
    ],
    ask: ({ uniqueid, access_token }) => {
      const entry = this.firstPassed();
      // The part that both requests share. Own fields are sent in the order of the reply, also
      // those left untouched. Topic ids are wrapped one by one: ['4', '9'] becomes two objects
      // with topic_id '4' and '9'.
      const update = {
        class_taken_date: this.date(),
        class_timing_id: this.timing.id(),
        is_status: this.status(),
        dynamic_data: this.fields().map(({ key }) => ({ key, value: this.values()[key] })),
        topics: (entry ? this.keptTopics() : this.topics.ids()).map((topic_id) => ({ topic_id })),
      };
      // A stored entry leaves here with the shared part and its id. What follows is for new
      // entries and adds the ids from the pickers.
      if (entry) {
        return this.dplanner.updateEmpLessonPlanner(uniqueid, entry.id, update, access_token);
      }
      const draft = {
        course_id: this.course.id(),
        batch_id: this.section.id(),
        subject_id: this.subject.id(),
        lesson_id: this.lesson.id(),
        elective_id: this.elective.id(),
        ...update,
      };
      return this.dplanner.createEmpLessonPlanner(uniqueid, draft, access_token);
    },
    offline: 'short alert',
    leadsTo: () => this.navigation.popTo('EmpLessonPlannerPage'),
  });

  /**
   * Builds a new object instead of changing the old one, because a signal compares by identity and
   * would not report a change made in place.
   */
  protected enter(key: string, value: FieldValue) {
    this.values.update((values) => ({ ...values, [key]: value }));
  }
}
