/*
 * Lets the attendant choose a vehicle, then one of its students, and send an attendance mark for
 * that student. The chosen vehicle's id is the params of the student list, so the second choice
 * depends on the first. On submit the position of the trip is awaited, the state of the trip is
 * checked, and only then is the mark sent. A missing position weakens the mark but does not stop
 * it.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PopoverFrame } from '../../../components/popover-frame';
import { loaded } from '../../../core/loaded';
import { Notes } from '../../../core/notes';
import { NotSent } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { BusTrip, nowhere } from '../../../services/transport/bus-trip';
import { TransportProvider } from '../../../services/transport-provider';
import { StudentView } from '../student-view';

/** The attendant marks a student who has a seat in some vehicle, perhaps another one. */
@Component({
  selector: 'app-transport-add-student',
  imports: [ChoiceField, IonButton, PopoverFrame, StudentView, TextPipe],
  template: `
    <app-popover-frame [title]="'transport.add' | text">
      <form class="app-form" (submit)="create(); $event.preventDefault()">
        <app-choice-field [label]="'transport.bus' | text" [choice]="vehicle" />
        <app-choice-field [label]="'general.student_name' | text" [choice]="student" />
        @if (student.value(); as student) {
          <app-student-view
            [photo]="student.stuPhoto"
            [lines]="[student.dep_course, student.institute, student.stop_name]"
          />
        }
        <ion-button type="submit" expand="block">{{ 'newLessonPlan.create' | text }}</ion-button>
      </form>
    </app-popover-frame>
  `,
})
export class TransportAddStudentPage {
  private readonly notes = inject(Notes);
  private readonly texts = inject(Texts);
  private readonly transport = inject(TransportProvider);
  private readonly trip = inject(BusTrip);

  protected readonly vehicle = choice({
    from: loaded({ ask: () => this.transport.getVehicles(), refused: 'back' }),
    list: ({ details }) => details,
    option: ({ id, vehicle_code }) => ({ value: id, label: vehicle_code }),
  });
  protected readonly student = choice({
    from: offered({
      // Another vehicle gives another id, and with it another list of students to choose from.
      params: () => this.vehicle.id(),
      ask: (_, vehicleId) => this.transport.getStudents(vehicleId),
    }),
    list: ({ students }) => students,
    option: ({ stu_info_stu_master_id, student_name }) => ({
      value: stu_info_stu_master_id,
      label: student_name,
    }),
  });

  protected readonly create = submission({
    ask: async ({ uniqueid: user_id, access_token, at }) => {
      // Read before the wait for the position, so a choice changed in the meantime does not alter
      // whom this mark is for.
      const student = this.student.value();
      // Awaited ahead of the trip check, so that the check sees the trip as it is after the wait.
      // Only an explicit false stops the mark there; with no current trip the comparison fails and
      // the mark goes on.
      const position = await this.trip.position();
      // The beginning of a trip takes back all marks before it.
      if (this.trip.current()?.isKnown === false) throw new NotSent('The trip has not begun.');
      // Just a notice: the mark is still sent, with the values of nowhere in place of a position.
      if (!position) this.notes.toast(this.texts.get('transport.nowhere'));
      // Every field is filled even without a choice: student_id falls back to an empty text and
      // db_id to 0.
      const mark = {
        user_id,
        ...(position ?? nowhere),
        student_id: student?.stu_info_stu_master_id ?? '',
        db_id: student?.db_id ?? 0,
      };
      // Only the sending itself is handed to at; the wait for the position and the check of the
      // trip lie outside it.
      return at(() => this.transport.markAttendance(mark, access_token));
    },
    // It may have arrived, and a second mark would let the student off: the list beneath tells.
    failure: 'back',
    leadsTo: 'back',
  });
}
