import { Component, input, linkedSignal } from '@angular/core';

/** Tells below a field that it must be filled in, once it was and is not any more. */
@Component({
  selector: 'app-emptied-note',
  template: `
    @if (isEmptied()) {
      <p class="app-field-note wrong" role="alert">{{ text() }}</p>
    }
  `,
})
export class EmptiedNote {
  readonly value = input.required<string>();
  readonly text = input.required<string>();

  protected readonly isEmptied = linkedSignal<string, boolean>({
    source: this.value,
    computation: (value, before) => !value && (!!before?.source || !!before?.value),
  });
}
