/*
 * Edits the first and last day of a period and decides which period a list is really asked for.
 * The fields write each change into the model, even one that reverses the days, and a toast tells
 * of it. askedFor holds such a query back, so the fields may show other days than the list was
 * loaded for.
 */
import { Component, inject, linkedSignal, model } from '@angular/core';
import { DateField } from '../../../components/date-field';
import { today } from '../../../core/dates';
import { Notes } from '../../../core/notes';
import { TextPipe, Texts } from '../../../core/texts';

interface Period {
  start_date: string;
  end_date: string;
}

export const periodOfToday = (): Period => ({ start_date: today(), end_date: today() });

/**
 * What a list is asked for. While its days are the wrong way round it stays as it was, until another
 * report is chosen.
 */
export function askedFor<Query extends Period & { report_type?: string }>(query: () => Query) {
  // The source follows every query, while the value is the last one let through. With type 3 asked
  // for days 1 to 5, a start on day 8 keeps 1 to 5; choosing type 4 then lets 8 to 5 through, as
  // the old list would belong to another report.
  return linkedSignal<Query, Query>({
    source: query,
    computation: (now, last) => {
      // Dates are compared as text, which gives the right order for forms such as 2024-03-09, with
      // the larger units first and a fixed width.
      if (!last || now.start_date <= now.end_date) return now;
      return last.source.report_type === now.report_type ? last.value : now;
    },
  });
}

/** First and last day of a list. */
@Component({
  selector: 'app-period-fields',
  imports: [DateField, TextPipe],
  template: `
    <app-date-field
      [label]="'admin_events_view.startdate' | text"
      [value]="period().start_date"
      (valueChange)="change({ start_date: $event })"
    />
    <app-date-field
      [label]="'admin_events_view.enddate' | text"
      [min]="period().start_date"
      [value]="period().end_date"
      (valueChange)="change({ end_date: $event })"
    />
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class PeriodFields {
  private readonly notes = inject(Notes);
  private readonly texts = inject(Texts);

  readonly period = model.required<Period>();

  protected change(day: Partial<Period>) {
    // Merged before the check, so that the new day is compared with the other one as it stands.
    this.period.update((period) => ({ ...period, ...day }));
    const { start_date, end_date } = this.period();
    if (start_date > end_date) this.notes.toast(this.texts.get('admin_transport.popup'));
  }
}
