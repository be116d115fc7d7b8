/*
 * Collects an entry for one period of the lesson plan and sends it as planned or as taught. The
 * row in details supplies the plan's id and the categories, the plan's id brings the lessons, and
 * the chosen lesson brings its topics. The form's signals and choices are gathered only when
 * create is submitted. The key then decides which of two requests takes the same entry.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { choice, choices, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PopoverFrame } from '../../../components/popover-frame';
import { SelectField } from '../../../components/select-field';
import { TextField } from '../../../components/text-field';
import { entriesOf } from '../../../core/lists';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import type { LessonPlanRow } from '../../../services/planner/lesson-plan';
import { PlannerProvider } from '../../../services/planner-provider';

/** An employee tells what is planned for a period, or what was taught in it. */
@Component({
  selector: 'app-create-lesson-popover',
  imports: [ChoiceField, IonButton, PopoverFrame, SelectField, TextField, TextPipe],
  templateUrl: './create-lesson-popover.html',
  styles: `
    p {
      margin: 0;
      color: var(--velo-ink-soft);
    }
  `,
})
export class CreateLessonPopoverPage {
  private readonly dplanner = inject(PlannerProvider);
  /**
   * The row of the lesson plan that the popover was opened for. Its plan_id goes into each request
   * made here.
   */
  readonly details = input.required<LessonPlanRow>();
  /** "plan" or "actual" */
  readonly key = input.required<string>();

  /**
   * Read it only from computed values or later: a required input has no value yet while the fields
   * are being set up.
   */
  protected readonly isActual = computed(() => this.key() === 'actual');
  /**
   * The row holds its categories one level deeper, as a list within a list, hence the first
   * element.
   */
  protected readonly categories = computed(() =>
    entriesOf(this.details().category?.[0]).map(({ id, category }) => ({
      value: id,
      label: category,
    })),
  );
  /** The ordinary one counts unless another is chosen. */
  protected readonly category = signal('0');
  /** A lesson of another kind than the first, such as a test, has no topics. */
  protected readonly hasTopics = computed(() => Number(this.category()) === 0);

  /**
   * Everything else hangs on the lessons, so being refused or failing leads back instead of
   * leaving a form that can't be filled in.
   */
  protected readonly lesson = choice({
    from: offered({
      params: () => this.details().plan_id,
      ask: ({ access_token }, plan_id) => this.dplanner.getNewLessonList({ plan_id }, access_token),
      waiting: true,
      refused: 'back',
      failure: 'back',
      crash: ['error in createlessonpopover', 'getNewLessonList'],
    }),
    list: ({ data }) => data,
    option: ({ id, lesson }) => ({ value: id, label: lesson }),
  });
  /**
   * Unlike lesson, this takes several answers, read through ids. The request needs the plan's id
   * too, but only the lesson's id is a param.
   */
  protected readonly topics = choices({
    from: offered({
      params: () => this.lesson.id(),
      ask: ({ access_token }, lesson_id) =>
        this.dplanner.getNewTopicList({ plan_id: this.details().plan_id, lesson_id }, access_token),
      refused: 'tell',
    }),
    list: ({ data }) => data,
    // A topic's label comes in a field called lesson, just as a lesson's does.
    option: ({ id, lesson }) => ({ value: id, label: lesson }),
  });
  protected readonly subTopic = signal('');
  protected readonly remarks = signal('');

  /**
   * The entry is put together anew at each submission, so it holds what the form shows at that
   * moment.
   */
  protected readonly create = submission({
    ask: ({ uniqueid, access_token }) => {
      // The category is compared as a number but held as text. With '0' chosen, hasTopics is true
      // and the number 0 is sent; with '2' it is false and '2' goes out as it is.
      const entry = {
        user_id: uniqueid,
        plan_id: this.details().plan_id,
        lesson_id: this.lesson.id(),
        topic_id: this.topics.ids(),
        remarks: this.remarks(),
        category: this.hasTopics() ? 0 : this.category(),
        sub_topic: this.subTopic(),
      };
      // Any key other than 'plan' is recorded as taught, which agrees with isActual as long as the
      // key is one of the two expected words.
      return this.key() === 'plan'
        ? this.dplanner.getNewLesson(entry, access_token)
        : this.dplanner.getNewActual(entry, access_token);
    },
    leadsTo: 'back',
  });
}
