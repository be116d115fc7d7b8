import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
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
    PageHeader,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
  ],
  templateUrl: './emp-complaint.html',
})
export class EmpComplaintPage {
  private readonly dcomplaint = inject(ComplaintProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  private readonly complaints = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dcomplaint.getEmployeeComplaintData(uniqueid, access_token),
    onEnter: true,
    waiting: false,
    crash: ['error in empcomplaints', 'getEmployeeComplaintData'],
  });
  protected readonly lists = computed(() => {
    const reply = this.complaints.value();
    if (!reply) return [];
    const { my_complaints, from_admin, from_guardian } = reply.complaint_details ?? {};
    return [
      {
        complaints: entriesOf(my_complaints),
        open: (self: ComplaintRecord) => this.Complaint(self),
      },
      {
        complaints: entriesOf(from_admin),
        open: (admin: ComplaintRecord) => this.adminComplaint(admin),
      },
      {
        complaints: entriesOf(from_guardian),
        open: (comp: ComplaintRecord) => this.guardianComplaint(comp),
      },
    ];
  });

  /** Of guardians' complaints no other state is told. */
  protected isOpen({ status }: ComplaintRecord, place: number) {
    if (status === 'open') return true;
    return place === 2 && status !== 'closed' ? undefined : false;
  }

  protected complaint() {
    return this.server.whenOnline(() => this.navigation.push('EmpComplaintFormPage'));
  }

  private Complaint(self: ComplaintRecord) {
    return this.server.whenOnline(() => this.navigation.push('ComplainDetailsPage', { self }));
  }

  private adminComplaint(admin: ComplaintRecord) {
    return this.server.whenOnline(() => this.navigation.push('AdminComplaintsPage', { admin }));
  }

  private guardianComplaint(comp: ComplaintRecord) {
    return this.server.whenOnline(() =>
      this.navigation.push('ParentEmployeeComplaintPage', { comp }),
    );
  }
}
