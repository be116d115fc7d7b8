/*
 * Shows the attendance of one section for a chosen lesson and day. Two requests follow each other:
 * the first brings the lessons and selects one, the second runs once both a lesson and a day are
 * there. The rows are derived from the second reply, so they change with either choice.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { choice } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { DateField } from '../../../components/date-field';
import { loaded } from '../../../core/loaded';
import { type TextKey, TextPipe } from '../../../core/texts';
import { AdminReportProvider } from '../../../services/admin-report-provider';

/** How each status is shown. */
const icons = new Map<string, { name: string; label: TextKey }>([
  ['Present', { name: 'checkmark-circle', label: 'admin_attandence.title2' }],
  ['AB', { name: 'close-circle', label: 'admin_attandence.title3' }],
  ['NA', { name: 'lock', label: 'admin_attandence.NotTaken' }],
]);

/** Who of a section was there in a lesson, to be chosen with the day. */
@Component({
  selector: 'app-section-attendance',
  imports: [ChoiceField, DateField, IonIcon, TextPipe],
  templateUrl: './section-attendance.html',
  styleUrl: './section-attendance.css',
})
export class SectionAttendance {
  private readonly attend = inject(AdminReportProvider);

  readonly batch_id = input.required<string>();
  readonly selecteddate = input.required<string>();

  /**
   * Starts with the day of the input and can be changed in the field; a new input value sets it
   * again.
   */
  protected readonly date = linkedSignal(this.selecteddate);
  /** The first one to begin with. */
  protected readonly lesson = choice({
    from: loaded({
      // Follows the inputs and not the date field, so picking another day keeps the list of
      // lessons and the chosen one.
      params: () => ({ batch_id: this.batch_id(), date: this.selecteddate() }),
      ask: ({ uniqueid, access_token }, section) =>
        this.attend.getsubjectlist({ user_id: uniqueid, ...section }, access_token),
      offline: 'ask',
      waiting: false,
      refused: 'back',
      answered: ({ subjectsandclasstimings_list: lessons = [] }) => {
        // With an empty list nothing is selected, and the attendance is not asked for. The id is
        // turned into text because the choice holds its ids as strings.
        const first = lessons.at(0);
        if (first) this.lesson.id.set(String(first.timetable_entry_id));
      },
    }),
    list: ({ subjectsandclasstimings_list }) => subjectsandclasstimings_list,
    option: ({ timetable_entry_id, subjectandclass_timings }) => ({
      value: timetable_entry_id,
      label: subjectandclass_timings,
    }),
  });

  private readonly summaryreport = loaded({
    params: () => {
      // The whole lesson is read and not just its id, since the request needs its subject_id and
      // class_timing_id. Without a lesson, or with the field emptied, undefined takes the place of
      // the parameters.
      const [lesson, date] = [this.lesson.value(), this.date()];
      return lesson && date ? { lesson, date } : undefined;
    },
    ask: ({ uniqueid, access_token }, { lesson: { subject_id, class_timing_id }, date }) => {
      const batch_id = this.batch_id();
      const request = { user_id: uniqueid, date, subject_id, batch_id, class_timing_id };
      return this.attend.getsummarydetails(request, access_token);
    },
    offline: 'ask',
  });
  /**
   * A status that is not in the map keeps its row but gets no icon. Before the first reply the
   * list is empty.
   */
  protected readonly rows = computed(() =>
    (this.summaryreport.value()?.attendance_list ?? []).map((row) => ({
      ...row,
      icon: icons.get(row.status),
    })),
  );
}
