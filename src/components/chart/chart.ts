import {
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  input,
  viewChild,
} from '@angular/core';
import {
  ArcElement,
  BarController,
  BarElement,
  CategoryScale,
  type ChartConfiguration,
  Chart as Drawing,
  DoughnutController,
  Legend,
  LinearScale,
} from 'chart.js';

/** What is drawn: a value for each label, in one series or in several that add up. */
export interface ChartFigures {
  labels: readonly string[];
  series: readonly (readonly number[])[];
}

Drawing.register(
  ArcElement,
  BarController,
  BarElement,
  CategoryScale,
  DoughnutController,
  Legend,
  LinearScale,
);

const styles = getComputedStyle(document.body);
const { color, fontFamily } = styles;
Object.assign(Drawing.defaults, {
  animation: false,
  color,
  events: [],
  maintainAspectRatio: false,
});
Object.assign(Drawing.defaults.font, { family: fontFamily, size: 14 });

/** By the place of a share. */
// prettier-ignore
const colours = [
  '#f0a30a', '#825a2c', '#0050ef', '#18302c', '#1ba1e2', '#d80073', '#84b000', '#5b2be0', '#3c8f2f', '#008a5c',
  '#76608a', '#6d8764', '#fa6800', '#f472d0', '#d6261a', '#a0522d', '#647687', '#00918f', '#9a1fe0', '#d8c100',
];

/**
 * A drawing of figures, either as bars to compare or as shares of a whole. It brings a large library
 * along, so let it load by itself:
 *
 *     @defer (on immediate) {
 *       <app-chart kind="shares" [figures]="{ labels: ['Girls', 'Boys'], series: [[12, 14]] }" />
 *     }
 */
@Component({
  selector: 'app-chart',
  template: `<canvas #canvas role="img" [attr.aria-label]="labels().join(', ')"></canvas>`,
  styles: `
    :host {
      display: block;
      position: relative;
    }
  `,
  host: { '[style.height.px]': 'height()' },
})
export class Chart {
  readonly kind = input.required<'bars' | 'shares'>();
  readonly figures = input.required<ChartFigures>();

  private readonly canvas = viewChild.required<ElementRef<HTMLCanvasElement>>('canvas');
  /** With the values, so that nobody has to measure. */
  protected readonly labels = computed(() => {
    const { labels, series } = this.figures();
    return labels.map((label, place) => {
      const total = series.reduce((sum, values) => sum + values[place], 0);
      return `${label}: ${total}`;
    });
  });
  protected readonly height = computed(() => {
    if (this.kind() === 'shares') return 220;
    const lines = Math.max(...this.labels().map((label) => linesOf(label).length));
    return this.labels().length * (10 + lines * 18);
  });

  constructor() {
    afterRenderEffect((onCleanup) => {
      const draw = this.kind() === 'bars' ? bars : shares;
      const series = this.figures().series.map((values) => [...values]);
      const drawing = new Drawing(this.canvas().nativeElement, draw(this.labels(), series));
      onCleanup(() => drawing.destroy());
    });
  }
}

/** Beside bars there is room for so many letters: a longer label would lose its beginning. */
function linesOf(label: string) {
  return label.match(/\S(.{0,13}\S)?(?=\s|$)|\S{15}/g) ?? [label];
}

function bars(labels: string[], series: number[][]): ChartConfiguration {
  const rtl = document.dir === 'rtl';
  return {
    type: 'bar',
    data: { labels: labels.map(linesOf), datasets: series.map((data) => ({ data })) },
    options: {
      backgroundColor: styles.getPropertyValue('--ion-color-primary'),
      // Where one series ends and the next begins.
      borderColor: styles.getPropertyValue('--velo-paper'),
      datasets: { bar: { borderWidth: { [rtl ? 'left' : 'right']: 2 }, maxBarThickness: 20 } },
      indexAxis: 'y',
      plugins: { legend: { display: false } },
      scales: {
        x: { bounds: 'data', display: false, reverse: rtl, stacked: true },
        y: {
          border: { display: false },
          grid: { display: false },
          position: rtl ? 'right' : 'left',
          stacked: true,
          ticks: { autoSkip: false },
        },
      },
    },
  };
}

function shares(labels: string[], series: number[][]): ChartConfiguration {
  return {
    type: 'doughnut',
    data: { labels, datasets: series.map((data) => ({ data, backgroundColor: colours })) },
    options: {
      plugins: {
        legend: {
          labels: { boxHeight: 8, usePointStyle: true },
          position: 'bottom',
          rtl: document.dir === 'rtl',
        },
      },
    },
  };
}
