import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { TextPipe } from '../../../core/texts';

/** Keeps the place of the enrolment in courses, which nothing offers yet. */
@Component({
  selector: 'app-course-enrollment',
  imports: [IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'emp_course.enrollment' | text" />
    <ion-content class="ion-padding" />
  `,
})
export class CourseEnrollmentPage {}
