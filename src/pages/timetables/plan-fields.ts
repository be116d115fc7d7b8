/*
 * Holds a plan while it is being written, and provides the component for its fields. WrittenPlan
 * keeps a signal for each part; PlanFields takes the whole object as an input, so the form and its
 * fields share the same signals. A form can fill the object from an existing plan with startWith,
 * watch isComplete, and take what is to be sent from draft.
 */
import { Component, computed, inject, input, resource, signal } from '@angular/core';
import { offered } from '../../components/choice/choice';
import { ChoiceField } from '../../components/choice/choice-field';
import { taughtSubject } from '../../components/choice/taught-subject';
import { DateField, endOf } from '../../components/date-field';
import { Details } from '../../components/details';
import { SelectField } from '../../components/select-field';
import { TextField } from '../../components/text-field';
import { Session } from '../../core/session';
import { TextPipe } from '../../core/texts';
import {
  type PlanDraft,
  type PlannerEntry,
  PlannerProvider,
} from '../../services/planner-provider';

/** A plan as it is being written. */
export class WrittenPlan {
  /**
   * inject runs as the object is created, so a WrittenPlan can be made only in an injection
   * context, such as a field or the constructor of a component.
   */
  private readonly dplanner = inject(PlannerProvider);

  readonly type = signal('');
  /**
   * These three get their values and types in the constructor, since one call to taughtSubject
   * yields them together.
   */
  readonly course;
  readonly section;
  readonly subject;
  readonly start = signal('');
  /**
   * Built from `start`, which must therefore stay above it: fields are initialised in the order in
   * which they are written.
   */
  readonly end = endOf(this.start);
  readonly worksheet = signal('');
  readonly project = signal('');
  readonly lab = signal('');
  readonly classTest = signal('');
  readonly groupDiscussion = signal('');
  readonly content = signal('');

  /** Whether all is there that every plan has. */
  readonly isComplete = computed(() =>
    [this.type, this.subject.id, this.start, this.end, this.worksheet, this.content].every(
      (value) => value(),
    ),
  );

  /** `refused`: how the user hears that there are no classes. */
  constructor(refused: 'silent' | 'tell') {
    const taught = taughtSubject(
      offered({
        ask: ({ uniqueid, access_token }) =>
          this.dplanner.getEmployeePlannerData(uniqueid, access_token),
        refused,
        crash: ['error in emp plannerform', 'getplannerDropdata'],
      }),
    );
    this.course = taught.course;
    this.section = taught.section;
    this.subject = taught.subject;
  }

  startWith(plan: PlannerEntry) {
    // Ids become text, as `draft` hands them on. The order runs from course to subject and from
    // start to end, so that what depends on something else is set after it; turned round, a later
    // step may undo an earlier one.
    this.type.set(String(plan.type_id));
    this.course.id.set(String(plan.course_id));
    this.section.id.set(String(plan.batch_id));
    this.subject.id.set(String(plan.subject_id));
    this.start.set(plan.start_date);
    this.end.set(plan.end_date);
    this.worksheet.set(plan.worksheet);
    this.project.set(plan.project);
    this.lab.set(plan.lab);
    this.classTest.set(plan.class_test);
    this.groupDiscussion.set(plan.group_discussion);
    this.content.set(plan.content);
  }

  /**
   * A snapshot: later changes to the signals do not reach it. The course goes out as `class`.
   * Nothing is checked here, so project, lab, class test and group discussion may be empty, which
   * isComplete allows too.
   */
  draft(): PlanDraft {
    return {
      type: this.type(),
      class: this.course.id(),
      section: this.section.id(),
      content: this.content(),
      worksheet: this.worksheet(),
      group_discussion: this.groupDiscussion(),
      class_test: this.classTest(),
      lab: this.lab(),
      project: this.project(),
      subject: this.subject.id(),
      start_date: this.start(),
      end_date: this.end(),
    };
  }
}

type Field = 'type' | 'course' | 'section' | 'subject';
/**
 * Taken from the keys of WrittenPlan, so a public field added there also demands a label wherever
 * `labels` is given. The three excluded members are not fields to fill in, and private ones are
 * not among the keys anyway.
 */
type Label =
  | Exclude<keyof WrittenPlan, 'isComplete' | 'startWith' | 'draft'>
  | 'monthly'
  | 'weekly'
  | 'teacher';

/** The fields of a plan. What stands inside follows the subject. */
@Component({
  selector: 'app-plan-fields',
  imports: [ChoiceField, DateField, Details, SelectField, TextField, TextPipe],
  templateUrl: './plan-fields.html',
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class PlanFields {
  private readonly session = inject(Session);

  readonly plan = input.required<WrittenPlan>();
  readonly labels = input.required<Record<Label, string>>();
  readonly prompts = input.required<Record<Field, string>>();
  /** The first day on which a plan may start. */
  readonly earliest = input('');

  /**
   * Without params the loader runs once for each component, and the value is undefined until the
   * session has been read.
   */
  protected readonly own = resource({ loader: () => this.session.read('name') });
}
