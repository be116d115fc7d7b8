import { Component, computed, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { type TextKey, TextPipe } from '../../../core/texts';
import type {
  AcademicClass,
  AcademicSection,
  AcademicSubject,
} from '../../../services/academic-management-provider';
import { SectionForm } from '../section-form';
import { SubjectForm } from '../subject-form';

const titles: Record<number, TextKey> = {
  1: 'admin_academicmanagent.section',
  2: 'admin_academicmanagent.cresub',
  3: 'admin_academicmanagent.updsub',
  4: 'admin_academicmanagent.Addsub',
  5: 'admin_academicmanagent.updsubj',
};

/**
 * Adds a section (`type` is 1) or a subject (2) to a class, changes a section (3), adds a subject to
 * it (4), or changes a subject (5).
 */
@Component({
  selector: 'app-admin-academic-mangaement-updates',
  imports: [IonContent, PageHeader, SectionForm, SubjectForm, TextPipe],
  template: `
    <app-page-header [title]="titles[type()] | text" [about]="about()" />

    <ion-content>
      @switch (type()) {
        @case (1) {
          <app-section-form [courseId]="classId()" />
        }
        @case (2) {
          <app-subject-form [courseId]="classId()" />
        }
        @case (3) {
          <app-section-form [courseId]="course_id()" [section]="$any(details())" />
        }
        @case (4) {
          <app-subject-form [courseId]="course_id()" [section]="$any(details())" />
        }
        @case (5) {
          <app-subject-form [subject]="$any(details())" />
        }
      }
    </ion-content>
  `,
})
export class AdminAcademicMangaementUpdatesPage {
  readonly type = input.required<number>();
  /** The class, the section or the subject. */
  readonly details = input.required<AcademicClass | AcademicSection | AcademicSubject>();
  /** The section's class. */
  readonly course_id = input<string | number>();
  /** Which section a subject is for: its form has no field for it. */
  readonly about = input<string>();

  protected readonly titles = titles;
  protected readonly classId = computed(() => (this.details() as AcademicClass).course_id);
}
