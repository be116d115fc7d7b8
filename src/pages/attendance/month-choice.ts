/*
 * Lets the user pick a month and a year, each from a dialog opened by its own button. Both write
 * to the one two-way `value`, replacing the picked part and keeping the other. Year and month are
 * held as text, the form in which the dialogs get and return them.
 */
import { Component, computed, inject, model } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Alerts } from '../../core/alerts';
import { TextPipe, Texts } from '../../core/texts';

/** As requests name it. */
export interface Month {
  year: string;
  /** "1" to "12" */
  month: string;
}

const firstYear = 2015;
const lastYear = 2050;

export function thisMonth(): Month {
  const now = new Date();
  // `getMonth` counts from 0, so January gives "1" and December "12", without a leading zero.
  return { year: String(now.getFullYear()), month: String(now.getMonth() + 1) };
}

/**
 * Two buttons in a title bar, for month and year: `<app-month-choice [(value)]="month" />`. A choice
 * that is confirmed unchanged counts as a new one, so that the month loads again.
 */
@Component({
  selector: 'app-month-choice',
  imports: [IonButton, IonIcon, TextPipe],
  template: `
    <ion-button
      [attr.aria-label]="('emp_create_attendance.placeholder1' | text) + ': ' + selectedMonth()"
      (click)="selectMonth()"
    >
      {{ selectedMonth() }}
      <ion-icon name="arrow-dropdown" aria-hidden="true" />
    </ion-button>
    <ion-button
      [attr.aria-label]="('homeparent.select_year' | text) + ': ' + value().year"
      (click)="selectYear()"
    >
      {{ value().year }}
      <ion-icon name="arrow-dropdown" aria-hidden="true" />
    </ion-button>
  `,
  styles: `
    :host {
      display: contents;
    }

    ion-button {
      --padding-start: 3px;
      --padding-end: 3px;
    }

    ion-icon {
      margin-inline-start: 4px;
      font-size: 0.7em;
    }
  `,
})
export class MonthChoice {
  private readonly alerts = inject(Alerts);
  private readonly texts = inject(Texts);

  readonly value = model.required<Month>();
  protected readonly selectedMonth = computed(() => this.texts.month(this.value().month));

  protected async selectMonth() {
    const title = this.texts.get('emp_create_attendance.placeholder1');
    const month = await this.alerts.pickOne(title, this.texts.months(), this.value().month);
    // The spread makes a new object even if the same month was picked, and this is what lets an
    // unchanged choice count as new: a signal compares objects by identity. Without an answer
    // nothing is set.
    if (month) this.value.update((value) => ({ ...value, month }));
  }

  protected async selectYear() {
    // Both ends count, hence the 1: in 2024 this is 2024 - 2015 + 1 = 10, for "2015" to "2024".
    // Years to come are not offered, and after `lastYear` the list stops growing.
    const count = Math.min(new Date().getFullYear(), lastYear) - firstYear + 1;
    const years = Array.from({ length: count }, (_, index) => String(firstYear + index));
    const year = await this.alerts.pickOne(
      this.texts.get('homeparent.select_year'),
      years.map((year) => ({ label: year, value: year })),
      this.value().year,
    );
    if (year) this.value.update((value) => ({ ...value, year }));
  }
}
