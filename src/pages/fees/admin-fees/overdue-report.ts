/*
 * Lists overdue fees grouped by section and lengthens the list step by step. A counter says how
 * many sections the request covers; reaching the end of the list raises it, which changes the
 * request's parameters, and the reply then replaces the groups shown. Choosing one section
 * bypasses the counter, and choosing fee categories narrows either form. The section list from
 * `FeeLists` has to be there first, because the request takes its ids from it.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { choices } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, type Unrolled } from '../../../components/list-end';
import { RecordCard } from '../../../components/record-card/record-card';
import { SelectField } from '../../../components/select-field';
import { TryAgain } from '../../../components/try-again';
import { classWords } from '../../../core/class-words';
import { loaded } from '../../../core/loaded';
import { TextPipe, Texts } from '../../../core/texts';
import type { OverdueReport as Report } from '../../../services/admin-report/fees';
import { AdminReportProvider } from '../../../services/admin-report-provider';
import { FeeLists } from './fee-lists';

type Group = NonNullable<Report['overdue_transactions_list']>[number];

/**
 * Who owes what, section after section: as the user gets to the end, the next one is asked for along
 * with those before.
 */
@Component({
  selector: 'app-overdue-report',
  imports: [ChoiceField, Details, EmptyNote, ListEnd, RecordCard, SelectField, TextPipe, TryAgain],
  templateUrl: './overdue-report.html',
  styles: `
    h2 {
      position: sticky;
      z-index: 2;
      top: 0;
      margin: 0;
      padding: 10px var(--velo-space);
      background: var(--velo-ground);
      font-size: var(--velo-text);
      font-weight: 650;
    }
  `,
})
export class OverdueReport {
  private readonly attend = inject(AdminReportProvider);
  protected readonly lists = inject(FeeLists);
  protected readonly texts = inject(Texts);

  protected readonly words = classWords();
  protected readonly batch = signal('');
  /**
   * The first entry has an empty value and stands for no single section; choosing it returns to
   * the list that grows. Until the sections are loaded it is the sole entry.
   */
  protected readonly batches = computed(() => [
    { value: '', label: this.texts.get('admin_fees_dashboard.Class') },
    ...(this.lists.batchOptions() ?? []),
  ]);
  protected readonly categories = choices({
    from: this.lists.categories,
    list: ({ category_list }) => category_list,
    option: ({ id, category_name }) => ({ value: id, label: category_name }),
  });
  /**
   * A computed keeps handing out the same object until the section or the categories change.
   * `groups` relies on that identity to tell a new choice from a longer list, so the counter must
   * stay out of it.
   */
  private readonly choice = computed(() => ({
    batch: this.batch(),
    categories: this.categories.ids(),
  }));

  /** So many sections are asked about, unless the user has chosen one. */
  private readonly included = signal(1);
  /**
   * With 5 sections there are more while the count is 1 to 4, and none at 5. Before the sections
   * are loaded the length counts as 0, so there are none either.
   */
  private readonly areMore = computed(
    () => !this.batch() && this.included() < (this.lists.batchOptions()?.length ?? 0),
  );
  readonly report = loaded({
    params: () => {
      const all = this.lists.batchOptions();
      const { batch, categories } = this.choice();
      // With a count of 2 this gives the first two ids, so sections already shown are asked for
      // again and each reply is complete in itself. It is undefined until the sections are loaded,
      // and then so are the parameters.
      const ids = all?.slice(0, this.included()).map(({ value }) => value);
      return ids && { batch_id: batch || ids, fees_category_id: categories };
    },
    ask: ({ uniqueid, access_token }, { batch_id, fees_category_id }) => {
      // No chosen category is sent as an empty text, not as an empty list.
      const categories = fees_category_id.length ? fees_category_id : '';
      const request = { user_id: uniqueid, batch_id, fees_category_id: categories } as const;
      return this.attend.getoverduereport(request, access_token);
    },
    offline: 'ask',
    waiting: false,
  });
  /** While the next section is on its way, those before stay. */
  protected readonly groups = linkedSignal<{ choice: object; reply?: Report }, Group[]>({
    source: () => ({ choice: this.choice(), reply: this.report.value() }),
    // A reply always wins. Without one, raising the count from 1 to 2 leaves `choice` the same
    // object, so the first section stays on screen; picking another category makes a new object,
    // and the old groups go at once.
    computation: ({ choice, reply }, previous) => {
      // Sections without any entries are left out, so no heading stands above nothing.
      if (reply) return (reply.overdue_transactions_list ?? []).filter(({ data }) => data?.length);
      return previous?.source.choice === choice ? previous.value : [];
    },
  });
  protected readonly sections: Unrolled<Group> = {
    shown: this.groups,
    hasMore: computed(() => {
      // Waiting counts as having more, so the list does not look finished between two replies. In
      // any state other than these two it reports no more.
      const state = this.report.state();
      return state === 'waiting' || (state === 'answered' && this.areMore());
    }),
    more: () => this.doInfinite(),
  };

  protected doInfinite() {
    // The count rises just when a reply is there, so repeated calls before one arrives do not skip
    // ahead by several sections.
    if (this.report.value()) this.included.update((count) => count + 1);
  }
}
