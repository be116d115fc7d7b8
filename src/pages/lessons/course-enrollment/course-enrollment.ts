import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';

/** Keeps the place of the enrolment in courses, which nothing offers yet. */
@Component({
  selector: 'app-course-enrollment',
  imports: [IonContent, PageHeader],
  template: `
    <app-page-header title="course-enrollment" />
    <ion-content class="ion-padding" />
  `,
})
export class CourseEnrollmentPage {}
