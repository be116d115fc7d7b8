import { Component, input } from '@angular/core';
import { LazyImage } from '../../components/lazy-image';

/** Who a student on the bus is: the photo, and a line for each thing that is known. */
@Component({
  selector: 'app-student-view',
  imports: [LazyImage],
  template: `
    <img [appLazyImage]="photo()" alt="" />
    @for (line of lines(); track $index) {
      <p>{{ line }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 4px;
      justify-items: center;
      text-align: center;
    }

    img {
      width: 112px;
      height: 112px;
      margin-bottom: 8px;
      border-radius: 50%;
      background: var(--velo-ground);
      object-fit: cover;
    }

    p {
      min-height: 1.3em;
      margin: 0;
      overflow-wrap: anywhere;
    }
  `,
})
export class StudentView {
  readonly photo = input.required<string | undefined>();
  readonly lines = input.required<readonly (string | undefined)[]>();
}
