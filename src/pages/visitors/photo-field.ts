import { Component, inject, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Field } from '../../components/field';
import { iconOf } from '../../components/file-icon';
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
    @if (value(); as photo) {
      <p>
        <ion-icon [name]="iconOf(photo.name)" aria-hidden="true" />
        <span>{{ photo.name }}</span>
        <button
          type="button"
          [attr.aria-label]="('general.remove_file' | text) + ' ' + photo.name"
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
})
export class PhotoField {
  protected readonly field = inject(Field);
  private readonly photos = inject(Photos);

  readonly value = model<File>();

  protected readonly enter = this.field.takesInto(this.value);
  protected readonly iconOf = iconOf;
  protected readonly pick = once(async () => {
    const photo = await this.photos.pick();
    if (photo) this.enter(photo);
  });
}
