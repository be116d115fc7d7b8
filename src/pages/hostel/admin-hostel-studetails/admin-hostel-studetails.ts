/*
 * Runs two chains of choices for one hostel: floor, room, bed and status lead to a search for
 * beds, and a second floor and room lead to the residents. Each step yields parameters only when
 * the one above is settled, so a change at the top works its way down to the search. The second
 * chain stays idle until `openStudents` is called. The page also listens for closing alerts, so
 * that confirming an unchanged option can repeat the search.
 */
import { Component, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { type Choice, choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { TextPipe, Texts } from '../../../core/texts';
import type { HostelOccupant } from '../../../services/hostel/hostel-occupant';
import type { BedOccupancy } from '../../../services/hostel/records';
import { HostelProvider } from '../../../services/hostel-provider';
import { FirstChoices, bedChoice, floorChoice, isSettled, roomChoice } from '../places';

/** The beds of a hostel, and who sleeps in them. */
@Component({
  selector: 'app-admin-hostel-studetails',
  imports: [
    ChoiceField,
    Details,
    EmptyNote,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    Status,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-hostel-studetails.html',
  host: { '(document:ionAlertDidDismiss)': 'noteChoice($event)' },
})
export class AdminHostelStudetailsPage {
  private readonly hostel = inject(HostelProvider);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);

  readonly hostelid = input.required<string | number>();
  readonly name = input<string>();

  // The search for beds: each list waits for the choice above it, and the search for all of them.

  protected readonly first = new FirstChoices();
  protected readonly floor = floorChoice(() => this.hostelid(), this.first.choose);
  /**
   * Undefined parameters while the floor is unsettled keep the room from being looked up for a
   * floor that may still change.
   */
  protected readonly room = roomChoice(() => {
    if (!isSettled(this.floor)) return undefined;
    return { hostel_id: this.hostelid(), floor_id: this.floor.id() };
  }, this.first.choose);
  protected readonly bed = bedChoice(
    () => (isSettled(this.room) ? this.place(this.floor, this.room) : undefined),
    this.first.choose,
  );
  protected readonly status = choice({
    from: offered({
      // The bed's id is not sent to the server. It is part of the parameters so that the statuses
      // depend on the bed like the other steps of the chain.
      params: () => isSettled(this.bed) && { bed_id: this.bed.id() },
      ask: ({ uniqueid: user_id, access_token }) =>
        this.hostel.gethosViewstatus({ user_id }, access_token),
      // Refers to the field that is just being set up, so it must not be read before an answer
      // comes. The written return type keeps TypeScript from deriving the field's type from
      // itself.
      answered: (): void => this.first.choose(this.status),
    }),
    list: ({ status_details }) => status_details,
    option: ({ status, description }) => ({ value: status, label: description }),
  });
  protected readonly gethosteldetails = loaded({
    params: () => {
      // Status is the last link, so this one check stands for the whole chain: status waits for
      // the bed, the bed for the room and the room for the floor.
      if (!isSettled(this.status)) return undefined;
      const [bed_id, status] = [this.bed.id(), this.status.id()];
      return { ...this.place(this.floor, this.room), bed_id, status };
    },
    ask: ({ uniqueid: user_id, access_token }, search) =>
      this.hostel.getHosteldetails({ user_id, ...search }, access_token),
  });
  protected readonly beds = unroll(() => this.gethosteldetails.value()?.search_details);

  /** How the latest list of options was closed: a field tells only of changes. */
  private isConfirmed = false;

  // The residents, once somebody wants to see them.

  private readonly showsStudents = signal(false);
  /**
   * A separate instance, so that the residents' fields do not share their first choices with the
   * search for beds.
   */
  protected readonly firstStudents = new FirstChoices();
  /**
   * The switch is tested here only. With no hostel there is no settled floor, and so neither rooms
   * nor residents are asked for.
   */
  protected readonly studentFloor = floorChoice(
    () => (this.showsStudents() ? this.hostelid() : undefined),
    this.firstStudents.choose,
  );
  protected readonly studentRoom = roomChoice(() => {
    if (!isSettled(this.studentFloor)) return undefined;
    return { hostel_id: this.hostelid(), floor_id: this.studentFloor.id() };
  }, this.firstStudents.choose);
  protected readonly getstulist = loaded({
    params: () =>
      isSettled(this.studentRoom) ? this.place(this.studentFloor, this.studentRoom) : undefined,
    ask: ({ uniqueid: user_id, access_token }, place) =>
      this.hostel.getViewstudetails({ user_id, ...place }, access_token),
  });
  protected readonly residents = unroll(() => this.getstulist.value()?.search_details);

  /**
   * Used by both chains, so the caller has to pass a floor and a room of the same chain.
   */
  private place(floor: Choice<unknown>, room: Choice<unknown>) {
    return { hostel_id: this.hostelid(), floor_id: floor.id(), room_id: room.id() };
  }

  protected noteChoice(closed: Event) {
    const { role } = (closed as CustomEvent<{ role?: string }>).detail;
    // Ionic gives a role such as 'cancel' or 'backdrop' when an alert is dismissed that way. A
    // button without a role leaves it undefined, which counts as confirmed.
    this.isConfirmed = !role;
  }

  /** Choosing once more what is chosen already searches all of it again, whatever was chosen below. */
  protected searchAll(...below: Choice<unknown>[]) {
    // Relies on `noteChoice` having recorded how the list was closed; after a cancelled one
    // nothing is cleared or searched.
    if (!this.isConfirmed) return;
    // Clears the choices passed in, so that the search does not keep, say, a bed picked earlier.
    for (const { id } of below) id.set('');
    this.gethosteldetails.reload();
  }

  /**
   * Joins without a blank of its own before the bed, so the text 'hostel.and_bed' has to bring the
   * separator along with the number.
   */
  protected placeOf({ room_no, bed_no }: BedOccupancy) {
    const room = `${this.texts.get('hostel.room_no')} ${room_no}`;
    return room + this.texts.get('hostel.and_bed', bed_no);
  }

  protected openStudents() {
    this.showsStudents.set(true);
    // On a later call the signal is already true and setting it changes nothing, so this is what
    // asks for the residents again.
    this.getstulist.reload();
  }

  /**
   * The flag goes along with the record because the popover's screen is opened by name and
   * receives both as its data.
   */
  protected studetail(data2: HostelOccupant) {
    return this.navigation.openPopover(
      'AdminEventsViewPage',
      { data2, flag: 'hosdetails' },
      { cssClass: 'custom-popover' },
    );
  }
}
