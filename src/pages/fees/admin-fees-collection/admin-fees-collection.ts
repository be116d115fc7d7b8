import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Detail, Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { TextPipe } from '../../../core/texts';
import type { OnlineReportEntry } from '../../../services/admin-dashboard/admission';
import type { FeeTransaction } from '../../../services/admin-report/fees';

/** What a student has paid for a fee, or an applicant for a place. */
@Component({
  selector: 'app-admin-fees-collection',
  imports: [Detail, Details, IonContent, PageHeader, TextPipe],
  templateUrl: './admin-fees-collection.html',
})
export class AdminFeesCollectionPage {
  readonly data = input<FeeTransaction>();
  /** "online" for an applicant's payment. */
  readonly flag = input<string>();
  readonly onlinereport = input<OnlineReportEntry>();

  /** Each on a line of its own. */
  protected listed<Entry>(entries: readonly Entry[] | undefined, name: keyof Entry) {
    return (entries ?? []).map((entry) => `• ${String(entry[name])}`).join('\n');
  }
}
