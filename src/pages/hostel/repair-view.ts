/*
 * Lays out a maintenance request on two tabs, first its details and then the work allotted for it.
 * Whatever the page around it puts between the tags lands below the details on the first tab. The
 * view asks the server for nothing: rows and work come in from outside, and the tab number goes
 * both ways through `active`.
 */
import { Component, input, model } from '@angular/core';
import { type Absent, Details } from '../../components/details';
import { EmptyNote } from '../../components/empty-note';
import { RecordCard } from '../../components/record-card/record-card';
import { Status } from '../../components/status';
import { Tabs } from '../../components/tabs/tabs';
import { TextPipe } from '../../core/texts';
import type { WorkAllocation } from '../../services/admin-dashboard/hostel';

/** A maintenance request: what is known of it, and the work that it takes. */
@Component({
  selector: 'app-repair-view',
  imports: [Details, EmptyNote, RecordCard, Status, Tabs, TextPipe],
  template: `
    <app-tabs
      [labels]="['hostel.maintenance' | text, 'hostel.workAllocation' | text]"
      [(active)]="active"
    >
      <section>
        <app-details class="app-card" [rows]="rows()" />
        <ng-content />
      </section>
      <section>
        @for (work of work(); track $index) {
          <app-record-card [title]="work.work_details">
            <app-status
              [text]="work.status"
              [tone]="work.status === 'Completed' ? 'good' : 'waiting'"
            />
            <app-details
              [rows]="[
                ['hostel.user' | text, work.user],
                ['hostel.feedback' | text, work.feedback],
              ]"
            />
          </app-record-card>
        } @empty {
          <app-empty-note [text]="'hostel.nodetail' | text" icon="construct" />
        }
      </section>
    </app-tabs>
  `,
  styles: `
    :host {
      display: block;
      height: 100%;
    }
  `,
})
export class RepairView {
  /**
   * A row may also be absent, so a page can write `by?.length && [label, by]`: with '' that gives
   * 0 and with undefined it gives undefined, and neither is a row to show.
   */
  readonly rows = input.required<readonly (readonly [label: string, value: unknown] | Absent)[]>();
  readonly work = input.required<readonly WorkAllocation[] | undefined>();
  /** Place of the tab that is shown. */
  readonly active = model(0);
}
