/*
 * Shows two lists for the signed-in user, support tasks and approval requests, and opens the pages
 * and the popover that act on them. Both lists are requested with the user's id and token, turned
 * into entries by computed signals and unrolled into rows for display. A filter value decides
 * whose tasks are requested, while the reply itself decides whether that filter may be offered.
 * After the popover both lists are reloaded, since a change made there can concern either of them.
 */
import { Component, computed, inject, resource, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { ListEnd, unroll } from '../../../components/list-end';
import { RecordCard } from '../../../components/record-card/record-card';
import { SelectField } from '../../../components/select-field';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { filtered } from '../../../core/filtered';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import type { SupportTask, TaskApprovalRequest } from '../../../services/admin-dashboard/support';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { isSupportTenant } from '../support-tenant';
import { TaskMark } from '../task-mark';
import { anyTask } from '../task-query';

/** The support desk: tasks, and those that wait for approval. */
@Component({
  selector: 'app-help-support',
  imports: [
    EmptyNote,
    FloatingButton,
    IonButton,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    SelectField,
    Tabs,
    TaskMark,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './help-support.html',
  styles: `
    p {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
      align-items: center;
    }

    ion-button {
      min-height: 36px;
      margin: 0;
      margin-inline-start: auto;
      text-transform: capitalize;
    }
  `,
})
export class HelpSupportPage {
  private readonly attsum = inject(AdminDashboardProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /**
   * The domain is read asynchronously, so until it arrives the value is undefined and isTenant is
   * false.
   */
  private readonly stored = resource({ loader: () => this.session.read('domain_name') });
  protected readonly isTenant = computed(() => isSupportTenant(this.stored.value()?.domain_name));

  protected readonly tab = signal(0);
  protected readonly choices = computed(() => [
    { value: 'MyTask', label: this.texts.get('help_support.mytask') },
    { value: 'AllTask', label: this.texts.get('help_support.alltask') },
  ]);

  protected readonly taskList = filtered({
    /** Whose tasks are shown. */
    filters: { dropvalue: 'MyTask' },
    // With 'MyTask' and uniqueid '42' the request carries user_id '42'; with 'AllTask' it carries
    // the empty user_id, which anyTask has as well.
    ask: ({ uniqueid, access_token }, { dropvalue }) => {
      const user_id = dropvalue === 'MyTask' ? uniqueid : '';
      // user_id has to follow the spread, or the empty one from anyTask would overwrite it.
      return this.attsum.TaskList({ ...anyTask, user_id }, access_token);
    },
    onEnter: true,
  });
  protected readonly approvals = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.attsum.TaskAppList({ user_id: uniqueid }, access_token),
    onEnter: true,
    waiting: false,
  });
  /**
   * Number lets both 1 and '1' pass. Before a reply, or without the field, it gives NaN, so the
   * choice stays hidden.
   */
  protected readonly canChoose = computed(
    () => Number(this.taskList.value()?.show_task_dropdown) === 1,
  );
  /**
   * Stays undefined until a reply is there, which keeps "not loaded yet" apart from a loaded list
   * without entries.
   */
  protected readonly tasks = computed(() => {
    const reply = this.taskList.value();
    return reply && entriesOf(reply.task_list_array);
  });
  protected readonly requests = computed(() => {
    const reply = this.approvals.value();
    return reply && entriesOf(reply.task_list_array);
  });

  protected readonly taskRows = unroll(() => this.tasks());
  protected readonly requestRows = unroll(() => this.requests());

  /**
   * The reloads wait for the popover's promise, so they fetch what was changed there. If that
   * promise rejects, neither list is reloaded.
   */
  protected readonly Commentandstatuspop = once(
    async (flag: 'enddate' | 'approval', data: SupportTask | TaskApprovalRequest) => {
      // The popover receives the approvals loader itself, not just its current value, so both work
      // on the same state.
      await this.navigation.openPopover(
        'EmpAttendanceSublistPage',
        { flag, data, requests: this.approvals },
        { cssClass: 'custom-popover1' },
      );
      this.taskList.reload();
      this.approvals.reload();
    },
  );

  protected Dropmethod(dropvalue: string) {
    this.taskList.filter({ dropvalue });
  }

  /**
   * flag travels on to the details page and is undefined unless the caller passes 'applist'.
   */
  protected taskdetails(data: SupportTask, flag?: 'applist') {
    return this.server.whenOnline(
      () => this.navigation.push('HelpSupportDetailsPage', { data, flag }),
      'short alert',
    );
  }

  /**
   * isTenant is read when the callback runs, not when the page is built, so the domain has had
   * time to load. If it still has not, the page is opened with domain false.
   */
  protected createTask() {
    return this.server.whenOnline(
      () => this.navigation.push('HelpSupportCreatePage', { flag: 0, domain: this.isTenant() }),
      'short alert',
    );
  }
}
