import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { offered } from '../../../components/choice/choice';
import { DateField } from '../../../components/date-field';
import type { Option } from '../../../components/select-field';
import { TextField } from '../../../components/text-field';
import { classWords } from '../../../core/class-words';
import { Server } from '../../../core/server';
import { type TextKey, TextPipe, Texts } from '../../../core/texts';
import type { FeeCategory } from '../../../services/admin-report/fees';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { AdminReportProvider } from '../../../services/admin-report-provider';
import {
  type FeeFilter,
  type FeeQuery,
  type FilterKind,
  type Period,
  daysOf,
  ofKind,
} from './fee-filter';
import { FeeLists } from './fee-lists';

const kinds: [kind: FilterKind, label: TextKey][] = [
  ['Transaction', 'fee-pay-history.invoice_id'],
  ['Admission', 'Exam_Score_details.Admission_No'],
  ['Batch', 'general.list'],
  ['StudentName', 'general.student_name'],
  ['Category', 'complain-details.category'],
  ['FeesDetail', 'fees.fees_details1'],
  ['Date', 'Leave-apply.Date'],
  ['PaymentType', 'general.payment_type'],
  ['Officewise', 'admin_fees_dashboard.cat_type'],
];

const periods: [period: Period, label: TextKey][] = [
  ['today', 'message_create.Today'],
  ['yesterday', 'visitor.Yesterday'],
  ['lastseven', 'admin_fees_dashboard.last'],
  ['last30', 'admin_fees_dashboard.last1'],
  ['thismonth', 'admin_fees_dashboard.month'],
  ['lastmonth', 'admin_fees_dashboard.lastmonth'],
  ['custom', 'admin_fees_dashboard.custom'],
];

const typed: Partial<Record<FilterKind, keyof FeeQuery>> = {
  Transaction: 'transaction_id',
  Admission: 'admission_no',
  StudentName: 'student_name',
};

/** Lets an administrator choose what the collection report shows. Only "Apply" makes it count. */
@Component({
  selector: 'app-fee-filter-panel',
  imports: [DateField, IonButton, TextField, TextPipe],
  templateUrl: './fee-filter-panel.html',
  styleUrl: './fee-filter-panel.css',
})
export class FeeFilterPanel {
  private readonly attend = inject(AdminReportProvider);
  private readonly feeLists = inject(FeeLists);
  private readonly stuDash = inject(AdminDashboardProvider);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  /** What counts already. */
  readonly filter = input.required<FeeFilter>();
  readonly applied = output<FeeFilter>();

  private readonly words = classWords();
  protected readonly categories = computed(
    () => this.feeLists.categories.value()?.category_list ?? [],
  );
  protected readonly draft = linkedSignal(() => this.filter());

  private readonly paymentTypes = offered({
    ask: ({ uniqueid, access_token }) => this.attend.getfeepaymenttypes(uniqueid, access_token),
    refused: 'tell',
    expired: '',
  });
  private readonly summary = offered({
    ask: ({ uniqueid, access_token }) => {
      const all = { date: '', type: '', course_id: '', course_type: '1' };
      return this.stuDash.onlineSummary({ user_id: uniqueid, ...all }, access_token);
    },
    offline: 'silent',
    knows: '500',
    answered: ({ status }) =>
      status === '500' && this.server.endSession(this.texts.get('alerterror.//subTitle')),
  });

  protected readonly kinds = computed(() =>
    kinds.map(([kind, label]) => ({ kind, label: this.texts.get(label, this.words().batch) })),
  );
  protected readonly periods = periods;

  /** The field into which the user writes, for the kinds that have one. */
  protected readonly text = computed(() => typed[this.draft().kind ?? 'Batch']);
  /** The lists from which the user chooses, for all others. */
  protected readonly lists = computed<{ field: keyof FeeQuery; options: readonly Option[] }[]>(
    () => {
      const particulars = this.categories()
        .filter(({ id }) => String(id) === this.draft().feeCategory)
        .flatMap(({ fee_particulars }) => fee_particulars ?? [])
        .map(({ fee_particular_id, fee_particular_name }) => ({
          value: fee_particular_id,
          label: fee_particular_name,
        }));
      switch (this.draft().kind) {
        case 'Batch':
          return [{ field: 'batch_id', options: this.feeLists.batchOptions() ?? [] }];
        case 'Category':
          return [{ field: 'category', options: this.categories().map(optionOf) }];
        case 'FeesDetail':
          return [{ field: 'fee_datails', options: particulars }];
        case 'PaymentType': {
          const types = this.paymentTypes.value()?.payment_list ?? [];
          const options = types.map(({ id, payment_type_name }) => ({
            value: id,
            label: payment_type_name,
          }));
          return [{ field: 'payment_type', options }];
        }
        case 'Officewise': {
          const groups = this.summary.value()?.data?.dynamic_report ?? [];
          const options = groups.map(({ dynamic_label: label }) => ({ value: label, label }));
          return [
            { field: 'fee_datails', options: particulars },
            { field: 'category_type', options },
          ];
        }
        default:
          return [];
      }
    },
  );

  protected choose(kind: FilterKind) {
    this.draft.update((draft) => ofKind(draft, kind));
  }

  protected set(field: keyof FeeQuery, value: string | number) {
    this.draft.update((draft) => ({
      ...draft,
      query: { ...draft.query, [field]: String(value) },
    }));
  }

  /** Another category has other particulars. */
  protected CategoryData({ id }: FeeCategory) {
    const feeCategory = String(id);
    if (feeCategory === this.draft().feeCategory) return;
    this.draft.update((draft) => ({ ...draft, feeCategory }));
    this.set('fee_datails', '');
  }

  protected filterdate(period: Period) {
    this.draft.update((draft) => ({
      ...draft,
      period,
      query: { ...draft.query, ...daysOf(period) },
    }));
  }

  protected OnApply() {
    this.applied.emit(this.draft());
  }
}

const optionOf = ({ id, category_name }: FeeCategory) => ({ value: id, label: category_name });
