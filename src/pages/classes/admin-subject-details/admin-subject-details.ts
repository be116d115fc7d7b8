/*
 * Shows one subject without any way to change it. Nothing is requested here: the subject, the
 * reply of the list it was picked from and the line about its section are all handed in by the
 * opener. Some headings are texts of the app, others come from that reply and stay blank where it
 * lacks them.
 */
import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Detail, Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { TextPipe } from '../../../core/texts';
import type {
  AcademicSubject,
  SubjectListReply,
} from '../../../services/academic-management-provider';

/** A subject of a section. */
@Component({
  selector: 'app-admin-subject-details',
  imports: [Detail, Details, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'subject.sub' | text" [about]="about()" />

    <ion-content>
      <app-details class="app-card">
        <div [appDetail]="'subject.name' | text">{{ details().subject_name }}</div>
        <div [appDetail]="data().employee_header ?? ''">
          <ul>
            @for (teacher of details().employee_name; track $index) {
              <li>{{ teacher.name }}</li>
            }
          </ul>
        </div>
        <div [appDetail]="'subject.type' | text">{{ details().type }}</div>
        <div [appDetail]="data().credit_hrs_header ?? ''">{{ details().credit_hrs }}</div>
        <div [appDetail]="data().max_weekly_classes_header ?? ''">
          {{ details().max_weekly_classes }}
        </div>
        <div [appDetail]="'subject.Exam' | text">{{ details().schedule_exams }}</div>
      </app-details>
    </ion-content>
  `,
  styles: `
    ul {
      margin: 0;
      padding-inline-start: 1.1em;
    }
  `,
})
export class AdminSubjectDetailsPage {
  readonly details = input.required<AcademicSubject>();
  /** The list from which it comes, for the headings that the server writes. */
  readonly data = input.required<SubjectListReply>();
  /** Names of class and section. */
  readonly about = input<string>();
}
