/*
 * Asks for the sections of the employee who is logged in and shows a card for each, with class
 * teacher and dates. Opening a card leads to the details page, which gets the section's id and the
 * name shown on the card. The note that there is nothing to show depends on the status in the
 * reply, not on the length of the list.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Detail, Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { classWords } from '../../../core/class-words';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import { CourseProvider, type EmployeeClass } from '../../../services/course-provider';

/** The sections that an employee teaches. */
@Component({
  selector: 'app-emp-course',
  imports: [
    Detail,
    Details,
    EmptyNote,
    IonContent,
    PageHeader,
    RecordCard,
    SwitchInstituteComponent,
    TextPipe,
  ],
  template: `
    <app-page-header [title]="'emp_exam_details.my' | text: words().course" />

    <ion-content>
      @for (section of classes.value()?.active_class_details; track section.batch_id) {
        <app-record-card [title]="nameOf(section)" (opened)="myClass(section)">
          <app-details [rows]="[['admin_academicmanagent.emp' | text, section.class_teacher]]">
            <div [appDetail]="'admin_academicmanagent.academic' | text">
              <bdi>{{ section.start_date }}</bdi> – <bdi>{{ section.end_date }}</bdi>
            </div>
          </app-details>
        </app-record-card>
      }
      @if (classes.value()?.status === '400') {
        <app-empty-note [text]="'emp_course.No_Detail' | text" icon="school" />
      }
    </ion-content>

    <app-switch-institute />
  `,
  styles: `
    bdi {
      white-space: nowrap;
    }
  `,
})
export class EmpCoursePage {
  private readonly dcourse = inject(CourseProvider);
  private readonly navigation = inject(Navigation);

  protected readonly words = classWords();
  /**
   * Until the reply is in, `value()` is undefined, so neither cards nor the note appear. The
   * template compares the status with the text "400"; the number 400 would not match. Cards are
   * tracked by `batch_id`, which therefore has to differ between sections.
   */
  protected readonly classes = loaded({
    ask: ({ uniqueid, access_token }) => this.dcourse.getCourseData(uniqueid, access_token),
    crash: ['error in empcourse ', 'getCourseData'],
  });

  /**
   * Course "Grade 5" and batch "A" give "Grade 5 - A". Used for the card and for the page it
   * opens, so that both show the same name.
   */
  protected nameOf({ course, batch }: EmployeeClass) {
    return `${course} - ${batch}`;
  }

  protected myClass(section: EmployeeClass) {
    // The keys must stay `bid` and `name`: they are the inputs of the details page, where `bid` is
    // required.
    const [bid, name] = [section.batch_id, this.nameOf(section)];
    return this.navigation.push('EmpCourseDetailsPage', { bid, name });
  }
}
