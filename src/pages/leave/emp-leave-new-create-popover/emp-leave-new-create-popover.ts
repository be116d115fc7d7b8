/*
 * Lists the lessons of each day of a leave and lets the employee name a substitute for each.
 * `wanted` holds the days of the leave, `days` those that have come, and `missing` the difference,
 * which is what the loader asks for, day by day. Choices are kept in `chosen`, which starts from
 * the names confirmed before and is pruned as each day arrives. Nothing reaches the opening page
 * until `onSubmit` closes with that list.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { type Option, SelectField } from '../../../components/select-field';
import { askBeforeLosing } from '../../../core/entered';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Notes } from '../../../core/notes';
import type { ApiResponse } from '../../../core/requests';
import { ServerFault } from '../../../core/server';
import { TextPipe, Texts } from '../../../core/texts';
import { LeaveProvider, type SubstitutionBatch } from '../../../services/leave-provider';
import { daysOf } from '../moments';
import type { NamedSubstitute } from '../named-substitute';

/** The lessons that an employee misses, day by day, each with the colleagues who can take it. */
@Component({
  selector: 'app-emp-leave-new-create-popover',
  imports: [
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonTitle,
    IonToolbar,
    SelectField,
    TextPipe,
  ],
  templateUrl: './emp-leave-new-create-popover.html',
  styleUrl: './emp-leave-new-create-popover.css',
})
export class EmpLeaveNewCreatePopoverPage {
  private readonly Empleave = inject(LeaveProvider);
  protected readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly texts = inject(Texts);
  protected readonly screen = this.navigation.here()!;

  /** First and last day of the leave. */
  readonly data = input.required<{ Startdate: string; Enddate: string }>();
  /** Whom the employee has named before: they stand chosen, so that nobody is lost with a change. */
  readonly confirmed = input<readonly NamedSubstitute[]>([]);

  private readonly wanted = computed(() => daysOf(this.data().Startdate, this.data().Enddate));
  /** What has come so far. */
  protected readonly days = signal<
    readonly { day: string; date: string; batches: ReturnType<typeof lessonsOf>[] }[]
  >([]);
  /**
   * Days are matched by the `day` that was asked for, not by the `date` in the reply, so a day
   * counts as known even if the server writes its date differently.
   */
  private readonly missing = computed(() => {
    const known = new Set(this.days().map(({ day }) => day));
    return this.wanted().filter((day) => !known.has(day));
  });
  protected readonly missingDays = computed(() => {
    const days = this.missing();
    // Up to three days are listed with commas. Of four or more only the first and last are named,
    // joined by a dash, though days between them may have come already.
    return days.length > 3 ? `${days[0]} – ${days.at(-1)}` : days.join(', ');
  });
  protected readonly lessons = loaded({
    ask: ({ uniqueid, access_token }) => this.getSubstitution(uniqueid, access_token),
    // The waiting text is for an empty screen only. Once one day is there, this gives false.
    waiting: () => !this.days().length && 'showloder.Wait',
    failure: 'stay',
    refused: 'back',
    title: this.texts.get('message_create.aler'),
  });

  /** In the order in which their lessons were first given to somebody. */
  private readonly chosen = linkedSignal(() => this.confirmed());

  constructor() {
    askBeforeLosing(() => {
      const [chosen, confirmed] = [this.chosen(), this.confirmed()];
      // Entries are compared as objects, not by content. Choosing somebody else and then the first
      // colleague again makes a new object, and so still counts as a change.
      return chosen.length !== confirmed.length || chosen.some((one) => !confirmed.includes(one));
    });
  }

  /** "Class" before the name of a class that does not tell it itself. */
  protected titleOf(section: string) {
    // With the word "Class", "class 5 - A" stays as it is, since case is ignored, while "Five - A"
    // becomes "Class : Five - A".
    const word = this.texts.get('general.CLASS');
    return String(section).toLowerCase().includes(word.toLowerCase())
      ? section
      : `${word} : ${section}`;
  }

  /** Whoever was named by mistake is taken back with "Nobody". */
  protected choicesFor(colleagues: readonly Option[], substitute: string): readonly Option[] {
    // "Nobody" is offered only where there is somebody to take back. Its empty value is what
    // `setSubtituteIndex` treats as a removal.
    if (!substitute) return colleagues;
    return [{ value: '', label: this.texts.get('Substitute.nobody') }, ...colleagues];
  }

  protected setSubtituteIndex(
    { day, date }: { day: string; date: string },
    time_table_entry_id: string | number,
    substitute_id: string,
  ) {
    const named = { day, selection: { date, time_table_entry_id, substitute_id } };
    const isSame = isFor(day, time_table_entry_id);
    // Keeps at most one entry for a lesson on a day. An empty id removes it, a lesson not yet in
    // the list goes to the end, and one already there is replaced in place, which keeps the order.
    this.chosen.update((chosen) => {
      if (!substitute_id) return chosen.filter((other) => !isSame(other));
      if (!chosen.some(isSame)) return [...chosen, named];
      return chosen.map((other) => (isSame(other) ? named : other));
    });
  }

  protected substituteOf(day: string, lesson: string | number) {
    return this.chosen().find(isFor(day, lesson))?.selection.substitute_id ?? '';
  }

  protected onSubmit() {
    // An empty list is an answer too: the opening page takes it over, and so drops everybody
    // confirmed before.
    return this.close(this.chosen());
  }

  /** Without an answer, what was confirmed before stays. */
  close(chosen?: readonly NamedSubstitute[]) {
    return this.navigation.leave(this.screen, chosen);
  }

  /** The server tells of one day at a time: of those that have not come yet, one after the other. */
  private async getSubstitution(user_id: string, token: string) {
    // Starts as a success, so that a run with no day missing, or with each one answered, ends
    // well.
    let reply: ApiResponse = { status: '200', message: '' };
    // The list is read once, at the start, so adding to `days` inside the loop does not disturb
    // it. A later run asks only for the days that failed or were not reached.
    for (const day of this.missing()) {
      // Checked before each request: once the chooser is closed, no further day is asked for.
      if (!this.navigation.isOpen(this.screen)) return reply;
      // The request wants no leading zeros: 2024-03-05 is sent as 2024-3-5, and 2024-10-05 as
      // 2024-10-5. `day` itself keeps its zeros, which the sorting below relies on.
      const written = day.replaceAll('-0', '-');
      const asked = { user_id, start_date: written, end_date: written };
      const answer = await this.Empleave.SubstitutionLeave(asked, token);
      // These two end the run at once, and the remaining days are not asked for.
      if (answer.status === '400' || answer.status === '401') return answer;
      if (answer.status !== '200') {
        // Any other failure is remembered while the next days are still tried. If several fail,
        // the last one is reported.
        reply = answer;
        continue;
      }
      // One day was asked for, so only the first entry is used. If there is none, the day is still
      // entered under its own name, and is therefore not missing any more.
      const [{ date, batches } = { date: day }] = entriesOf(answer.substitution_list);
      const come = { day, date, batches: entriesOf(batches).map(lessonsOf) };
      // A day that failed at first can come after later ones. Sorting puts it back in its place,
      // on a new array, so the signal's old value is not changed.
      this.days.update((days) =>
        [...days, come].sort((one, other) => (one.day < other.day ? -1 : 1)),
      );
      // Whoever was named before, and is not free any more, would go along unseen.
      const lessons = come.batches.flatMap(({ lessons }) => lessons);
      // Free means that the lesson is still listed and the colleague is still offered for it. Ids
      // may be numbers or text, so both sides are compared as text.
      const isFree = ({ selection }: NamedSubstitute) =>
        lessons.some(
          ({ id, colleagues }) =>
            String(id) === String(selection.time_table_entry_id) &&
            colleagues.some(({ value }) => String(value) === String(selection.substitute_id)),
        );
      // Only the entries of the day that has just come are tested. Those of other days stay until
      // their own day arrives, or for good if it is not among the days asked for.
      this.chosen.update((chosen) => chosen.filter((one) => one.day !== day || isFree(one)));
      // Substitutes can be named while further days load.
      this.notes.closeWaiting();
    }
    // Thrown only after the loop, so the days that did come are already in `days` and can be used.
    if (reply.status !== '200') throw new ServerFault(reply);
    return reply;
  }
}

/**
 * Takes the lesson first and gives back a test for `some`, `find` and `filter`. The day belongs to
 * the key: the same timetable entry on two days is two lessons, each with its own substitute.
 */
const isFor =
  (day: string, lesson: string | number) =>
  ({ day: itsDay, selection }: NamedSubstitute) =>
    itsDay === day && String(selection.time_table_entry_id) === String(lesson);

/**
 * Turns a batch of the reply into what the chooser shows, with colleagues as options for a select
 * field. `isClosed` looks at the batch's own list of substitutes, not at the lists of its lessons.
 */
function lessonsOf(batch: SubstitutionBatch) {
  return {
    section: `${batch.course_name} - ${batch.batch_name}`,
    isClosed: !entriesOf(batch.employee_substitute_list).length,
    lessons: entriesOf(batch.class_timings_list).map((lesson) => ({
      id: lesson.timetable_entry_id,
      timing: lesson.class_timings,
      colleagues: entriesOf(lesson.employee_substitute_list).map((colleague) => ({
        value: colleague.substitute_id,
        label: colleague.substitute_name,
      })),
    })),
  };
}
