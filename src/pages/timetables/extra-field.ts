import { Component, computed, input, model } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { DateField } from '../../components/date-field';
import { FileField } from '../../components/file-field';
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
  imports: [DateField, FileField, IonCheckbox, SelectField, SeveralField, TextField, TextPipe],
  templateUrl: './extra-field.html',
  styles: `
    fieldset {
      display: grid;
      gap: 10px;
      min-width: 0;
      margin: 0;
      padding: 0;
      border: 0;
    }

    legend {
      margin-bottom: 10px;
      padding: 0;
      color: var(--velo-ink-soft);
      font-size: var(--velo-text-detail);
    }

    label {
      display: flex;
      gap: 12px;
      align-items: center;
      min-height: 32px;
    }

    input {
      width: 20px;
      height: 20px;
      margin: 0;
      accent-color: var(--ion-color-primary);
    }
  `,
})
export class ExtraField {
  readonly field = input.required<LessonPlannerField>();
  readonly value = model.required<FieldValue>();

  protected readonly control = computed(() => controlOf(this.field()));
  protected readonly options = computed(() =>
    entriesOf(this.field().data)
      .map(({ value }) => String(value ?? ''))
      .filter(Boolean)
      .map((value) => ({ value, label: value })),
  );
  protected readonly text = computed(() => String(this.value()));
  protected readonly several = computed(() => this.value() as readonly string[]);

  /** Its name alone is kept. */
  protected nameFile([file]: readonly File[]) {
    this.value.set(file?.name ?? '');
  }
}
