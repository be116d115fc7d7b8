/*
 * Draws a timetable as tabs, with a section of periods for each day. All of it is computed from
 * the `timetable` input, and whether a month or a week was asked for decides what stands on the
 * tabs and what above the periods. Labels, days and the place of today are matched by index alone,
 * so the server's lists must run in the same order.
 */
import { Component, computed, input, linkedSignal } from '@angular/core';
import { EmptyNote } from '../../components/empty-note';
import { Tabs } from '../../components/tabs/tabs';
import { entriesOf } from '../../core/lists';
import type { Period } from '../../services/timetable-provider';
import { type ShownTimetable, placeOfToday } from './shown-timetable';

/** A timetable, a tab for each day. */
@Component({
  selector: 'app-timetable-days',
  imports: [EmptyNote, Tabs],
  template: `
    @if (days().length) {
      <app-tabs [labels]="labels()" [today]="today()" [(active)]="active">
        @for (day of days(); track $index) {
          <section>
            <h2>
              <bdi>{{ day.heading }}</bdi>
            </h2>
            @for (period of day.periods; track $index) {
              <article>
                @for (line of tells()(period); track $index) {
                  @if (line) {
                    <p>{{ line }}</p>
                  }
                }
                <time
                  ><bdi>{{ joined(period.start_time, period.end_time) }}</bdi></time
                >
              </article>
            } @empty {
              <app-empty-note [text]="free()" icon="md-time" />
            }
          </section>
        }
      </app-tabs>
    } @else {
      <app-empty-note [text]="none()" icon="md-time" />
    }
  `,
  styleUrl: './timetable-days.css',
})
export class TimetableDays {
  readonly timetable = input.required<ShownTimetable>();
  /** What stands on a period's card, besides its time. */
  readonly tells = input(({ subject, name, emp_name }: Period) => [subject, name, emp_name]);
  /** For a day without lessons, and for a timetable without days. */
  readonly free = input.required<string>();
  readonly none = input.required<string>();

  /**
   * A missing time leaves no stray dash: '09:00' and '09:45' give '09:00 - 09:45', while '09:00'
   * and '' give '09:00'.
   */
  protected readonly joined = (...times: string[]) => times.filter(Boolean).join(' - ');
  private readonly isMonth = computed(() => this.timetable().asked.type === 'M');
  /**
   * Tabs and headings complement each other: a month has dates on its tabs and weekdays as
   * headings, a week the other way round.
   */
  protected readonly labels = computed(() => {
    const { day_list, date_list } = this.timetable();
    return entriesOf(this.isMonth() ? date_list : day_list);
  });
  protected readonly days = computed(() => {
    const { status, timetable } = this.timetable();
    // No days at all make the template show `none`. A day that is there but has no periods keeps
    // its tab and shows `free`.
    if (status === '400') return [];
    return entriesOf(timetable).map(({ date, weekday, data }) => ({
      heading: this.isMonth() ? weekday : date,
      periods: entriesOf(data),
    }));
  });
  /**
   * Counts among the same entries as `days`, so it can serve as the index of a tab. It is -1 if
   * today is not among them, as in any month but the present one.
   */
  protected readonly today = computed(() => placeOfToday(this.timetable()));
  /** Each timetable that comes begins with its first day. */
  protected readonly active = linkedSignal({ source: this.timetable, computation: () => 0 });
}
