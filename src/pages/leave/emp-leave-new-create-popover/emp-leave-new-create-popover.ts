import { Component, type OnInit, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { SelectField } from '../../../components/select-field';
import { Alerts } from '../../../core/alerts';
import { entriesOf } from '../../../core/lists';
import { Navigation } from '../../../core/navigation';
import { Notes } from '../../../core/notes';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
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
export class EmpLeaveNewCreatePopoverPage implements OnInit {
  private readonly alerts = inject(Alerts);
  private readonly Empleave = inject(LeaveProvider);
  private readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly screen = this.navigation.here()!;

  /** First and last day of the leave. */
  readonly data = input.required<{ Startdate: string; Enddate: string }>();
  /** Whom the employee has named before: they stand chosen, so that nobody is lost with a change. */
  readonly confirmed = input<readonly NamedSubstitute[]>([]);

  protected readonly days = signal<
    { day: string; date: string; batches: ReturnType<typeof lessonsOf>[] }[]
  >([]);
  /** By day and lesson, in the order in which they were first chosen. */
  private readonly chosen = new Map<string, NamedSubstitute>();

  async ngOnInit() {
    this.confirmed().forEach((named) => this.choose(named));
    const { Startdate, Enddate } = this.data();
    const arrived = this.notes.wait(this.texts.get('showloder.Wait'), { screen: this.screen });
    let refusal: string | undefined;
    // The server tells of one day at a time.
    for (const day of daysOf(Startdate, Enddate)) {
      const reply = await this.getSubstitution(day);
      if (reply?.status === '400') refusal = reply.message;
      if (!reply || reply.status === '400') break;
      const [found] = reply.status === '200' ? entriesOf(reply.substitution_list) : [];
      if (!found) continue;
      const batches = entriesOf(found.batches).map(lessonsOf);
      this.days.update((days) => [...days, { day, date: found.date, batches }]);
    }
    arrived();
    if (refusal === undefined) return;
    await this.alerts.show(this.texts.get('message_create.aler'), refusal);
    await this.close();
  }

  protected setSubtituteIndex(
    { day, date }: { day: string; date: string },
    time_table_entry_id: string | number,
    substitute_id: string,
  ) {
    this.choose({ day, selection: { date, time_table_entry_id, substitute_id } });
  }

  protected substituteOf(day: string, lesson: string | number) {
    return this.chosen.get(`${day} ${lesson}`)?.selection.substitute_id ?? '';
  }

  protected onSubmit() {
    return this.close([...this.chosen.values()]);
  }

  /** Without an answer, what was confirmed before stays. */
  close(chosen?: readonly NamedSubstitute[]) {
    return this.navigation.leave(this.screen, chosen);
  }

  private choose(named: NamedSubstitute) {
    this.chosen.set(`${named.day} ${named.selection.time_table_entry_id}`, named);
  }

  /** Nothing once the user has been told why there is no answer, or has closed the chooser. */
  private async getSubstitution(day: string) {
    const { uniqueid: user_id, access_token } = await this.session.user();
    const isWanted = () => this.navigation.isOpen(this.screen);
    if (!isWanted()) return undefined;
    const written = day.replaceAll('-0', '-');
    return this.server.call(
      () =>
        this.Empleave.SubstitutionLeave(
          { user_id, start_date: written, end_date: written },
          access_token,
        ),
      { isWanted, screen: this.screen, waiting: false },
    );
  }
}

function lessonsOf(batch: SubstitutionBatch) {
  return {
    title: `${batch.course_name} - ${batch.batch_name}`,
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
