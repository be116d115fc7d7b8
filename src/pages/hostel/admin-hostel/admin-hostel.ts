/*
 * Gathers four reads about the institute's hostels on one page: the hostel list, the rooms of a
 * chosen floor, a day's food menu with the food feedback, and the maintenance requests. The hostel
 * list feeds the hostel choice, that choice feeds the floor choice, and the two chosen ids
 * together feed the room request. Menu and feedback each hang on a date of their own and are
 * independent of the hostel that is chosen. Each method that opens another page hands its push to
 * whenOnline as a callback instead of navigating by itself.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { choice } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { DateField } from '../../../components/date-field';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status, type Tone } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { today } from '../../../core/dates';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import type { MaintenanceIssue } from '../../../services/admin-dashboard/hostel';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import type { FoodFeedbackEntry } from '../../../services/hostel/food-feedback';
import type { HostelRoom, HostelSummary } from '../../../services/hostel/records';
import { HostelProvider } from '../../../services/hostel-provider';
import { FirstChoices, floorChoice, isSettled } from '../places';
import { Stars } from '../stars';

/** The institute's hostels: who runs them, their rooms, the food, and what is broken. */
@Component({
  selector: 'app-admin-hostel',
  imports: [
    ChoiceField,
    DateField,
    Details,
    EmptyNote,
    FloatingButton,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    Stars,
    Status,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-hostel.html',
})
export class AdminHostelPage {
  private readonly attsum = inject(AdminDashboardProvider);
  private readonly hostels = inject(HostelProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  protected readonly tab = signal(0);

  protected readonly first = new FirstChoices();
  /**
   * The answered callback names hostel, which is declared further down. That works because the
   * arrow function reads the field only when it runs, not while the fields are being set up.
   */
  protected readonly gethostellist = loaded({
    ask: ({ uniqueid, access_token }) => this.hostels.getHostel(uniqueid, access_token),
    answered: (): void => this.first.choose(this.hostel),
  });
  /**
   * Takes its options from the request above, so the hostel list is not asked for a second time.
   */
  protected readonly hostel = choice({
    from: this.gethostellist,
    list: ({ hostel_list }) => hostel_list,
    option: ({ hostel_id, hostel_name }) => ({ value: hostel_id, label: hostel_name }),
  });
  /**
   * The hostel id is passed as a function, so floorChoice reads the current one instead of a copy
   * from construction time. choose is handed over without its object, so it must work when called
   * on its own.
   */
  protected readonly floor = floorChoice(() => this.hostel.id(), this.first.choose);
  protected readonly getroomlist = loaded({
    // Gives undefined until the floor choice is settled, so a hostel id is not paired with an
    // unsettled floor. After that both ids go on to ask as its second argument.
    params: () => {
      if (!isSettled(this.floor)) return undefined;
      return { hostel_id: this.hostel.id(), floor_id: this.floor.id() };
    },
    // uniqueid is renamed while it is unpacked because the request calls it user_id. Spreading
    // floor yields one flat object, such as { user_id, hostel_id: 4, floor_id: 9 }.
    ask: ({ uniqueid: user_id, access_token }, floor) =>
      this.hostels.getRoom({ user_id, ...floor }, access_token),
    waiting: false,
  });
  protected readonly rooms = unroll(() => this.getroomlist.value()?.room_list);

  protected readonly menuDate = signal(today());
  protected readonly getfoodmenu = loaded({
    params: () => this.menuDate(),
    ask: ({ uniqueid: user_id, access_token }, date) =>
      this.hostels.getMenu({ user_id, date }, access_token),
    waiting: false,
  });

  /** "" leaves it to the server. */
  protected readonly feedbackDate = signal('');
  protected readonly getfoodfeedback = loaded({
    params: () => this.feedbackDate(),
    ask: ({ uniqueid: user_id, access_token }, date) =>
      this.hostels.feedBack({ user_id, date }, access_token),
    waiting: false,
  });
  protected readonly feedback = unroll(() => this.getfoodfeedback.value()?.feedback_list);

  protected readonly getdata = loaded({
    ask: ({ uniqueid, access_token }) => this.attsum.getmaintentancelist(uniqueid, access_token),
    onEnter: true,
    waiting: false,
  });
  protected readonly repairs = unroll(() => this.getdata.value()?.maintenance_issue_list);
  /**
   * Keyed by the exact status text, capitals included: 'Open' finds 'good', while 'open' finds
   * nothing.
   */
  protected readonly tones: Record<string, Tone> = {
    Open: 'good',
    Approved: 'good',
    Closed: 'bad',
    Disapproved: 'bad',
  };

  /**
   * The renaming while unpacking supplies the parameter names hostelid and name under which the
   * values are pushed.
   */
  protected hostelDetails({ hostel_id: hostelid, hostel_name: name }: HostelSummary) {
    return this.server.whenOnline(() =>
      this.navigation.push('AdminHostelStudetailsPage', { hostelid, name }),
    );
  }

  protected Beddetails({ id: roomid }: HostelRoom) {
    // Ids and names are read at the tap, before whenOnline gets its callback, so a choice changed
    // in the meantime does not alter what is pushed.
    const [hostelid, floorid] = [this.hostel.id(), this.floor.id()];
    const names = [this.hostel.value()?.hostel_name, this.floor.value()?.floor_no];
    // Hostel "North" with floor 2 becomes "North - 2". If the floor has no value, the filter drops
    // it and "North" stands without a trailing dash.
    const floor = names.filter(Boolean).join(' - ');
    return this.server.whenOnline(() =>
      this.navigation.push('AdminHostelListingPage', { hostelid, floorid, roomid, floor }),
    );
  }

  /**
   * Pushes the whole entry and not an id, together with the fixed flag 'Feedback'.
   */
  protected feedbackdetails(data: FoodFeedbackEntry) {
    return this.server.whenOnline(() =>
      this.navigation.push('NewsDetailsPage', { data, flag: 'Feedback' }),
    );
  }

  protected maintaindetails(data: MaintenanceIssue) {
    return this.server.whenOnline(() => this.navigation.push('AdminHostelDetailsPage', { data }));
  }

  protected create() {
    return this.server.whenOnline(() => this.navigation.push('HostelCreateMaintenanceReportPage'));
  }
}
