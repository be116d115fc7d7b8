/*
 * Holds what the fee reports share: the chosen tab, the filter that counts and whether the filter
 * panel is open. FeeLists is provided here, so the reports and the panel below get one instance
 * with the same lists. Applying a filter replaces the signal's value and closes the panel, while a
 * cancelled receipt leads to a reload of the reports.
 */
import { Component, inject, signal, viewChildren } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import type { Loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { CancelledReceipts } from './cancelled-receipts';
import { CategoryReport } from './category-report';
import { CollectionReport } from './collection-report';
import { type FeeFilter, narrowedBy, noFilter } from './fee-filter';
import { FeeFilterPanel } from './fee-filter-panel';
import { FeeLists } from './fee-lists';
import { OverallReport } from './overall-report';
import { OverdueReport } from './overdue-report';
import { UploadedChallans } from './uploaded-challans';

/** The reports about fees. The first one, about what was paid, can be filtered. */
@Component({
  selector: 'app-admin-fees',
  imports: [
    CancelledReceipts,
    CategoryReport,
    CollectionReport,
    FeeFilterPanel,
    IonButton,
    IonContent,
    IonIcon,
    OverallReport,
    OverdueReport,
    PageHeader,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    UploadedChallans,
  ],
  providers: [FeeLists],
  templateUrl: './admin-fees.html',
  styles: `
    app-tabs[hidden] {
      display: none;
    }

    /* The report shows only some of the payments. */
    .applied ion-icon {
      color: var(--velo-accent);
    }
  `,
  host: { '(ionViewDidEnter)': 'isOpen.set(true)' },
})
export class AdminFeesPage {
  private readonly server = inject(Server);

  /** The first report comes with the screen. Those beside it follow: their tabs have slides already. */
  protected readonly isOpen = signal(false);
  protected readonly tab = signal(0);
  /**
   * Replace this value and don't change it in place: it starts as the shared noFilter object, and
   * a signal notices only another object.
   */
  protected readonly filter = signal<FeeFilter>(noFilter);
  protected readonly narrowedBy = narrowedBy;
  protected readonly filterpage = inject(Navigation).opensWithin();
  private readonly reports = viewChildren<{ report: Loaded<unknown> }>('report');

  protected filterpopover() {
    // The panel's choices are asked for from the server, so opening it goes through whenOnline.
    return this.server.whenOnline(() => this.filterpage.set(true));
  }

  protected OnApply(filter: FeeFilter) {
    // A new record, so that the same filter asks again too.
    this.filter.set({ ...filter, query: { ...filter.query } });
    this.filterpage.set(false);
  }

  /** Whose receipt is cancelled owes the fee again. */
  protected reload() {
    // A component marked #report in the template must have a report of its own to be reloaded
    // here. The query follows what is rendered, so a report that isn't on the page yet is left
    // out.
    for (const { report } of this.reports()) report.reload();
  }
}
