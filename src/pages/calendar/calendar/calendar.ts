/*
 * Fetches the events of the signed-in user once and works out everything else from that reply and
 * the chosen day. Each usable event gets real times and a first and last day as text; the colours
 * in the month and the list beneath it both come from the same search by day. Swiping and the
 * pickers for year and month only move `currentDate`, on which the title and the list depend.
 */
import { DatePipe } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Alerts } from '../../../core/alerts';
import { dayText, today } from '../../../core/dates';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { once } from '../../../core/once';
import { signedIn } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { CalendarProvider } from '../../../services/calendar-provider';
import { MonthView, monthsFrom } from '../month-view';

/** The institute's events, month by month. */
@Component({
  selector: 'app-calendar',
  imports: [
    DatePipe,
    IonButton,
    IonContent,
    IonIcon,
    MonthView,
    PageHeader,
    SwitchInstituteComponent,
    TextPipe,
  ],
  templateUrl: './calendar.html',
  styleUrl: './calendar.css',
})
export class CalendarPage {
  private readonly alerts = inject(Alerts);
  private readonly calenprovider = inject(CalendarProvider);
  private readonly texts = inject(Texts);

  private readonly user = signedIn();
  /** Nobody tells applicants of events here. */
  private readonly isApplicant = computed(() => this.user()?.user_type === 'Online Admission');
  /** Until they choose a child, parents see the events of all of theirs. */
  protected readonly isOfChild = computed(
    () => !!this.user() && this.user()!.uid === this.user()!.active_stuMasterId,
  );
  /**
   * Undefined `params` mean no question, both for applicants and before the user is known.
   */
  private readonly reply = loaded({
    params: () => (this.isApplicant() ? undefined : this.user()),
    ask: ({ user_type, uniqueid, uid, access_token }) =>
      this.calenprovider.getCalData(user_type, uniqueid, uid, access_token),
    crash: ['error in calendar', 'getCalData'],
  });
  private readonly eventSource = computed(() =>
    entriesOf(this.reply.value()?.view_events).flatMap((event) => {
      // An event without a readable start is dropped by the empty list below. One without a
      // readable end ends when it starts.
      const startTime = timeOf(event.start);
      const endTime = timeOf(event.end) ?? startTime;
      if (!startTime || !endTime) return [];
      // Compared as numbers, since two Date objects are never equal by `===`, even at the same
      // moment.
      const lasts = Number(startTime) !== Number(endTime);
      // As "yyyy-MM-dd" texts these sort like the days themselves, so `eventsOn` can compare them
      // as strings.
      const [first, last] = [dayText(startTime), dayText(endTime)];
      // Whole days come without a time.
      const format = event.start.length > 10 ? 'yyyy-MM-dd HH:mm' : 'yyyy-MM-dd';
      return { ...event, startTime, endTime, lasts, first, last, format };
    }),
  );

  /** The chosen day, whose month shows. */
  protected readonly currentDate = signal(today());
  /**
   * The time makes the text local. A bare "2026-07-01" would be read as UTC, which west of
   * Greenwich is still June.
   */
  protected readonly viewTitle = computed(() =>
    new Date(`${this.currentDate()}T00:00`).toLocaleDateString(this.texts.locale(), {
      month: 'long',
      year: 'numeric',
    }),
  );
  /**
   * Both ends count: an event from 2026-03-30 to 2026-04-02 is found on each of its four days,
   * across the turn of the month.
   */
  private readonly eventsOn = computed(() => {
    const events = this.eventSource();
    return (day: string) => events.filter(({ first, last }) => first <= day && day <= last);
  });
  /**
   * Of several events on a day, the first in the order of the reply gives the colour. A day
   * without events has none.
   */
  protected readonly getColor = computed(() => {
    const eventsOn = this.eventsOn();
    return (day: string) => eventsOn(day)[0]?.color;
  });
  protected readonly events = computed(() => this.eventsOn()(this.currentDate()));
  /**
   * Applicants count as known at once, because no reply will ever come for them.
   */
  protected readonly isKnown = computed(() => this.isApplicant() || !!this.reply.value());

  /** What was picked last; turning the pages does not change it. */
  private selectedYear = today().slice(0, 4);
  /**
   * By way of a number to lose the leading zero: "2026-07-01" gives "7".
   */
  private selectedMonth = String(Number(today().slice(5, 7)));

  /**
   * One month back. The day stays the same where it can: 31 March becomes the last of February.
   */
  protected swipeLeft() {
    this.currentDate.update((day) => monthsFrom(day, -1));
  }

  protected swipeRight() {
    this.currentDate.update((day) => monthsFrom(day, 1));
  }

  protected readonly selectYear = once(async () => {
    // From 2015 up to and including 2050.
    const years = Array.from({ length: 36 }, (_, place) => String(2015 + place));
    const options = years.map((year) => ({ label: year, value: year }));
    const year = await this.alerts.pickOne(
      this.texts.get('app.select_year'),
      options,
      this.selectedYear,
    );
    if (!year) return;
    // Remembered before the month is asked for, so the year stays picked even if the second
    // question is left without an answer; the calendar itself does not move then.
    this.selectedYear = year;
    await this.selectMonth(year);
  });

  private async selectMonth(year: string) {
    const month = await this.alerts.pickOne(
      this.texts.get('emp_create_attendance.placeholder1'),
      this.texts.months(),
      this.selectedMonth,
    );
    if (!month) return;
    this.selectedMonth = month;
    const now = new Date();
    const years = Number(year) - now.getFullYear();
    // Counted from today, not from the day shown, so the day of the month is today's, or the last
    // one of a shorter month. On 15 November 2025, picking February 2026 gives 12 + 2 - 1 - 10 = 3
    // months on: 15 February 2026.
    this.currentDate.set(monthsFrom(today(), 12 * years + Number(month) - 1 - now.getMonth()));
  }
}

/** Without a zone a time is local, and so is a bare day. Some servers write "0000-00-00" for none. */
function timeOf(text: string | null) {
  // Null becomes "nullT00:00" and zeros name a month that does not exist; both make an invalid
  // date, which is returned as undefined. The space turns into a "T" for the ISO form, which is
  // read alike everywhere.
  const time = new Date(text && text.length > 10 ? text.replace(' ', 'T') : `${text}T00:00`);
  return isNaN(Number(time)) ? undefined : time;
}
