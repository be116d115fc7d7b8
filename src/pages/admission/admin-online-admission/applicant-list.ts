/*
 * Shows one list out of the shared summary and lets the user change which one. The flag picks the
 * table of lists on offer; the chosen list is a two-way model whose value is kept in
 * AdmissionLists, so it can be reset from there. Each entry is paired with its mark and with
 * whether it still needs an answer, both looked up by its status. A status without a mark gives an
 * undefined state.
 */
import { Component, computed, inject, input, model } from '@angular/core';
import { ChoiceField } from '../../../components/choice/choice-field';
import { DateField } from '../../../components/date-field';
import { Decision } from '../../../components/decision';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { RecordCard } from '../../../components/record-card/record-card';
import { SelectField } from '../../../components/select-field';
import { Status } from '../../../components/status';
import { TryAgain } from '../../../components/try-again';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe, Texts } from '../../../core/texts';
import type { ApplicantList as List } from '../../../services/admin-dashboard/admission';
import { AdmissionLists } from './admission-lists';
import { applicantLists, enquiryLists, states, undecided } from './applicant-states';

/** The enquiries or the applicants of one state. */
@Component({
  selector: 'app-applicant-list',
  imports: [
    ChoiceField,
    DateField,
    Decision,
    EmptyNote,
    ListEnd,
    RecordCard,
    SelectField,
    Status,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './applicant-list.html',
})
export class ApplicantList {
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);
  protected readonly lists = inject(AdmissionLists);

  /**
   * Besides choosing the table, it travels to the details page, which asks for an enquiry or an
   * applicant by it.
   */
  readonly flag = input.required<'Enquiry' | 'Applicant'>();
  /** Which list is shown. */
  readonly list = model.required<List>();

  protected readonly options = computed(() =>
    (this.flag() === 'Enquiry' ? enquiryLists : applicantLists).map(([value, label]) => ({
      value,
      label: this.texts.get(label),
    })),
  );
  /** Undefined until the server has answered. */
  protected readonly entries = computed(
    () =>
      this.lists.summary.value() &&
      this.lists.entriesAt(this.list()).map((entry) => ({
        entry,
        state: states[entry.status],
        isUndecided: undecided.includes(entry.status),
      })),
  );
  /**
   * Takes a function rather than the entries themselves, so that it can read the current ones
   * after a filter or another list is chosen.
   */
  protected readonly rows = unroll(() => this.entries());

  /**
   * The field hands back a plain string. The cast holds because the values on offer come from the
   * tables, whose first members are typed as lists.
   */
  protected choose(list: string) {
    this.list.set(list as List);
  }

  /**
   * The id alone does not tell the two kinds apart, so the flag goes with it.
   */
  protected profileDetails(id: string) {
    return this.server.whenOnline(() =>
      this.navigation.push('AdminOnlineStuDetailsPage', { id, flag: this.flag() }),
    );
  }
}
