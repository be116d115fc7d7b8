import { Component, booleanAttribute, inject, input, output } from '@angular/core';
import { EmptyNote } from '../../../components/empty-note';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status, type Tone } from '../../../components/status';
import { type TextKey, Texts } from '../../../core/texts';
import type { InventoryList as Reply } from '../../../services/admin-dashboard/inventory';
import { valueOf } from '../record-fields';

/**
 * One kind of the inventory's records, with a line for each field. Where there are none, the server
 * says so. With `opens` a tap opens one.
 */
@Component({
  selector: 'app-inventory-list',
  imports: [EmptyNote, RecordCard, Status],
  template: `
    @if (reply()?.status === '400') {
      <app-empty-note [text]="reply()!.message" />
    } @else {
      @for (record of reply()?.data; track $index) {
        @let lines = linesOf(record);
        @let first = lines[0].label + lines[0].text;
        <app-record-card
          [title]="numbered() ? $index + 1 + '. ' + first : first"
          [opens]="opens()"
          (opened)="opened.emit(record)"
        >
          @if (state(); as field) {
            <app-status [text]="textOf(record, field)" [tone]="tones()?.(textOf(record, field))" />
          }
          @for (line of lines.slice(1); track $index) {
            <span
              >{{ line.label }}<bdi>{{ line.text }}</bdi></span
            >
          }
        </app-record-card>
      }
    }
  `,
})
export class InventoryList {
  private readonly texts = inject(Texts);

  /** Undefined until the server has answered. */
  readonly reply = input.required<Reply<object> | undefined>();
  /** Some say enough without a label. */
  readonly fields = input.required<readonly (readonly [label: TextKey | '', field: string])[]>();
  /** Fields that stand there only with a value. */
  readonly optional = input<readonly string[]>([]);
  readonly numbered = input(false, { transform: booleanAttribute });
  /** The field that tells how a request stands. */
  readonly state = input<string>();
  /** How that looks, if it is not the state of a request. */
  readonly tones = input<(state: string) => Tone>();
  readonly opens = input(false, { transform: booleanAttribute });
  readonly opened = output<object>();

  protected linesOf(record: object) {
    return this.fields()
      .map(([label, field]) => ({
        label: label && `${this.texts.get(label)} : `,
        field,
        text: this.textOf(record, field),
      }))
      .filter(({ field, text }) => text || !this.optional().includes(field));
  }

  protected textOf(record: object, field: string) {
    return String(valueOf(record, field) ?? '');
  }
}
