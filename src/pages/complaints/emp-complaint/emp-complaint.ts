/*
 * Loads an employee's complaints in one request and sorts them into three tabs: the employee's
 * own, those from the administration and those from guardians. A tab is known throughout by its
 * place, 0, 1 or 2, which ties together `byTab`, `lists` and `isOpen`. Each entry of `lists` pairs
 * the unrolled rows of a tab with the function that opens one of them, and opening always goes
 * through `whenOnline`.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { placeOfNewest } from '../../../components/tabs/place-of-newest';
import { tabOfCreated } from '../../../components/tabs/tab-of-created';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { ComplaintProvider, type ComplaintRecord } from '../../../services/complaint-provider';
import { ComplaintCard } from '../complaint-card';

/** An employee's complaints, and those of the administration and of guardians to the employee. */
@Component({
  selector: 'app-emp-complaint',
  imports: [
    ComplaintCard,
    EmptyNote,
    FloatingButton,
    IonContent,
    ListEnd,
    PageHeader,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './emp-complaint.html',
})
export class EmpComplaintPage {
  private readonly dcomplaint = inject(ComplaintProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  protected readonly complaints = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dcomplaint.getEmployeeComplaintData(uniqueid, access_token),
    onEnter: true,
    waiting: false,
    crash: ['error in empcomplaints', 'getEmployeeComplaintData'],
  });
  /**
   * The order here defines the places that the rest of the class relies on. Without an answer, or
   * without `complaint_details`, `?? {}` lets the destructuring succeed and three lists still come
   * out.
   */
  private readonly byTab = computed(() => {
    const { my_complaints, from_admin, from_guardian } =
      this.complaints.value()?.complaint_details ?? {};
    return [my_complaints, from_admin, from_guardian].map(entriesOf);
  });
  /**
   * The functions stand in the order of `byTab`, so place 1 opens an administration's complaint.
   * `unroll` gets a function rather than a list, because the rows change with each answer while
   * this array is built once.
   */
  protected readonly lists = [
    (self: ComplaintRecord) => this.Complaint(self),
    (admin: ComplaintRecord) => this.adminComplaint(admin),
    (comp: ComplaintRecord) => this.guardianComplaint(comp),
  ].map((open, place) => ({ open, rows: unroll(() => this.byTab()[place]) }));
  protected readonly newest = computed(() => placeOfNewest(this.byTab()));
  /**
   * Undefined before an answer, then the ids of the employee's own list only, as that is where a
   * complaint from the form belongs.
   */
  protected readonly tab = tabOfCreated(
    0,
    () => this.complaints.value() && [this.byTab()[0].map(({ id }) => id)],
  );

  /** Of guardians' complaints no other state is told. */
  protected isOpen({ status }: ComplaintRecord, place: number) {
    // A state of 'pending' gives false at places 0 and 1 but undefined at place 2. `ComplaintCard`
    // takes the same three values and draws no mark for undefined. At place 2, 'closed' still
    // gives false.
    if (status === 'open') return true;
    return place === 2 && status !== 'closed' ? undefined : false;
  }

  protected complaint() {
    return this.server.whenOnline(() => this.navigation.push('EmpComplaintFormPage'));
  }

  /**
   * Private, as are the two below, since they are reached through `lists`; `complaint` is
   * protected so that the template can call it.
   */
  private Complaint(self: ComplaintRecord) {
    return this.server.whenOnline(() => this.navigation.push('ComplainDetailsPage', { self }));
  }

  private adminComplaint(admin: ComplaintRecord) {
    return this.server.whenOnline(() => this.navigation.push('AdminComplaintsPage', { admin }));
  }

  /**
   * Guardians' complaints have a page of their own, which expects the record under the name
   * `comp`.
   */
  private guardianComplaint(comp: ComplaintRecord) {
    return this.server.whenOnline(() =>
      this.navigation.push('ParentEmployeeComplaintPage', { comp }),
    );
  }
}
