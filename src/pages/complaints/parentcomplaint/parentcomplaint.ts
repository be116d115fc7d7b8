/*
 * Loads a parent's complaints and the logs about the active child in two separate requests, which
 * take the same three values from the session. The complaints flow from the answer into `all`,
 * from there through the chosen type into `shown`, and unfiltered into `tab`. Navigation leads out
 * of the page: to one of two forms, picked in a popover, or to the details of a tapped complaint
 * or log.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SelectField } from '../../../components/select-field';
import { tabOfCreated } from '../../../components/tabs/tab-of-created';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { TextPipe, Texts } from '../../../core/texts';
import { ComplaintProvider, type ComplaintRecord } from '../../../services/complaint-provider';
import { LogProvider, type StudentLogEntry } from '../../../services/log-provider';
import { ComplaintCard } from '../complaint-card';

const crash: [string, string] = [
  'error in  parent complaint',
  'get parent complaint data/getlogdata',
];

/** Complaints about a parent's active child or of the parent, and the logs about the child. */
@Component({
  selector: 'app-parentcomplaint',
  imports: [
    ComplaintCard,
    EmptyNote,
    FloatingButton,
    FormattedText,
    IonContent,
    PageHeader,
    RecordCard,
    SelectField,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './parentcomplaint.html',
})
export class ParentcomplaintPage {
  private readonly dcomplaint = inject(ComplaintProvider);
  private readonly dlog = inject(LogProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  protected readonly complaints = loaded({
    ask: ({ uniqueid, active_studentuid, access_token }) =>
      this.dcomplaint.getParentComplaintData(active_studentuid, uniqueid, access_token),
    onEnter: true,
    waiting: false,
    crash,
  });
  /**
   * Runs on entering, as the complaints do, but is set to stay silent offline and to stay on the
   * page after a failure. The two answers are kept apart, so either list can be there without the
   * other.
   */
  protected readonly logs = loaded({
    ask: ({ uniqueid, active_studentuid, access_token }) =>
      this.dlog.getParentLogData(active_studentuid, uniqueid, access_token),
    onEnter: true,
    offline: 'silent',
    waiting: false,
    failure: 'stay',
    crash,
  });

  /** Who filed what is shown. Each return shows all again. */
  protected readonly selectedType = signal('All');
  /**
   * The values other than 'All' are compared with `by_whom` exactly as written, so they must match
   * what the records carry. The labels are only for display: records by 'Parent' appear under the
   * text for `parentcomplaint.me`.
   */
  protected readonly types = computed(() => [
    { value: 'All', label: this.texts.get('parentcomplaint.All') },
    { value: 'Teacher', label: this.texts.get('parentcomplaint.teacher') },
    { value: 'Admin', label: this.texts.get('parentcomplaint.admin') },
    { value: 'Parent', label: this.texts.get('parentcomplaint.me') },
  ]);
  /**
   * Takes the undefined of the time before the answer too, so what builds on it can filter without
   * a check.
   */
  private readonly all = computed(() => entriesOf(this.complaints.value()?.complaints));
  protected readonly shown = computed(() => {
    const type = this.selectedType();
    return type === 'All' ? this.all() : this.all().filter(({ by_whom }) => by_whom === type);
  });

  /** News about notes lead to their tab. */
  protected readonly newest = this.navigation.here()?.newsType === 17 ? 1 : 0;
  /**
   * Gives nothing until the complaints are there, then one list with the ids of the parent's own.
   * Complaint 5 by 'Teacher' and 8 by 'Parent' give [[8]]. It reads `all` and not `shown`, because
   * a chosen type would otherwise make ids come and go without anything being created.
   */
  protected readonly tab = tabOfCreated(
    0,
    () =>
      this.complaints.value() && [
        this.all()
          .filter(({ by_whom }) => by_whom === 'Parent')
          .map(({ id }) => id),
      ],
  );

  protected readonly parentComplaint = once(async () => {
    // The popover answers with text: '1' opens the form to the admin, '2' the one to a teacher.
    // Any other result, such as none at all, opens nothing.
    const addressee = await this.navigation.openPopover(
      'ComplaintParentPage',
      {},
      { cssClass: 'custom-popover' },
    );
    if (addressee === '1') await this.navigation.push('ParentAdminComplaintPage');
    if (addressee === '2') await this.navigation.push('PtComplaintFormPage');
  });

  constructor() {
    this.navigation.onEnter(() => this.selectedType.set('All'));
  }

  /** Other words tell no state. */
  protected isOpen({ status }: ComplaintRecord) {
    // Gives true for 'Open', false for 'Closed' and undefined for the rest, so a caller must tell
    // false from undefined. The case of the letters counts.
    return status === 'Open' || (status === 'Closed' ? false : undefined);
  }

  /**
   * The key `comp` must match the required input of that name on the details page.
   */
  protected Complaint(comp: ComplaintRecord) {
    return this.navigation.push('ParentcomplaintdetailPage', { comp });
  }

  /**
   * Passes through the online check before the page opens, unlike the complaints, which open
   * directly.
   */
  protected logDetails(log: StudentLogEntry) {
    return this.server.whenOnline(() => this.navigation.push('LogDEtailsPage', { log }));
  }
}
