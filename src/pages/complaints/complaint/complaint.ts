/*
 * Loads a student's complaints in one request and splits the answer into two lists, the student's
 * own and those from the administration. Both lists, the newest place and the tab are computed
 * from that one loaded value, so a fresh answer updates them together. The methods at the end open
 * the form or a single complaint, each by way of `whenOnline`.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { Status } from '../../../components/status';
import { placeOfNewest } from '../../../components/tabs/place-of-newest';
import { tabOfCreated } from '../../../components/tabs/tab-of-created';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { StatePipe } from '../../../core/states';
import { TextPipe } from '../../../core/texts';
import { ComplaintProvider, type ComplaintRecord } from '../../../services/complaint-provider';
import { ComplaintCard } from '../complaint-card';

/** What a student complains of, and what the administration has to say to the student. */
@Component({
  selector: 'app-complaint',
  imports: [
    ComplaintCard,
    EmptyNote,
    FloatingButton,
    IonContent,
    PageHeader,
    StatePipe,
    Status,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './complaint.html',
})
export class ComplaintPage {
  private readonly dcomplaint = inject(ComplaintProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  protected readonly complaints = loaded({
    ask: ({ uniqueid, access_token }) => this.dcomplaint.getComplaintData(uniqueid, access_token),
    onEnter: true,
    crash: ['error in complaint  ', 'getComplaintData'],
  });

  /**
   * Before the first answer the value is undefined, and `?.` hands that on to `entriesOf` instead
   * of throwing.
   */
  protected readonly own = computed(() => entriesOf(this.complaints.value()?.self_complaints));
  protected readonly fromSchool = computed(() =>
    entriesOf(this.complaints.value()?.admin_complaint),
  );
  /**
   * Places follow this array: 0 is the student's own list, 1 the school's. Reordering it would
   * shift what the result points to.
   */
  protected readonly newest = computed(() => placeOfNewest([this.own(), this.fromSchool()]));
  /**
   * Gives undefined until an answer is there, which keeps "not loaded" apart from "loaded, but
   * none", the latter being `[[]]`. With own complaints 4 and 7 it gives `[[4, 7]]`. The school's
   * list is left out, as the form opened here adds only to the student's own.
   */
  protected readonly tab = tabOfCreated(
    0,
    () => this.complaints.value() && [this.own().map(({ id }) => id)],
  );

  /**
   * Differs from `Complaint` below only in its first letter: this one opens the empty form, that
   * one an existing record.
   */
  protected complaint() {
    return this.server.whenOnline(() => this.navigation.push('StucomplaintFormPage'));
  }

  /**
   * The key `self` is the name of the details page's required input, so the two must be renamed
   * together.
   */
  protected Complaint(self: ComplaintRecord) {
    return this.server.whenOnline(() => this.navigation.push('ComplainDetailsPage', { self }));
  }

  protected adminComplaint(admin: ComplaintRecord) {
    return this.server.whenOnline(() => this.navigation.push('AdminComplaintsPage', { admin }));
  }
}
