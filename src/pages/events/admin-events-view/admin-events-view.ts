import { Component, effect, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { Details } from '../../../components/details';
import { PopoverFrame } from '../../../components/popover-frame';
import { Alerts } from '../../../core/alerts';
import { classWords } from '../../../core/class-words';
import { entriesOf } from '../../../core/lists';
import { Navigation } from '../../../core/navigation';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  type AdminEventEntry,
  type AdminEventList,
  EventProvider,
} from '../../../services/event-provider';
import type { HostelOccupant } from '../../../services/hostel/hostel-occupant';
import { EventView } from '../event-view';

/**
 * What its opener asks for: an event (`zero` is 0), the names of those it is for (`one` is 1), or
 * where somebody lives in the hostel (`flag` is "hosdetails").
 */
@Component({
  selector: 'app-admin-events-view',
  imports: [Details, EventView, IonButton, PopoverFrame, TextPipe],
  templateUrl: './admin-events-view.html',
  styleUrl: './admin-events-view.css',
})
export class AdminEventsViewPage {
  private readonly alerts = inject(Alerts);
  private readonly deventprovider = inject(EventProvider);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);
  private readonly screen = this.navigation.here();

  readonly data = input<AdminEventEntry>();
  readonly zero = input<number>();
  /** What lists the event: it loads again after each answer. */
  readonly list = input<{ fresh(isQuiet?: boolean): Promise<AdminEventList | undefined> }>();
  readonly wholedata = input<readonly string[]>();
  /** What they are, if not sections. */
  readonly word = input<string>();
  readonly one = input<number>();
  readonly data2 = input<HostelOccupant>();
  readonly flag = input<string>();

  protected readonly course_batch = classWords();
  protected readonly labels = {
    heading: 'admin_events_view.title',
    type: 'admin_events_view.eventtype',
    detail: 'admin_events_view.eventdetail',
    start: 'admin_events_view.startdate',
    end: 'admin_events_view.enddate',
  } as const;

  protected readonly Delete = submission({
    kind: 'event',
    about: () => this.data()!.event_id,
    source: this.list,
    question: () => [
      this.texts.get('admin_events_view.ask_delete'),
      this.data()?.event_title,
      this.texts.get('admin_events_view.delete'),
    ],
    ask: ({ uniqueid: user_id, access_token }) =>
      this.deventprovider.deleteevents({ user_id, event_id: this.data()!.event_id }, access_token),
    told: 'silent',
    refused: async ({ message }) => {
      const asked = this.list()?.fresh(true);
      await this.alerts.show(this.texts.get('attendence.Status'), message);
      const latest = await asked;
      const isIt = ({ event_id }: AdminEventEntry) => event_id === this.data()!.event_id;
      // Somebody else has deleted it.
      if (latest && !entriesOf(latest.data).some(isIt)) await this.close();
    },
  });

  constructor() {
    // Also when it was sent from here before, and the event was opened once more.
    effect(() => {
      if (this.Delete.isDone(this.data()?.event_id)) void this.close('deleted');
    });
  }

  close(answer?: 'deleted') {
    return this.navigation.leave(this.screen, answer);
  }
}
