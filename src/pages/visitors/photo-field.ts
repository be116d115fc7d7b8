import { Component, effect, inject, model, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Field } from '../../components/field';
import { once } from '../../core/once';
import { Photos } from '../../core/photos';
import { TextPipe } from '../../core/texts';

/**
 * A photo from the camera or the photo library, to be sent with `FileStore`:
 * `<app-photo-field [label]="..." [(value)]="photo" />`.
 */
@Component({
  selector: 'app-photo-field',
  hostDirectives: [{ directive: Field, inputs: ['label', 'required', 'disabled'] }],
  imports: [IonIcon, TextPipe],
  template: `
    @if (address(); as address) {
      <p>
        <img [src]="address" alt="" />
        <span>{{ field.label() }}</span>
        <button
          type="button"
          [attr.aria-label]="('general.remove_file' | text) + ' ' + field.label()"
          (click)="enter(undefined)"
        >
          <ion-icon name="close-circle" aria-hidden="true" />
        </button>
      </p>
    } @else {
      <button type="button" class="attach" [disabled]="field.disabled()" (click)="pick()">
        <ion-icon name="attach" aria-hidden="true" />
        {{ field.title() }}
      </button>
    }
  `,
  styleUrl: '../../components/file-field.css',
  styles: `
    img {
      width: 96px;
      height: 96px;
      margin-block: var(--velo-space);
      border-radius: var(--velo-radius-small);
      object-fit: cover;
    }
  `,
})
export class PhotoField {
  protected readonly field = inject(Field);
  private readonly photos = inject(Photos);

  readonly value = model<File>();

  protected readonly enter = this.field.takesInto(this.value);
  /** Where the browser has it, as long as it is shown. */
  protected readonly address = signal('');
  protected readonly pick = once(async () => {
    const photo = await this.photos.pick();
    if (photo) this.enter(photo);
  });

  constructor() {
    effect((onCleanup) => {
      const photo = this.value();
      const address = photo ? URL.createObjectURL(photo) : '';
      this.address.set(address);
      onCleanup(() => URL.revokeObjectURL(address));
    });
  }
}
