/*
 * Shows an employee's timetable for a chosen span, starting with this week. The span feeds the
 * request, so choosing another one loads again. The reply is then rebuilt with the periods of each
 * day sorted by start time, while the days keep the order in which they came. Sorting relies on a
 * helper that turns a written time into minutes.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { TextPipe } from '../../../core/texts';
import { type Period, TimetableProvider } from '../../../services/timetable-provider';
import { shownTimetable, thisWeek } from '../shown-timetable';
import { SpanChoice } from '../span-choice';
import { TimetableDays } from '../timetable-days';

/** What an employee teaches. */
@Component({
  selector: 'app-emp-timetable',
  imports: [
    IonContent,
    PageHeader,
    SpanChoice,
    SwitchInstituteComponent,
    TextPipe,
    TimetableDays,
    TryAgain,
  ],
  templateUrl: './emp-timetable.html',
})
export class EmpTimetablePage {
  private readonly dtime = inject(TimetableProvider);

  protected readonly span = signal(thisWeek());
  protected readonly reply = shownTimetable({
    params: () => this.span(),
    ask: ({ uniqueid, uid, access_token }, span) =>
      this.dtime.getEmpJsonData(uniqueid, { employee_id: uid, ...span }, access_token),
    crash: ['error in emp timetable', 'timedata'],
  });
  /** The server sends the periods in any order. */
  protected readonly timetable = computed(() => {
    const reply = this.reply.value();
    return (
      reply && {
        ...reply,
        timetable: entriesOf(reply.timetable).map((day) => ({
          ...day,
          data: entriesOf(day.data).sort((one, other) => startOf(one) - startOf(other)),
        })),
      }
    );
  });

  /**
   * Gives three parts: class with batch, name, and subject. Class '5' and batch 'A' become '5-A';
   * if one is missing, the other stands without a hyphen.
   */
  protected readonly lessonOf = (period: Period) => [
    [period.class, period.batch].filter(Boolean).join('-'),
    period.name,
    period.subject,
  ];
}

/** Minutes since midnight of "02:00PM" or "2:00 pm"; what is no time comes last. */
function startOf({ start_time }: Period) {
  // A missing time, or one without am or pm such as "14:00", does not match, and the empty array
  // then leaves half undefined.
  const [, hours, minutes, half] = /^\s*(\d+):(\d+)\s*([ap])m\s*$/i.exec(start_time) ?? [];
  // 1440 lies just behind 11:59 pm, which gives 1439, so unreadable times sort after the readable
  // ones of a day.
  if (!half) return 24 * 60;
  // The remainder turns hour 12 into 0 before the afternoon is added: "12:15 am" gives 15, "12:30
  // pm" gives 750 and "02:00PM" gives 840.
  return ((Number(hours) % 12) + (half.toLowerCase() === 'p' ? 12 : 0)) * 60 + Number(minutes);
}
