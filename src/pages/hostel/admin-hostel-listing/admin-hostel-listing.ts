/*
 * Lists the beds of one room and lets the user switch to another room on the same floor. The ids
 * given to the page decide which rooms are offered and which is chosen first. The chosen room then
 * drives the request for beds, so a new choice changes that request's parameters.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ChoiceField } from '../../../components/choice/choice-field';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { HostelProvider } from '../../../services/hostel-provider';
import { roomChoice } from '../places';

type Id = string | number;

/** The beds of a room, or of another on its floor. */
@Component({
  selector: 'app-admin-hostel-listing',
  imports: [ChoiceField, EmptyNote, IonContent, PageHeader, RecordCard, TextPipe],
  template: `
    <app-page-header [title]="'hostel.bed_list' | text" [about]="floor()" />

    <ion-content>
      <div class="app-filters">
        <app-choice-field [label]="'HostelAttendance.room' | text" [choice]="room" />
      </div>
      @if (getbedlist.value(); as reply) {
        @for (bed of reply.bed_details; track $index) {
          <app-record-card [title]="('hostel.bed_no' | text) + ' ' + bed.bed_no" />
        }
        @if (reply.status === '400') {
          <app-empty-note [text]="reply.message" icon="md-contacts" />
        }
      }
    </ion-content>
  `,
})
export class AdminHostelListingPage {
  private readonly hostel = inject(HostelProvider);

  readonly hostelid = input.required<Id>();
  /** "" where no floor was chosen. */
  readonly floorid = input.required<Id>();
  readonly roomid = input.required<Id>();
  /** Names of hostel and floor. */
  readonly floor = input<string>();

  protected readonly room = roomChoice(
    () => ({ hostel_id: this.hostelid(), floor_id: this.floorid() }),
    ({ id }) => id.set(String(this.roomid())),
  );
  protected readonly getbedlist = loaded({
    params: () => {
      // The preset id alone is not enough: parameters exist only once a room is chosen and the
      // room options are there. Until then they are undefined.
      const room_id = this.room.id();
      return room_id && this.room.options().length
        ? { hostel_id: this.hostelid(), floor_id: this.floorid(), room_id }
        : undefined;
    },
    // `place` is the object built above, so hostel, floor and room are sent as they were when the
    // parameters were made.
    ask: ({ uniqueid: user_id, access_token }, place) =>
      this.hostel.getBedlist({ user_id, ...place }, access_token),
    waiting: false,
  });
}
