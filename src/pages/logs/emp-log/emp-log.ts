import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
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
    PageHeader,
    RecordCard,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
  ],
  templateUrl: './emp-log.html',
})
export class EmpLogPage {
  private readonly dlog = inject(LogProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  private readonly log = loaded({
    ask: ({ uniqueid, access_token }) => this.dlog.getEmployeeLogData(uniqueid, access_token),
    crash: ['error inemp log ', 'getemployeelogdata'],
  });
  protected readonly logs = computed(() => {
    const reply = this.log.value();
    if (!reply) return undefined;
    const { logs_for_students, logs_for_me } = reply.log_details ?? {};
    return { students: entriesOf(logs_for_students), me: entriesOf(logs_for_me) };
  });

  protected logDetails(log: EmployeeLogEntry) {
    return this.server.whenOnline(() => this.navigation.push('EmpLogDetailsPage', { log }));
  }
}
