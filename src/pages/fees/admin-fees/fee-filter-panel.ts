/*
 * Builds a fee filter step by step and emits it when the user applies it. Edits go to a draft that
 * starts from the filter in force, and the lists and the open state are derived from that draft.
 * The chosen kind decides what comes next: a text to write, a list to choose from, or days.
 * Options come from the shared FeeLists and from two requests made here, for the payment types and
 * the summary.
 */
import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { offered } from '../../../components/choice/choice';
import { DateField } from '../../../components/date-field';
import type { Option } from '../../../components/select-field';
import { TextField } from '../../../components/text-field';
import { TryAgain } from '../../../components/try-again';
import { classWords } from '../../../core/class-words';
import type { Loaded } from '../../../core/loaded';
import { Server } from '../../../core/server';
import { TextPipe, Texts } from '../../../core/texts';
import type { FeeCategory } from '../../../services/admin-report/fees';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { AdminReportProvider } from '../../../services/admin-report-provider';
import {
  type FeeFilter,
  type FeeQuery,
  type FilterKind,
  type Period,
  daysOf,
  labels,
  ofKind,
  periods,
} from './fee-filter';
import { FeeLists } from './fee-lists';

/**
 * Pairs each kind with the query field whose label names it. The field is not always the only one
 * that the kind fills: "Date" stands beside from_date, though a period is written through daysOf.
 */
const kinds: [kind: FilterKind, field: keyof FeeQuery][] = [
  ['Transaction', 'transaction_id'],
  ['Admission', 'admission_no'],
  ['Batch', 'batch_id'],
  ['StudentName', 'student_name'],
  ['Category', 'category'],
  ['FeesDetail', 'fee_datails'],
  ['Date', 'from_date'],
  ['PaymentType', 'payment_type'],
  ['Officewise', 'category_type'],
];

/**
 * A list on offer: the query field that its choice goes to, its options, and the request they came
 * from, which keeps each list tied to its own loading state.
 */
interface List {
  field: keyof FeeQuery;
  options: readonly Option[];
  from: Loaded<unknown>;
}

/** Lets an administrator choose what the collection report shows. Only "Apply" makes it count. */
@Component({
  selector: 'app-fee-filter-panel',
  imports: [DateField, IonButton, TextField, TextPipe, TryAgain],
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
  /**
   * Begins anew whenever the parent passes another filter, which drops choices that were not
   * applied. Until then an update changes only this signal, and the reports keep their filter.
   */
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
    kinds.map(([kind, field]) => ({
      kind,
      field,
      label: kind === 'Batch' ? this.words().batch : this.texts.get(labels[field]),
    })),
  );
  protected readonly periods = Object.entries(periods) as [Period, (typeof periods)[Period]][];

  /** Into its field the user writes; the others offer lists, or days. */
  protected isWritten(kind: FilterKind) {
    return ['Transaction', 'Admission', 'StudentName'].includes(kind);
  }

  protected readonly lists = computed<List[]>(() => {
    const { kind, feeCategory } = this.draft();
    const fees = this.feeLists.categories;
    // The draft keeps the category's id as text while the server may send a number, so both are
    // compared as strings: 12 matches "12".
    const category = this.categories().find(({ id }) => String(id) === feeCategory);
    // Used by two kinds below. Without a category it has to be an empty array and not a list
    // without options, because isOpen counts the lists.
    const particulars: List[] = !category
      ? []
      : [
          {
            field: 'fee_datails',
            from: fees,
            options: (category.fee_particulars ?? []).map((particular) => ({
              value: particular.fee_particular_id,
              label: particular.fee_particular_name,
            })),
          },
        ];
    switch (kind) {
      case 'Batch': {
        const options = this.feeLists.batchOptions() ?? [];
        return [{ field: 'batch_id', from: this.feeLists.batches, options }];
      }
      case 'Category':
        return [{ field: 'category', from: fees, options: this.categories().map(optionOf) }];
      case 'FeesDetail':
        return particulars;
      case 'PaymentType': {
        const types = this.paymentTypes.value()?.payment_list ?? [];
        const options = types.map(({ id, payment_type_name }) => ({
          value: id,
          label: payment_type_name,
        }));
        return [{ field: 'payment_type', from: this.paymentTypes, options }];
      }
      case 'Officewise': {
        const groups = this.summary.value()?.data?.dynamic_report ?? [];
        // The label is the value too, so the query carries the wording itself and no id.
        const options = groups.map(({ dynamic_label: label }) => ({ value: label, label }));
        // With a category chosen there are two lists, the particulars first; otherwise only the
        // groups are offered.
        return [...particulars, { field: 'category_type', from: this.summary, options }];
      }
      default:
        return [];
    }
  });
  /** Something is still to be chosen on the side of the kinds. */
  protected readonly isOpen = computed(() => {
    const { kind, period } = this.draft();
    // Tested before the lists, since "Date" has none and would otherwise stay open even with a
    // period.
    if (kind === 'Date') return !period;
    // "FeesDetail" is open until a category is picked, as only then does it have a list. "Batch"
    // is not, because its list is there even while it has no options.
    return !kind || (!this.isWritten(kind) && !this.lists().length);
  });

  protected choose(kind: FilterKind) {
    this.draft.update((draft) => ofKind(draft, kind));
  }

  /** A value from a list has a name. */
  protected set(field: keyof FeeQuery, value: string | number, name = String(value)) {
    // Value and name are written in one update so that they can't drift apart: set('batch_id', 7,
    // '5 A') stores "7" in the query and "5 A" in the names.
    this.draft.update((draft) => ({
      ...draft,
      query: { ...draft.query, [field]: String(value) },
      names: { ...draft.names, [field]: name },
    }));
  }

  /** Another category has other particulars. */
  protected CategoryData({ id }: FeeCategory) {
    const feeCategory = String(id);
    // Choosing the same category again must not clear the particular picked under it. For another
    // one it is cleared below, because its id belongs to the former category's list.
    if (feeCategory === this.draft().feeCategory) return;
    this.draft.update((draft) => ({ ...draft, feeCategory }));
    this.set('fee_datails', '');
  }

  protected filterdate(period: Period) {
    // The period is kept beside the days it stands for: the request needs the days, and the
    // collection report names the period.
    this.draft.update((draft) => ({
      ...draft,
      period,
      query: { ...draft.query, ...daysOf(period) },
    }));
  }

  protected OnApply() {
    // The draft goes out as it is, even if nothing was edited. The page that receives it makes the
    // copy that sets off a new request.
    this.applied.emit(this.draft());
  }
}

const optionOf = ({ id, category_name }: FeeCategory) => ({ value: id, label: category_name });
