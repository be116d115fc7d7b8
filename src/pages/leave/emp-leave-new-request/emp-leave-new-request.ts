import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { LeaveProvider } from '../../../services/leave-provider';
import { spanOf } from '../moments';
import { recordOpener } from '../record-opener';

/** What colleagues ask of an employee: leave to be answered, and lessons to be taken over. */
@Component({
  selector: 'app-emp-leave-new-request',
  imports: [
    EmptyNote,
    IonContent,
    PageHeader,
    RecordCard,
    Status,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
  ],
  templateUrl: './emp-leave-new-request.html',
  styleUrl: '../leave.css',
})
export class EmpLeaveNewRequestPage {
  private readonly empLeave = inject(LeaveProvider);

  protected readonly empRequestList = loaded({
    ask: ({ uniqueid, access_token }) => this.empLeave.EmpLeaveRequest(uniqueid, access_token),
    onEnter: true,
    waiting: false,
    crash: ['error in empleaves', 'getleavedata'],
  });
  protected readonly empSubstitueList = loaded({
    ask: ({ uniqueid, access_token }) => this.empLeave.EmpSubstituteRequest(uniqueid, access_token),
    onEnter: true,
    waiting: false,
  });

  protected readonly openLeave = recordOpener(this.empRequestList, this.empSubstitueList);
  protected readonly openLesson = recordOpener(this.empSubstitueList, this.empRequestList);
  protected readonly entriesOf = entriesOf;
  protected readonly spanOf = spanOf;
}
