/*
 * Loads an employee's log with one request and splits the reply into two lists, notes on students
 * and notes on the employee. Each list is unrolled separately for display, and both together
 * determine which place holds the newest note. Opening an entry hands the whole record to the
 * details page, which therefore needs no request of its own.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { placeOfNewest } from '../../../components/tabs/place-of-newest';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { type EmployeeLogEntry, LogProvider } from '../../../services/log-provider';

/** What was noted about an employee's students, and about the employee. */
@Component({
  selector: 'app-emp-log',
  imports: [
    EmptyNote,
    FormattedText,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './emp-log.html',
})
export class EmpLogPage {
  private readonly dlog = inject(LogProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  protected readonly log = loaded({
    ask: ({ uniqueid, access_token }) => this.dlog.getEmployeeLogData(uniqueid, access_token),
    crash: ['error inemp log ', 'getemployeelogdata'],
  });
  /**
   * Until a reply is there, or if it lacks `log_details`, `entriesOf` receives undefined rather
   * than this expression throwing.
   */
  private readonly students = computed(() =>
    entriesOf(this.log.value()?.log_details?.logs_for_students),
  );
  private readonly me = computed(() => entriesOf(this.log.value()?.log_details?.logs_for_me));
  protected readonly studentRows = unroll(this.students);
  protected readonly ownRows = unroll(this.me);
  /**
   * Compares the full lists, not the unrolled rows, so entries not yet shown count too. Students
   * come first and own notes second; the resulting place refers to this order.
   */
  protected readonly newest = computed(() => placeOfNewest([this.students(), this.me()]));

  /**
   * The push happens inside the callback, so `whenOnline` decides whether the page opens.
   */
  protected logDetails(log: EmployeeLogEntry) {
    return this.server.whenOnline(() => this.navigation.push('EmpLogDetailsPage', { log }));
  }
}
