/*
 * Asks for the payment report by its own filters and turns the reply into rows, a total and a note
 * for when there is nothing to show. The filters and the reply live in report, apart from the
 * summary the other tabs share. Two things still come from AdmissionLists: the categories to
 * choose from and the readable names of the application types. The page calls clear when this tab
 * is opened.
 */
import { Component, computed, inject } from '@angular/core';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { RecordCard } from '../../../components/record-card/record-card';
import { SelectField } from '../../../components/select-field';
import { TryAgain } from '../../../components/try-again';
import { filtered } from '../../../core/filtered';
import { entriesOf } from '../../../core/lists';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { type TextKey, TextPipe } from '../../../core/texts';
import type { OnlineReportEntry } from '../../../services/admin-dashboard/admission';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { AdmissionLists } from './admission-lists';

/** What applicants have paid. */
@Component({
  selector: 'app-admission-payments',
  imports: [DateField, EmptyNote, ListEnd, RecordCard, SelectField, TextPipe, TryAgain],
  templateUrl: './admission-payments.html',
})
export class AdmissionPayments {
  private readonly attend = inject(AdminDashboardProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  protected readonly lists = inject(AdmissionLists);

  /**
   * The label serves as value too, so the text the user sees is also what is kept as category_type
   * and sent to the server.
   */
  protected readonly categories = computed(() =>
    this.lists
      .groups()
      .map(({ dynamic_label }) => ({ value: dynamic_label, label: dynamic_label })),
  );

  protected readonly report = filtered({
    filters: { date: '', payment_type: '', online_application_type: '', category_type: '' },
    ask: ({ uniqueid, access_token }, filters) =>
      this.attend.onlinemanagereport({ user_id: uniqueid, ...filters }, access_token),
    waiting: false,
  });
  /** Undefined until the server has answered. */
  protected readonly payments = computed(() => {
    const reply = this.report.value();
    return reply && entriesOf(reply.payment_report);
  });
  protected readonly rows = unroll(() => this.payments());
  /**
   * Counts the two filters that clear empties. With just a category chosen this is false, so clear
   * reloads and the category remains.
   */
  private readonly isFiltered = computed(() => {
    const { date, online_application_type } = this.report.filters();
    return !!(date || online_application_type);
  });
  /**
   * The category is looked at first, so with both a category and a date set the note is
   * 'general.nobody_found'.
   */
  protected readonly emptyNote = computed<TextKey>(() => {
    // A tap on the tab leaves the category.
    if (this.report.filters().category_type) return 'general.nobody_found';
    return this.isFiltered() ? 'admission.no_match' : 'admission.no_information_available';
  });
  /**
   * Undefined before the reply and for any status but '200', so a failed request is not shown as a
   * sum.
   */
  protected readonly total = computed(() => {
    const reply = this.report.value();
    return reply?.status === '200' ? reply.total_amount : undefined;
  });

  /** The category stays. */
  clear() {
    if (this.isFiltered()) this.report.filter({ date: '', online_application_type: '' });
    else this.report.reload();
  }

  /**
   * Categories named A and B give "A, B"; with no categories the text is empty.
   */
  protected feesIn({ categories }: OnlineReportEntry) {
    return entriesOf(categories)
      .map(({ fee_particular_name }) => fee_particular_name)
      .join(', ');
  }

  /**
   * The next page receives a copy in which the code of the type is replaced by its label, for
   * example 'EF' by the text of type1. The entry in the report keeps its code, so opening it a
   * second time looks up the code again and not a label.
   */
  protected Reportdetails(payment: OnlineReportEntry) {
    const online_application_type = this.lists.typeName(payment.online_application_type);
    const onlinereport = { ...payment, online_application_type };
    return this.server.whenOnline(() =>
      this.navigation.push('AdminFeesCollectionPage', { flag: 'online', onlinereport }),
    );
  }
}
