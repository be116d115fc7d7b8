import { Component, input, output } from '@angular/core';
import type { InputsOf, Screens } from '../../../core/navigation';
import { type TextKey, TextPipe } from '../../../core/texts';
import type { Count } from '../../../services/admin-report/attendance';
import { isAny } from '../is-any';

/** What a tap on a figure opens: a dashboard, the summary, or the people whom the figure counts. */
export type Flag = InputsOf<Screens['AdminAttendanceDetailsPage']>['flag'] | 'T' | 'E' | 'summary';

type Figure = readonly [
  label: TextKey,
  count: Count | undefined,
  kind: 'all' | 'present' | 'absent',
  flag: Flag,
];

/** Figures of a day that belong together. Where there is nobody, there is nothing to open. */
@Component({
  selector: 'app-figure-card',
  imports: [TextPipe],
  template: `
    <h2>{{ heading() | text }}</h2>
    @for (figure of figures(); track figure[0]) {
      <button type="button" [disabled]="!isAny(figure[1])" (click)="opened.emit(figure[3])">
        <strong [class]="figure[2]">{{ figure[1] }}</strong>
        {{ figure[0] | text }}
      </button>
    }
    @if (note()) {
      <p>{{ note() }}</p>
    }
  `,
  styleUrl: './figure-card.css',
  host: { class: 'app-card', '[class.in-one-row]': 'figures().length === 3' },
})
export class FigureCard {
  readonly heading = input.required<TextKey>();
  readonly figures = input.required<readonly Figure[]>();
  /** What the figures leave open. */
  readonly note = input<string>();
  readonly opened = output<Flag>();

  protected readonly isAny = isAny;
}
