/*
 * Narrows from hostel to floor to room and loads the students of the place chosen so far,
 * beginning as soon as a hostel is known. Ticks gather in one list of ids that is kept apart from
 * the loaded students, so it outlives a change of place. The sessions on offer come with the
 * student list, and the chosen session hangs on them in turn. Submitting sends the ticked ids
 * under that one session and then goes back.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { choice } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { type Option, SelectField } from '../../../components/select-field';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { TryAgain } from '../../../components/try-again';
import { askBeforeLosing } from '../../../core/entered';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import type { RollCallList } from '../../../services/hostel/records';
import { HostelProvider } from '../../../services/hostel-provider';
import { floorChoice, roomChoice } from '../places';

/** Calls the roll of a hostel: who is there is ticked, room by room. */
@Component({
  selector: 'app-hostel-attendance',
  imports: [
    ChoiceField,
    EmptyNote,
    IonButton,
    IonCheckbox,
    IonContent,
    IonFooter,
    ListEnd,
    PageHeader,
    SelectField,
    SwitchInstituteComponent,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './hostel-attendance.html',
  styleUrl: './hostel-attendance.css',
})
export class HostelAttendancePage {
  private readonly dhostel = inject(HostelProvider);
  private readonly texts = inject(Texts);

  protected readonly hostel = choice({
    from: loaded({
      ask: ({ uniqueid, access_token }) => this.dhostel.getHostel(uniqueid, access_token),
      refused: 'back',
      crash: ['error in emp attendance stu list', 'getStuList/getLeaveData'],
    }),
    list: ({ hostel_list }) => hostel_list,
    option: ({ hostel_id, hostel_name }) => ({ value: hostel_id, label: hostel_name }),
  });
  // What failed together is asked for together.
  private readonly askStudentsAgain = () => {
    // Reloads only after a failure, so a list that arrived is left as it is. studentList is
    // declared below, which is fine because this body runs later than the field initializers.
    if (this.studentList.state() === 'failed') this.studentList.reload();
  };
  protected readonly floor = floorChoice(() => this.hostel.id(), this.askStudentsAgain);
  /**
   * Without a floor there is no place to ask rooms for, hence undefined. With one, the hostel id
   * goes along with it.
   */
  protected readonly room = roomChoice(() => {
    const floor_id = this.floor.id();
    return floor_id ? { hostel_id: this.hostel.id(), floor_id } : undefined;
  }, this.askStudentsAgain);
  /** One "Try again" is enough: the field's own. */
  protected readonly hasFieldFailed = computed(() =>
    [this.floor, this.room].some(({ from }) => from.state() === 'failed'),
  );

  /** Of the narrowest place that is chosen. */
  protected readonly studentList = loaded({
    // Only the hostel is needed here. Floor and room are passed on as they stand, so a list for
    // the whole hostel uses the same request as one for a single room.
    params: () => {
      const hostel_id = this.hostel.id();
      if (!hostel_id) return undefined;
      return { hostel_id, room_no: this.room.id(), floor_no: this.floor.id() };
    },
    ask: ({ uniqueid: user_id, access_token }, place) =>
      this.dhostel.getHostelStudent({ user_id, ...place }, access_token),
    waiting: false,
    failure: 'stay',
    refused: 'tell',
  });
  protected readonly rows = unroll(() => this.studentList.value()?.student_list);

  /** An empty room tells none: the sessions stay those of the last list that did. */
  protected readonly sessions = linkedSignal<RollCallList | undefined, Option[]>({
    source: this.studentList.value,
    // A reply with type 1 "Morning" and type 2 "Night" gives two options. A later reply without
    // types returns the previous array itself, and since a signal holding the identical value
    // notifies nobody, the chosen session below stays untouched as well. On the very first run
    // there is no previous value, so the result is an empty list.
    computation: (reply, previous) => {
      const sessions = entriesOf(reply?.attendance_type_list);
      if (!sessions.length) return previous?.value ?? [];
      return sessions.map(({ type_id, type }) => ({ value: type_id, label: type }));
    },
  });
  protected readonly session = linkedSignal<Option[], string>({
    source: this.sessions,
    // Keeps the chosen session when new options still contain it and otherwise clears it. The ids
    // are compared as text because the choice is held as a string: type_id 2 matches "2".
    computation: (sessions, previous) => {
      const isThere = sessions.some(({ value }) => String(value) === previous?.value);
      return isThere ? previous!.value : '';
    },
  });

  /** Ids of all who are there, also in the rooms and hostels before: they go out together. */
  protected readonly present = signal<readonly (string | number)[]>([]);
  protected readonly isCalled = computed(() => this.sessions().length > 0);

  constructor() {
    askBeforeLosing(() => this.present().length > 0);
  }

  protected updateOnCheckBox(id: string | number, isThere: boolean) {
    // The id is taken out first and put back only if ticked, so ticking twice does not list it
    // twice. The comparison is strict, so an id must keep its type: 5 and "5" count as two. A new
    // array is needed for the signal to notice the change.
    const others = this.present().filter((other) => other !== id);
    this.present.set(isThere ? [...others, id] : others);
  }

  protected readonly onSubmit = submission({
    // A session of "0" is handed over as blank, while "2" stays "2".
    required: () => [this.session() === '0' ? '' : this.session(), this.present()],
    missing: [
      this.texts.get('attendence.Status'),
      this.texts.get('HostelAttendance.fill_required'),
    ],
    ask: ({ uniqueid: user_id, access_token }) => {
      // Takes the ticked ids whole, without narrowing them to the list on screen. Everybody in it
      // gets the same session and the same present: 1.
      const rollCall = { student_id: this.present(), session: this.session(), present: 1 } as const;
      return this.dhostel.postHostelAttendance({ user_id, ...rollCall }, access_token);
    },
    leadsTo: 'back',
  });
}
