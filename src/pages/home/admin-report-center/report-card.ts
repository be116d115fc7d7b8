import { Component, input } from '@angular/core';
import { Chart, type ChartFigures } from '../../../components/chart/chart';
import { TextPipe } from '../../../core/texts';

/** Figures of one kind under their title. */
@Component({
  selector: 'app-report-card',
  imports: [Chart, TextPipe],
  template: `
    <h2>{{ title() }}</h2>
    @if (figures(); as figures) {
      @if (figures.labels.length) {
        @defer (on immediate) {
          <app-chart [kind]="kind()" [figures]="figures" />
        }
      } @else {
        <p>{{ 'admin_report_center.nothing' | text }}</p>
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }

    h2 {
      margin: 0 0 12px;
      font-size: var(--velo-text-heading);
      font-weight: 650;
    }

    p {
      margin: 0;
      color: var(--velo-ink-soft);
    }
  `,
  host: { class: 'app-card' },
})
export class ReportCard {
  readonly title = input.required<string>();
  /**
   * Handed on to the chart as it is. A card that does not bind it gets 'shares'.
   */
  readonly kind = input<'bars' | 'shares'>('shares');
  /** Undefined until the server has answered. */
  readonly figures = input.required<ChartFigures | undefined>();
}
