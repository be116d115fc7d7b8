import { Component, input, output } from '@angular/core';
import { EmptyNote } from '../../components/empty-note';
import { FormattedText } from '../../components/formatted-text/formatted-text';
import { RecordCard } from '../../components/record-card/record-card';
import { Tabs } from '../../components/tabs/tabs';
import type { NoticeEntry } from '../../services/notice-provider';

interface List {
  notices: readonly NoticeEntry[] | null | undefined;
  /** The server has answered that there are none. */
  isEmpty: boolean;
}

/** Notices to the user's own role, and beside them those to everybody. A tap opens one. */
@Component({
  selector: 'app-notice-board',
  imports: [EmptyNote, FormattedText, RecordCard, Tabs],
  template: `
    <app-tabs [labels]="labels()" (opened)="$event === 1 && generalShown.emit()">
      @for (list of [own(), general()]; track $index; let isGeneral = $last) {
        <section>
          @for (notice of list.notices; track $index) {
            <app-record-card
              [title]="notice.notice_title"
              [aside]="notice.notice_date"
              (opened)="isGeneral ? generalOpened.emit(notice) : ownOpened.emit(notice)"
            >
              <app-formatted-text preview [html]="notice.notice_description" />
            </app-record-card>
          }
          @if (list.isEmpty) {
            <app-empty-note [text]="emptyText()" icon="md-desktop" />
          }
        </section>
      }
    </app-tabs>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class NoticeBoard {
  /** Of the two lists. */
  readonly labels = input.required<readonly [own: string, general: string]>();
  readonly emptyText = input.required<string>();
  readonly own = input.required<List>();
  readonly general = input.required<List>();
  readonly ownOpened = output<NoticeEntry>();
  readonly generalOpened = output<NoticeEntry>();
  /** The user turns to the general list, or taps its tab once more. */
  readonly generalShown = output();
}
