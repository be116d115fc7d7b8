/*
 * Collects the fields of one academic year and sends them through a single provider method,
 * whether the year is new or changed. The presence of `editDetail` decides which request `save`
 * builds, and also fills the text fields at the start. For a new year, a chain of choices says
 * what to copy from an earlier one; a change further up the chain resets what lies below it.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { CheckField } from '../../../components/check-field';
import { DateField } from '../../../components/date-field';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { RadioField } from '../../../components/radio-field';
import { SelectField } from '../../../components/select-field';
import { TextField } from '../../../components/text-field';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type AcademicYear, AcademicYearProvider } from '../../../services/academic-year-provider';

/** Creates an academic year, maybe with the classes of another one, or changes a year. */
@Component({
  selector: 'app-admin-academicyear-create',
  imports: [
    CheckField,
    DateField,
    Details,
    IonButton,
    IonContent,
    IonIcon,
    PageHeader,
    RadioField,
    SelectField,
    TextField,
    TextPipe,
  ],
  templateUrl: './admin-academicyear-create.html',
  styleUrl: './admin-academicyear-create.css',
})
export class AdminAcademicyearCreatePage {
  private readonly academicProvider = inject(AcademicYearProvider);
  private readonly texts = inject(Texts);

  /** The active years, from which a new one can take over its classes. */
  readonly detail = input<readonly AcademicYear[]>();
  readonly isEdit = input<boolean>();
  /** The year that is changed. */
  readonly editDetail = input<AcademicYear>();

  /**
   * The last match wins: with statuses 1, 0, 1 it is the third year. Undefined when no year has
   * status 1 or no years were handed in.
   */
  protected readonly current = computed(() =>
    this.detail()?.findLast(({ status }) => status === 1),
  );
  protected readonly showsCurrent = signal(false);
  protected readonly sources = computed(() =>
    (this.detail() ?? []).map(({ id, name }) => ({ value: id, label: name })),
  );

  /**
   * Linked, not computed, so the user can type over the value. A different `editDetail` would
   * replace what was typed. Without a year to change, the fields start empty.
   */
  protected readonly name = linkedSignal(() => String(this.editDetail()?.name ?? ''));
  protected readonly description = linkedSignal(() => String(this.editDetail()?.description ?? ''));
  protected readonly start = linkedSignal(() => this.editDetail()?.start ?? '');
  protected readonly end = linkedSignal(() => this.editDetail()?.end ?? '');
  protected readonly status = signal('0');

  // Each choice clears those that depend on it.
  protected readonly takesOver = signal('');
  /**
   * `takesOver` resets `source` and `structure`, `structure` resets `withSubjects`, and that
   * resets `withTeachers` and `withTimetable`. Each field must stand below the one it depends on,
   * because `below` receives that signal while the fields are being initialized.
   */
  protected readonly source = this.below(this.takesOver, '');
  protected readonly structure = this.below(this.takesOver, '');
  protected readonly withSubjects = this.below(this.structure, false);
  protected readonly withTeachers = this.below(this.withSubjects, false);
  protected readonly withTimetable = this.below(this.withSubjects, false);

  /**
   * Trimmed for the check, so a name of spaces counts as missing. `save` sends the texts as they
   * were typed.
   */
  private readonly written = computed(() =>
    [this.name(), this.description(), this.start(), this.end()].map((text) => text.trim()),
  );

  protected readonly save = submission({
    required: () => [
      ...this.written(),
      ...(this.takesOver() === 'yes' ? [this.source(), this.structure()] : []),
    ],
    // Names the first gap, in the order of the form. With all four texts filled and `takesOver` at
    // 'yes', an empty `source` asks for the year, and a chosen year with an empty `structure` asks
    // for the structure. The last line relies on something being missing.
    missing: () => {
      if (this.takesOver() !== 'yes' || this.written().includes(''))
        return this.texts.get('alerterror.fill_required');
      if (!this.source()) return this.texts.get('admin_academicyear.choose_year');
      return this.texts.get('admin_academicyear.choose_structure');
    },
    ask: ({ uniqueid: user_id, access_token }) => {
      const [name, description] = [this.name(), this.description()];
      const days = { start: this.start(), end: this.end() };
      const year = this.editDetail();
      // `id` has two meanings: in a change it is the year being changed, in a new year it is the
      // one to copy from. The choices to take over and the status go out with a new year alone.
      const request = year
        ? { name, description, user_id, id: year.id, edit: '1' as const, ...days }
        : { user_id, ...this.takenOver(), name, description, ...days, status: this.status() };
      return this.academicProvider.updateAcademicYear(request, access_token);
    },
    told: 'toast',
    leadsTo: 'back',
  });

  /**
   * Turns the choices into flags, '1' for chosen and an empty text otherwise. With `structure` at
   * 'sections' and `withSubjects` set, the course, batch and subject flags are '1' and the last
   * two stay empty. After a switch away from 'yes' the chain has been reset, so nothing is marked.
   */
  private takenOver() {
    const sent = (isChosen: unknown) => (isChosen ? '1' : '');
    return {
      id: this.source(),
      previous_course: sent(this.structure()),
      previous_course_batch: sent(this.structure() === 'sections'),
      previous_subject: sent(this.withSubjects()),
      previous_subject_association: sent(this.withTeachers()),
      previous_timetable: sent(this.withTimetable()),
    };
  }

  /**
   * Makes a writable signal that falls back to `none` whenever `above` changes, whatever the new
   * value is: going from one structure to another also drops the subjects.
   */
  private below<Above, Value>(above: () => Above, none: Value) {
    return linkedSignal<Above, Value>({ source: above, computation: () => none });
  }
}
