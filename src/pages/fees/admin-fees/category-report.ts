/*
 * Reports what a section has paid and owes for one fee. The data runs in a chain: the section
 * decides which fee categories are asked for, their list feeds the choice, and section and
 * category together are the parameters of the report. The first list that arrives also sets the
 * category, and later ones leave it to the user.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { RecordCard } from '../../../components/record-card/record-card';
import { SelectField } from '../../../components/select-field';
import { TryAgain } from '../../../components/try-again';
import { classWords } from '../../../core/class-words';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { AdminReportProvider } from '../../../services/admin-report-provider';
import { FeeTotals } from '../fee-totals';
import { FeeLists } from './fee-lists';

/** What the students of a section have paid and owe for one fee. */
@Component({
  selector: 'app-category-report',
  imports: [
    ChoiceField,
    Details,
    EmptyNote,
    FeeTotals,
    RecordCard,
    SelectField,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './category-report.html',
})
export class CategoryReport {
  private readonly attend = inject(AdminReportProvider);
  protected readonly lists = inject(FeeLists);

  protected readonly words = classWords();
  protected readonly batches = computed(() => this.lists.batchOptions() ?? []);
  /**
   * As long as the options are unknown the length is undefined, so this turns true only for a list
   * that came and is empty.
   */
  protected readonly hasNoBatches = computed(() => this.lists.batchOptions()?.length === 0);
  /** It begins with the first section, and with what that one is charged first. */
  protected readonly batch = linkedSignal(() => this.batches().at(0)?.value ?? '');
  private isUntouched = true;
  private readonly charged = offered({
    params: () => this.batch(),
    ask: ({ access_token }, batch_id) => this.attend.getbatchparticular({ batch_id }, access_token),
    answered: ({ status, fee_category_list }) => {
      // A refused answer leaves the flag alone, so the first choice is still made when a later
      // section does have a list.
      if (status !== '200' || !this.isUntouched) return;
      this.isUntouched = false;
      // The choice is declared further down, which works because this runs only when an answer has
      // come. An id of 12 is set as "12".
      this.category.id.set(String(fee_category_list?.at(0)?.fee_category_id ?? ''));
    },
  });
  protected readonly category = choice({
    from: this.charged,
    list: ({ fee_category_list }) => fee_category_list,
    option: ({ fee_category_id, fee_category_name }) => ({
      value: fee_category_id,
      label: fee_category_name,
    }),
  });

  readonly report = loaded({
    params: () => {
      const [batch_id, fees_category_id] = [this.batch(), this.category.id()];
      // Without a list the server decides what it reports.
      const isReady = fees_category_id || this.charged.value()?.status === '400';
      // Undefined holds the request back. With a category the report is asked for at once; without
      // one it waits until the list was answered with 400.
      return isReady ? { batch_id, fees_category_id } : undefined;
    },
    ask: ({ uniqueid, access_token }, choice) =>
      this.attend.getcategorywisereport({ user_id: uniqueid, ...choice }, access_token),
    offline: 'ask',
    waiting: false,
  });
}
