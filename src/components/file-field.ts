import { Component, booleanAttribute, inject, input, model, numberAttribute } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Notes } from '../core/notes';
import { TextPipe, Texts } from '../core/texts';
import { iconOf } from './file-icon';

/**
 * Files of the device, `<app-file-field [(value)]="files" />`, to be sent with `FileStore`. One file,
 * and a new choice takes its place; with `limit="2"` up to two.
 */
@Component({
  selector: 'app-file-field',
  imports: [IonIcon, TextPipe],
  template: `
    <label>
      <ion-icon name="attach" aria-hidden="true" />
      {{ label() || ('general.attach_file' | text) }}{{ required() ? ' *' : '' }}
      <input
        type="file"
        [accept]="accept()"
        [multiple]="limit() > 1"
        (change)="add(field)"
        #field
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

  /** "Attach a file", unless it says what for. */
  readonly label = input<string>();
  /** How many can be chosen. */
  readonly limit = input(1, { transform: numberAttribute });
  /** Only files of this kind, as in "image/*". */
  readonly accept = input('');
  /** Marks the label. */
  readonly required = input(false, { transform: booleanAttribute });
  readonly value = model<readonly File[]>([]);

  protected readonly iconOf = iconOf;

  protected add(field: HTMLInputElement) {
    const chosen = [...field.files!];
    // Otherwise the same file could not be chosen again.
    field.value = '';
    const limit = this.limit();
    const files = limit > 1 ? [...this.value(), ...chosen] : chosen;
    if (files.length > limit) this.notes.toast(this.texts.get('general.too_many_files', limit));
    else if (chosen.length) this.value.set(files);
  }

  protected remove(file: File) {
    this.value.update((files) => files.filter((other) => other !== file));
  }

  protected sizeOf({ size }: File) {
    const [value, unit] = size < 1e6 ? [size / 1e3, 'kilobyte'] : [size / 1e6, 'megabyte'];
    const options = { style: 'unit', unit, maximumFractionDigits: 1 } as const;
    return value.toLocaleString(this.texts.locale(), options);
  }
}
