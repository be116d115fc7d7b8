/*
 * Shows one input for a field whose kind is known only from its data. controlOf turns the field's
 * type code into the name of a control, and the value goes in and out through the two-way `value`.
 * Because the type of that value varies with the control, separate computed views read it as text
 * or as a list.
 */
import { Component, computed, input, model } from '@angular/core';
import { CheckField } from '../../components/check-field';
import { DateField } from '../../components/date-field';
import { FileField } from '../../components/file-field';
import { RadioField } from '../../components/radio-field';
import { SelectField } from '../../components/select-field';
import { SeveralField } from '../../components/several-field/several-field';
import { TextField } from '../../components/text-field';
import { entriesOf } from '../../core/lists';
import { TextPipe } from '../../core/texts';
import type { FieldValue, LessonPlannerField } from '../../services/planner-provider';
import { controlOf } from './extra-values';

/** A field that the institute adds to its lesson plans. */
@Component({
  selector: 'app-extra-field',
  imports: [
    CheckField,
    DateField,
    FileField,
    RadioField,
    SelectField,
    SeveralField,
    TextField,
    TextPipe,
  ],
  templateUrl: './extra-field.html',
})
export class ExtraField {
  readonly field = input.required<LessonPlannerField>();
  readonly value = model.required<FieldValue>();

  protected readonly control = computed(() => controlOf(this.field()));
  /**
   * Each value is its own label. Entries without a value drop out, so 'A', null and 'B' give two
   * options; a number 0 stays, as it is '0' before the filter sees it.
   */
  protected readonly options = computed(() =>
    entriesOf(this.field().data)
      .map(({ value }) => String(value ?? ''))
      .filter(Boolean)
      .map((value) => ({ value, label: value })),
  );
  protected readonly pairs = computed(() =>
    this.options().map(({ value, label }) => [value, label] as const),
  );
  protected readonly text = computed(() => String(this.value()));
  /**
   * Holds only for the control 'list', for which startOf gives an array; nothing is converted
   * here.
   */
  protected readonly several = computed(() => this.value() as readonly string[]);

  /** Its name alone is kept. */
  protected nameFile([file]: readonly File[]) {
    // When the selection is emptied there is no first file, and the value goes back to ''.
    this.value.set(file?.name ?? '');
  }
}
