import { Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { dayIn, today } from '../../core/dates';
import { TextPipe, Texts } from '../../core/texts';
import type { Month } from './month-choice';
import { showToday } from './show-today';

/** Something that is noted of a day. */
export interface DayMark {
  /** 1 to 12: each has a colour of its own for its icon. */
  type: string | number;
  icon?: string;
  name: string;
  remark?: string;
  /** Of the text. */
  color?: string;
}

export interface MarkedDay {
  date: string;
  /** Its weekday. */
  day: string;
  marks: readonly DayMark[];
}

/** A month, day by day. A message takes the place of the days. */
@Component({
  selector: 'app-month-table',
  imports: [IonIcon, TextPipe],
  templateUrl: './month-table.html',
  styleUrl: './month-table.css',
  // Without anything to tap, the keyboard needs a place from which to scroll.
  host: { tabindex: '0', role: 'region', '[attr.aria-label]': 'heading()' },
})
export class MonthTable {
  private readonly texts = inject(Texts);

  readonly month = input.required<Month>();
  readonly days = input.required<readonly MarkedDay[]>();
  readonly message = input<string>();

  protected readonly isToday = (date: string) => dayIn(date) === today();
  /** Of this month, the last day that there is anything to tell of. */
  protected readonly latest = computed(() =>
    this.days().findLast(({ date }) => {
      const day = dayIn(date);
      return day <= today() && day.slice(0, 7) === today().slice(0, 7);
    }),
  );
  protected readonly heading = computed(
    () => `${this.texts.month(this.month().month)} - ${this.month().year}`,
  );

  constructor() {
    showToday(this.month);
  }
}
