import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { EventFilter, isNarrowed, noSelection } from '../event-filter';
import { EventList } from '../event-list';
import { eventLists } from '../event-lists';
import { AllEvents } from './all-events';

/** Events of today, those to come, and all that there are, which can be narrowed down. */
@Component({
  selector: 'app-admin-events',
  imports: [
    AllEvents,
    EventFilter,
    EventList,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    PageHeader,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
  ],
  templateUrl: './admin-events.html',
  styleUrl: './admin-events.css',
})
export class AdminEventsPage {
  private readonly server = inject(Server);

  protected readonly events = eventLists();
  protected readonly tab = signal(0);

  /** What is chosen in the panel, and what the list is narrowed down by. */
  protected readonly postdata1 = signal(noSelection);
  protected readonly applied = signal(noSelection);
  protected readonly isNarrowed = isNarrowed;
  protected readonly filterpage = inject(Navigation).opensWithin();

  protected filterpopover() {
    return this.server.whenOnline(() => {
      this.postdata1.set(noSelection);
      this.filterpage.set(true);
    });
  }

  protected close() {
    this.filterpage.set(false);
  }

  protected OnApply() {
    return this.server.whenOnline(() => {
      // Applied once more, the same choice loads the list again.
      this.applied.set({ ...this.postdata1() });
      this.close();
    });
  }
}
