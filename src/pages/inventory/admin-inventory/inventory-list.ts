import { Component, booleanAttribute, computed, inject, input, output } from '@angular/core';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status, type Tone } from '../../../components/status';
import { TryAgain } from '../../../components/try-again';
import type { Loaded } from '../../../core/loaded';
import { type TextKey, Texts } from '../../../core/texts';
import type { InventoryList as Reply } from '../../../services/admin-dashboard/inventory';
import { valueOf } from '../record-fields';

type Field = readonly [label: TextKey | '', field: string];

/**
 * One kind of the inventory's records, with a line for each field. Where there are none, the server
 * says so. With `opens` a tap opens one.
 */
@Component({
  selector: 'app-inventory-list',
  imports: [EmptyNote, ListEnd, RecordCard, Status, TryAgain],
  template: `
    @if (reply()?.status === '400') {
      <app-empty-note [text]="reply()!.message" />
    } @else {
      @for (record of rows.shown(); track $index) {
        @let lines = linesOf(record);
        <app-record-card
          [title]="(numbered() ? $index + 1 + '. ' : '') + lines[0].label + lines[0].text"
          [aside]="asideOf(record)"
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
      <app-list-end [list]="rows" />
    }
    <app-try-again [list]="list()" />
  `,
})
export class InventoryList {
  private readonly texts = inject(Texts);

  readonly list = input.required<Loaded<Reply<object>>>();
  /** The first leads. Some say enough without a label. */
  readonly fields = input.required<readonly Field[]>();
  /** Stands beside the first. */
  readonly aside = input<Field>();
  /** Fields that stand there only with a value. */
  readonly optional = input<readonly string[]>([]);
  readonly numbered = input(false, { transform: booleanAttribute });
  /** The field that tells how a request stands. */
  readonly state = input<string>();
  /** How that looks, if it is not the state of a request. */
  readonly tones = input<(state: string) => Tone>();
  readonly opens = input(false, { transform: booleanAttribute });
  readonly opened = output<object>();

  protected readonly reply = computed(() => this.list().value());
  protected readonly rows = unroll(() => this.reply()?.data);

  protected linesOf(record: object) {
    return this.fields()
      .map((field) => this.lineOf(record, field))
      .filter(({ field, text }) => text || !this.optional().includes(field));
  }

  protected asideOf(record: object) {
    const { label, text } = this.lineOf(record, this.aside() ?? ['', '']);
    return text && label + text;
  }

  protected textOf(record: object, field: string) {
    return String(valueOf(record, field) ?? '');
  }

  private lineOf(record: object, [label, field]: Field) {
    return {
      label: label && `${this.texts.get(label)} : `,
      field,
      text: this.textOf(record, field),
    };
  }
}
