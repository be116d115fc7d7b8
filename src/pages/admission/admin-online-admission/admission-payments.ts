import { Component, type WritableSignal, computed, inject, signal } from '@angular/core';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { RecordCard } from '../../../components/record-card/record-card';
import { SelectField } from '../../../components/select-field';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import type { OnlineReportEntry } from '../../../services/admin-dashboard/admission';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { AdmissionLists } from './admission-lists';

/** What applicants have paid. */
@Component({
  selector: 'app-admission-payments',
  imports: [DateField, EmptyNote, RecordCard, SelectField, TextPipe],
  templateUrl: './admission-payments.html',
})
export class AdmissionPayments {
  private readonly attend = inject(AdminDashboardProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  protected readonly lists = inject(AdmissionLists);

  protected readonly date = signal('');
  protected readonly online_application_type = signal('');
  protected readonly category_type = signal('');
  protected readonly categories = computed(() =>
    this.lists
      .groups()
      .map(({ dynamic_label }) => ({ value: dynamic_label, label: dynamic_label })),
  );

  /** What the last answer told stays until the next one, also without a network. */
  private readonly report = loaded({
    ask: ({ uniqueid, access_token }) => {
      const filter = {
        date: this.date(),
        payment_type: '',
        online_application_type: this.online_application_type(),
        category_type: this.category_type(),
      };
      return this.attend.onlinemanagereport({ user_id: uniqueid, ...filter }, access_token);
    },
    waiting: false,
  });
  /** Undefined until the server has answered. */
  protected readonly payments = computed(() => {
    const reply = this.report.value();
    return reply && entriesOf(reply.payment_report);
  });
  protected readonly total = computed(() => {
    const reply = this.report.value();
    return reply?.status === '200' ? reply.total_amount : undefined;
  });

  protected filter(filter: WritableSignal<string>, value: string) {
    filter.set(value);
    this.report.askAnew();
  }

  /** The category stays. */
  clear() {
    this.date.set('');
    this.online_application_type.set('');
    this.report.askAnew();
  }

  protected Reportdetails(payment: OnlineReportEntry) {
    const online_application_type = this.lists.typeName(payment.online_application_type);
    const onlinereport = { ...payment, online_application_type };
    return this.server.whenOnline(() =>
      this.navigation.push('AdminFeesCollectionPage', { flag: 'online', onlinereport }),
    );
  }
}
