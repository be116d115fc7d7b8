import { Component, input, linkedSignal, output } from '@angular/core';
import { type Option, SelectField } from '../../../components/select-field';
import { TextField } from '../../../components/text-field';
import { TextPipe } from '../../../core/texts';

interface Parts {
  code: string;
  number: string;
}

const textOf = ({ code, number }: Parts) => code + number;

/**
 * A telephone number with its country, kept in one text. What begins with none of the dialling codes
 * stands in the number field as it is.
 */
@Component({
  selector: 'app-phone-field',
  imports: [SelectField, TextField, TextPipe],
  template: `
    <app-select-field
      [placeholder]="'message_create.choose' | text"
      [label]="country()"
      [options]="codes() ?? []"
      [disabled]="!codes()?.length"
      [value]="parts().code"
      (valueChange)="enter({ code: $event })"
    />
    <app-text-field
      type="tel"
      [label]="label()"
      [disabled]="!codes()"
      [value]="parts().number"
      (valueChange)="enter({ number: $event })"
    />
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 10px;
    }

    app-select-field {
      flex: 2 1 6em;
      max-width: 100%;
    }

    app-text-field {
      flex: 3 1 9em;
      min-width: 0;
    }
  `,
})
export class PhoneField {
  readonly label = input.required<string>();
  readonly country = input.required<string>();
  readonly phone = input.required<string | number | null | undefined>();
  /** The countries by their dialling codes; undefined until it is known how the number begins. */
  readonly codes = input.required<readonly Option[] | undefined>();
  /** Code and number in one. */
  readonly changed = output<string>();

  protected readonly parts = linkedSignal<Parts>(() => {
    const phone = String(this.phone() ?? '');
    // One code may begin like another.
    const code = (this.codes() ?? [])
      .map(({ value }) => String(value))
      .filter((code) => phone.startsWith(code))
      .reduce((longest, code) => (code.length > longest.length ? code : longest), '');
    return { code, number: phone.slice(code.length) };
  });

  protected enter(change: Partial<Parts>) {
    this.parts.update((parts) => ({ ...parts, ...change }));
    this.changed.emit(textOf(this.parts()));
  }
}
