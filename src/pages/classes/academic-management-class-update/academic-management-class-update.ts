/*
 * Holds the form for a class's name and serves several tasks, told apart by the number in
 * `status`. For a new name the opener also hands over the id and the present name, which fills the
 * field; the submission then sends the field's text with that id. Forms for sections and subjects
 * are components of their own.
 */
import { Component, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { submission } from '../../../core/submission';
import { type TextKey, TextPipe, Texts } from '../../../core/texts';
import { AcademicManagementProvider } from '../../../services/academic-management-provider';
import { SectionForm } from '../section-form';
import { SubjectForm } from '../subject-form';

/**
 * The place in this list is the `status`, so the order must stay in step with the numbers its
 * openers pass.
 */
const titles: readonly TextKey[] = [
  'admin_academicmanagent.rename',
  'admin_academicmanagent.class',
  'admin_academicmanagent.section',
  'admin_academicmanagent.subject_new',
];

/** Gives a class another name (`status` is 0), or adds a class (1), a section (2) or a subject (3). */
@Component({
  selector: 'app-academic-management-class-update',
  imports: [IonButton, IonContent, PageHeader, SectionForm, SubjectForm, TextField, TextPipe],
  templateUrl: './academic-management-class-update.html',
})
export class AcademicManagementClassUpdatePage {
  private readonly academicManagementProvider = inject(AcademicManagementProvider);
  private readonly texts = inject(Texts);

  readonly status = input.required<number>();
  /** The class that gets another name, and its present one. */
  readonly id = input<string | number>();
  readonly name = input<string>();

  /**
   * A template sees only members of its class, not constants of the module.
   */
  protected readonly titles = titles;
  /**
   * Follows the `name` input but can be overwritten by typing. Without a name it starts as an
   * empty text.
   */
  protected readonly course_name = linkedSignal(() => String(this.name() ?? ''));

  protected readonly updateClass = submission({
    // A name of nothing but spaces is empty after trimming. The trimming serves this check alone:
    // the text is sent as typed.
    required: () => [this.course_name().trim()],
    missing: this.texts.get('admin_academicmanagent.enter_class'),
    ask: ({ uniqueid, access_token }) =>
      this.academicManagementProvider.updateAcademicManagementClass(
        { user_id: uniqueid, course_id: this.id(), course_name: this.course_name() },
        access_token,
      ),
    told: 'toast',
    leadsTo: 'back',
  });
}
