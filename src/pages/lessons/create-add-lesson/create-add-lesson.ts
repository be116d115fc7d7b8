/*
 * Lets an employee add, rename and delete the lessons of one subject. The choice of a subject
 * drives the page: its id triggers the request in reply, lessons reshapes the answer into ids and
 * names, and the name list shows them. That list calls back into lessonCreate and deleteLesson
 * with the signed-in user and the entry, and gets reply as its source.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import type { User } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { PlannerProvider } from '../../../services/planner-provider';
import { NameList, type Named } from '../name-list';
import { SubjectFields, subjectChoice } from '../subject-choice';

/** An employee keeps the lessons of a subject. */
@Component({
  selector: 'app-create-add-lesson',
  imports: [IonContent, NameList, PageHeader, SubjectFields, TextPipe, TryAgain],
  template: `
    <app-page-header [title]="'emp_Lesson_Planner.lesson' | text" />
    <ion-content>
      <div class="app-filters app-form"><app-subject-fields [choice]="choice" /></div>
      @if (choice.subject.id(); as subject) {
        <app-name-list
          [of]="subject"
          [title]="'attendence.Status' | text"
          [heading]="'emp_Lesson_Planner.lesson' | text"
          [prompt]="'emp_Lesson_Planner.typelesson' | text"
          [question]="'emp_Lesson_Planner.Delete this lesson?' | text"
          [entries]="lessons()"
          [saving]="lessonCreate"
          [removing]="deleteLesson"
          [source]="reply"
        />
        <app-try-again [list]="reply" />
      }
    </ion-content>
  `,
})
export class CreateAddLessonPage {
  private readonly dplanner = inject(PlannerProvider);

  /**
   * Shared by the subject fields, which change it, and by the requests below, which read the
   * chosen ids from it through request.
   */
  protected readonly choice = subjectChoice();
  protected readonly reply = loaded({
    // An empty id becomes undefined, so that "nothing chosen" is not taken for a subject whose id
    // is ''.
    params: () => this.choice.subject.id() || undefined,
    ask: ({ uniqueid, access_token }) =>
      this.dplanner.getLessonList(this.choice.request(uniqueid), access_token),
    // What was saved on a screen that was left may arrive late.
    onEnter: true,
    failure: 'stay',
  });
  /**
   * Three outcomes must stay apart. Without a reply the result is undefined, which the name list
   * takes as "not answered yet". A status other than '200' gives an empty list, and '200' gives
   * the lessons of the first entry in data.
   */
  protected readonly lessons = computed(() => {
    const reply = this.reply.value();
    if (!reply) return undefined;
    const lessons = reply.status === '200' ? reply.data?.[0]?.lesson_list : [];
    return entriesOf(lessons).map(({ id, lesson_name }) => ({ id, name: lesson_name }));
  });

  /**
   * Adds and renames with one call: the name list passes id 0 for a new lesson and the existing id
   * for a renaming. It is an arrow function because the name list calls it detached from this
   * page, and "this" must still be the page.
   */
  protected readonly lessonCreate = ({ uniqueid, access_token }: User, { id, name }: Named) => {
    const lesson = { ...this.choice.request(uniqueid), lesson_name: name, lesson_id: id };
    return this.dplanner.createLesson(lesson, access_token);
  };

  /**
   * Needs no subject, as the lesson's id is enough for the request. The name in the entry is left
   * unused.
   */
  protected readonly deleteLesson = ({ uniqueid, access_token }: User, { id }: Named) =>
    this.dplanner.deleteLesson({ user_id: uniqueid, lesson_id: id }, access_token);
}
