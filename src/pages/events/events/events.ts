/*
 * Shows two tabs of events, those of today and those to come, both fed by a single eventLists()
 * call, whose newest also goes to the tabs.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { Tabs } from '../../../components/tabs/tabs';
import { TextPipe } from '../../../core/texts';
import { EventList } from '../event-list';
import { eventLists } from '../event-lists';

/** What happens today at the institute, and what comes next. */
@Component({
  selector: 'app-events',
  imports: [EventList, IonContent, PageHeader, Tabs, TextPipe],
  template: `
    <app-page-header [title]="'events.events' | text" />

    <ion-content [scrollY]="false">
      <app-tabs
        [labels]="['events.today_s' | text, 'events.upcoming' | text]"
        [newest]="events.newest()"
      >
        <section><app-event-list [list]="events.today()" /></section>
        <section><app-event-list [list]="events.upcoming()" /></section>
      </app-tabs>
    </ion-content>
  `,
})
export class EventsPage {
  /**
   * Must be made while the page is constructed, as eventLists() calls inject().
   */
  protected readonly events = eventLists();
}
