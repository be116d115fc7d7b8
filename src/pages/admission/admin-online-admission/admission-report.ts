/*
 * Shows the groups of the shared summary as headings that open and close. The filters and the data
 * belong to AdmissionLists, so a filter changed here also changes what the enquiry and applicant
 * tabs show. What this component keeps for itself is the place of the open group.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { DateField } from '../../../components/date-field';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { SelectField } from '../../../components/select-field';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { TextPipe, Texts } from '../../../core/texts';
import { AdmissionLists } from './admission-lists';

/** The figures of online admission, group by group; one is open at a time. */
@Component({
  selector: 'app-admission-report',
  imports: [DateField, Details, EmptyNote, IonIcon, SelectField, TextPipe, TryAgain],
  templateUrl: './admission-report.html',
  styles: `
    button {
      display: flex;
      justify-content: space-between;
      width: 100%;
      padding: 0;
      background: none;
      font-size: var(--velo-text);
      font-weight: 600;
      text-align: start;
    }

    [aria-expanded='true'] ion-icon {
      rotate: 180deg;
    }

    app-details {
      margin-top: 14px;
    }
  `,
})
export class AdmissionReport {
  private readonly texts = inject(Texts);
  protected readonly lists = inject(AdmissionLists);

  /**
   * Number lets the count come as 2 or as '2'. Without a reply it yields NaN, which equals
   * nothing, so the result is false.
   */
  protected readonly hasLateralEntry = computed(
    () => Number(this.lists.summary.value()?.data?.course_type_count) === 2,
  );
  protected readonly courseTypes = computed(() => [
    { value: '1', label: this.texts.get('hostel.first_yr') },
    { value: '2', label: this.texts.get('hostel.lat_ent') },
  ]);
  /**
   * Reshapes each group for the details component: its label becomes the title, and each key with
   * its value becomes a pair.
   */
  protected readonly groups = computed(() =>
    this.lists.groups().map(({ dynamic_label, dynamic_data }) => ({
      title: dynamic_label,
      rows: entriesOf(dynamic_data).map(({ key, value }) => [key, value] as const),
    })),
  );
  /**
   * The place of the open group in groups, or undefined when all are closed. One number is enough,
   * as no two groups can be open together.
   */
  private readonly showLevel1 = signal<number | undefined>(undefined);

  protected isLevel1Shown(place: number) {
    return this.showLevel1() === place;
  }

  /**
   * With group 1 open, toggling 1 closes it, while toggling 2 opens 2 and thereby closes 1.
   */
  protected toggleLevel1(place: number) {
    this.showLevel1.update((open) => (open === place ? undefined : place));
  }
}
