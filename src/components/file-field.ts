import {
  Component,
  HostAttributeToken,
  inject,
  input,
  model,
  numberAttribute,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Notes } from '../core/notes';
import { TextPipe, Texts } from '../core/texts';
import { Field } from './field';
import { iconOf } from './file-icon';

/**
 * Files of the device, `<app-file-field [label]="..." [(value)]="files" />`, to be sent with
 * `FileStore`. One file, and a new choice takes its place; with `limit="2"` up to two. With
 * `apart` they go by themselves, and not with the screen's form.
 */
@Component({
  selector: 'app-file-field',
  hostDirectives: [{ directive: Field, inputs: ['label', 'required', 'disabled'] }],
  imports: [IonIcon, TextPipe],
  template: `
    <label>
      <ion-icon name="attach" aria-hidden="true" />
      {{ field.title() }}
      <input
        type="file"
        [disabled]="field.disabled()"
        [accept]="accept()"
        [multiple]="limit() > 1"
        (change)="add(picker)"
        #picker
      />
    </label>
    @for (file of value(); track file) {
      <p>
        <ion-icon [name]="iconOf(file.name)" aria-hidden="true" />
        <span>
          {{ file.name }}
          <small>{{ sizeOf(file) }}</small>
        </span>
        <button
          type="button"
          [disabled]="field.disabled()"
          [attr.aria-label]="('general.remove_file' | text) + ' ' + file.name"
          (click)="remove(file)"
        >
          <ion-icon name="close-circle" aria-hidden="true" />
        </button>
      </p>
    }
  `,
  styleUrl: './file-field.css',
})
export class FileField {
  private readonly notes = inject(Notes);
  private readonly texts = inject(Texts);
  protected readonly field = inject(Field);

  /** How many can be chosen. */
  readonly limit = input(1, { transform: numberAttribute });
  /** Only files of this kind, as in "image/*". */
  readonly accept = input('');
  readonly value = model<readonly File[]>([]);

  /** Whoever sends them `apart` from a form asks by itself before they are lost. */
  private readonly isApart = inject(new HostAttributeToken('apart'), { optional: true }) !== null;
  private readonly enter = this.isApart
    ? (files: readonly File[]) => this.value.set(files)
    : this.field.takesInto(this.value);
  protected readonly iconOf = iconOf;

  protected add(picker: HTMLInputElement) {
    const chosen = [...picker.files!];
    // Otherwise the same file could not be chosen again.
    picker.value = '';
    const limit = this.limit();
    const files = limit > 1 ? [...this.value(), ...chosen] : chosen;
    // Pickers offer other files too, if only behind a menu.
    const kind = this.accept().replace('*', '');
    if (chosen.some(({ type }) => !type.startsWith(kind))) {
      this.notes.toast(this.texts.get('general.other_kind'));
    } else if (files.length > limit) {
      this.notes.toast(this.texts.get('general.too_many_files', limit));
    } else if (chosen.length) {
      this.enter(files);
    }
  }

  protected remove(file: File) {
    this.enter(this.value().filter((other) => other !== file));
  }

  protected sizeOf({ size }: File) {
    const [value, unit] = size < 1e6 ? [size / 1e3, 'kilobyte'] : [size / 1e6, 'megabyte'];
    const options = { style: 'unit', unit, maximumFractionDigits: 1 } as const;
    return value.toLocaleString(this.texts.locale(), options);
  }
}
