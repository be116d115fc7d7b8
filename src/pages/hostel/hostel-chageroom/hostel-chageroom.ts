/*
 * Leads through hostel, floor, room and bed, using one reply that holds all four as flat lists.
 * Each choice takes the one above it as its source and filters the matching list by the parent's
 * id, so no further request is made on the way down. What is submitted is read back from the four
 * chosen entries.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PageHeader } from '../../../components/page-header';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { HostelProvider } from '../../../services/hostel-provider';

type Id = string | number;

/** A resident asks for another bed. */
@Component({
  selector: 'app-hostel-chageroom',
  imports: [ChoiceField, IonButton, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'hostel_changeroom.title' | text" />

    <ion-content>
      <form class="app-card app-form" (submit)="submit(); $event.preventDefault()">
        <app-choice-field required [label]="'hostel_changeroom.hostel' | text" [choice]="hostel" />
        @if (hostel.id()) {
          <app-choice-field required [label]="'hostel_changeroom.floor' | text" [choice]="floor" />
        }
        @if (floor.id()) {
          <app-choice-field required [label]="'hostel_changeroom.rooms' | text" [choice]="room" />
        }
        @if (room.id()) {
          <app-choice-field required [label]="'hostel_changeroom.beds' | text" [choice]="bed" />
        }
        <ion-button type="submit" expand="block" [disabled]="!bed.value()">
          {{ 'hostel_changeroom.submit' | text }}
        </ion-button>
      </form>
    </ion-content>
  `,
})
export class HostelChageroomPage {
  private readonly dhostel = inject(HostelProvider);
  private readonly texts = inject(Texts);

  private readonly hosteldetails = loaded({
    ask: ({ uniqueid, access_token }) => this.dhostel.getHostelChangeData(uniqueid, access_token),
    crash: ['error in hostechange room', 'getHostelChangeData'],
  });
  /**
   * Undefined until the reply is there, which is why the lists below reach into it with "?.".
   */
  private readonly catalog = computed(() => this.hosteldetails.value()?.data);

  protected readonly hostel = choice({
    from: this.hosteldetails,
    list: ({ data }) => data?.hostels,
    option: ({ id, hostel_name }) => ({ value: id, label: hostel_name }),
  });
  /**
   * Its source is the hostel choice and not the request, so the list function receives the chosen
   * hostel entry and needs only its id.
   */
  protected readonly floor = choice({
    from: this.hostel,
    list: ({ id }) => within(this.catalog()?.floor, 'hostel_id', id),
    option: ({ id, floor }) => ({ value: id, label: String(floor) }),
  });
  protected readonly room = choice({
    from: this.floor,
    list: ({ id }) => within(this.catalog()?.room, 'floor_id', id),
    option: ({ id, room_number }) => ({ value: id, label: String(room_number) }),
  });
  protected readonly bed = choice({
    from: this.room,
    list: ({ id }) => within(this.catalog()?.bed, 'room_id', id),
    // A bed is identified by its number and not by an id. The list has already been narrowed to
    // the chosen room, so equal bed numbers in other rooms do not get in the way.
    option: ({ bed_no }) => ({ value: bed_no, label: String(bed_no) }),
  });

  protected readonly submit = submission({
    // Checks the very values that will be sent. A field added to changeData therefore becomes
    // required without a change here.
    required: () => Object.values(this.changeData()),
    missing: [
      this.texts.get('alerterror.all_required'),
      this.texts.get('hostel_changeroom.fill_all'),
    ],
    ask: ({ uniqueid, access_token }) =>
      this.dhostel.changeRoom(this.changeData(), uniqueid, access_token),
    leadsTo: 'back',
  });

  /**
   * Floor and room go out as the values shown, not as the ids used for filtering: a floor { id:
   * 12, floor: 2 } is sent as 2. Only the hostel is sent by id. "??" replaces just null and
   * undefined, so a ground floor numbered 0 remains 0 and does not turn into a blank.
   */
  private changeData() {
    return {
      hostel_id: this.hostel.value()?.id ?? '',
      floor: this.floor.value()?.floor ?? '',
      room_no: this.room.value()?.room_number ?? '',
      bed_no: this.bed.value()?.bed_no ?? '',
    };
  }
}

/** The entries that name the one above them, whose id may come as a number or as text. */
function within<Above extends string, Entry extends Record<Above, Id>>(
  entries: readonly Entry[] | undefined,
  above: Above,
  id: Id,
) {
  // Both sides are turned into text, so hostel_id "3" belongs to the hostel with id 3, which a
  // plain === would miss.
  return entriesOf(entries).filter((entry) => String(entry[above]) === String(id));
}
