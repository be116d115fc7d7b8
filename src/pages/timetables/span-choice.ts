import { Component, inject, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { Alerts } from '../../core/alerts';
import { Texts } from '../../core/texts';
import type { TimetableSpan } from '../../services/timetable-provider';
import { thisWeek } from './shown-timetable';

// prettier-ignore
const weeks = [
  'timetable.week1', 'timetable.week2', 'timetable.week3',
  'timetable.week4', 'timetable.week5', 'timetable.week6',
] as const;

type Labels = readonly [button: string, title: string];

/**
 * Two buttons in a timetable's title bar, for a month and for a week of this month. The button that
 * was used last is marked.
 */
@Component({
  selector: 'app-span-choice',
  imports: [IonButton],
  template: `
    <ion-button [class.used]="used() === 'M'" (click)="chooseMonth()">{{ month()[0] }}</ion-button>
    <ion-button [class.used]="used() === 'W'" (click)="chooseWeek()">{{ week()[0] }}</ion-button>
  `,
  styles: `
    :host {
      display: contents;
    }

    /* Beside large texts, too, the title has room for its words. */
    ion-button {
      --padding-start: 5px;
      --padding-end: 5px;
      min-height: 44px;
      margin: 0;
      font-size: min(var(--velo-text-detail), 15px);
    }

    ion-button.used {
      --background: #fee7b2;
      --border-radius: var(--velo-radius);
      --ion-toolbar-color: #690606;
    }
  `,
})
export class SpanChoice {
  private readonly alerts = inject(Alerts);
  private readonly texts = inject(Texts);

  readonly month = input.required<Labels>();
  readonly week = input.required<Labels>();
  /** As the screen spells it behind "First", in English. */
  readonly weekWord = input('week');
  /** Also one that was chosen before: it then loads again. */
  readonly chosen = output<TimetableSpan>();

  protected readonly used = signal<TimetableSpan['type'] | undefined>(undefined);
  private readonly weekCount = weeksIn(new Date());
  private currentmonth = String(new Date().getMonth() + 1);
  private currentweek = thisWeek().time;

  protected async chooseMonth() {
    this.used.set('M');
    const months = this.texts.months('long');
    const time = await this.alerts.pickOne(this.month()[1], months, this.currentmonth);
    if (!time) return;
    this.currentmonth = time;
    this.chosen.emit({ type: 'M', time });
  }

  protected async chooseWeek() {
    this.used.set('W');
    const options = weeks.slice(0, this.weekCount).map((week, place) => ({
      value: String(place + 1),
      label: this.texts.get(week, this.weekWord()),
    }));
    const time = await this.alerts.pickOne(this.week()[1], options, this.currentweek);
    if (!time) return;
    this.currentweek = time;
    this.chosen.emit({ type: 'W', time });
  }
}

/** Rows that the month takes in a calendar whose weeks begin on Sunday. */
function weeksIn(date: Date) {
  const first = new Date(date.getFullYear(), date.getMonth(), 1).getDay();
  const length = new Date(date.getFullYear(), date.getMonth() + 1, 0).getDate();
  return Math.ceil((first + length) / 7);
}
