/*
 * Lets an employee add, rename and delete the topics of one lesson. Control runs down a chain: the
 * chosen subject brings the lessons, the chosen lesson supplies the topics, and the name list
 * edits them through create and deleteTopic. Topics have no request of their own, since each
 * lesson arrives with its topic_list. That is why the name list gets lessons as its source: fresh
 * topics can come only with fresh lessons.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PageHeader } from '../../../components/page-header';
import { entriesOf } from '../../../core/lists';
import type { User } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { PlannerProvider } from '../../../services/planner-provider';
import { NameList, type Named } from '../name-list';
import { SubjectFields, subjectChoice } from '../subject-choice';

/** An employee keeps the topics of a lesson. */
@Component({
  selector: 'app-create-add-topic',
  imports: [ChoiceField, IonContent, NameList, PageHeader, SubjectFields, TextPipe],
  template: `
    <app-page-header [title]="'emp_Lesson_Planner.Topic' | text" />
    <ion-content>
      <div class="app-filters app-form">
        <app-subject-fields [choice]="choice" />
        @if (choice.subject.id()) {
          <app-choice-field
            [label]="'newLessonPlan.lesson' | text"
            [placeholder]="'emp_Lesson_Planner.SelectLesson' | text"
            [choice]="lesson"
          />
        }
      </div>
      @if (lesson.id(); as id) {
        <app-name-list
          title=""
          [of]="id"
          [heading]="'emp_Lesson_Planner.topic' | text"
          [prompt]="'emp_Lesson_Planner.typetopic' | text"
          [question]="'emp_Lesson_Planner.Delete this topic?' | text"
          [entries]="topics()"
          [saving]="create"
          [removing]="deleteTopic"
          [source]="lessons"
        />
      }
    </ion-content>
  `,
})
export class CreateAddTopicPage {
  private readonly dplanner = inject(PlannerProvider);

  /**
   * Holds the class and subject part of the chain; lessons reads the subject's id from it and
   * sends the whole selection through request.
   */
  protected readonly choice = subjectChoice('');
  /** They come with their topics. */
  protected readonly lessons = offered({
    // Reads the signal inside the function, so another subject leads to another request.
    params: () => this.choice.subject.id(),
    ask: ({ uniqueid, access_token }) =>
      this.dplanner.getTopic(this.choice.request(uniqueid), access_token),
    // What was saved on a screen that was left may arrive late.
    onEnter: true,
    refused: 'tell',
    title: '',
    waiting: true,
  });
  /**
   * Picks one entry out of the lessons. Its id opens the name list in the template, and its value
   * is the whole entry, from which topics are read.
   */
  protected readonly lesson = choice({
    from: this.lessons,
    list: ({ data }) => data,
    option: ({ lesson_id, lesson_name }) => ({ value: lesson_id, label: lesson_name }),
  });
  /**
   * Follows the chosen lesson without asking the server. The server's topic_id and topic become
   * the id and name that the name list works with, so a topic {topic_id: 7, topic: 'Fractions'} is
   * passed on as {id: 7, name: 'Fractions'}.
   */
  protected readonly topics = computed(() =>
    entriesOf(this.lesson.value()?.topic_list).map(({ topic_id, topic }) => ({
      id: topic_id,
      name: topic,
    })),
  );

  /**
   * Serves both adding and renaming: a new topic comes with id 0, a renamed one with its own id.
   */
  protected readonly create = ({ uniqueid, access_token }: User, { id, name }: Named) => {
    // The lesson's id is read when the topic is saved, not when the page is built, so it is that
    // of the lesson chosen at that moment.
    const topic = {
      user_id: uniqueid,
      lesson_id: this.lesson.id(),
      topic_name: name,
      topic_id: id,
    };
    return this.dplanner.createTopic(topic, access_token);
  };

  /**
   * The topic's id alone tells the server what to delete, so neither subject nor lesson is sent.
   */
  protected readonly deleteTopic = ({ uniqueid, access_token }: User, { id }: Named) =>
    this.dplanner.deleteTopic({ user_id: uniqueid, topic_id: id }, access_token);
}
