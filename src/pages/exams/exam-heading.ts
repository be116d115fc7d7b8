import { Component, input } from '@angular/core';

/**
 * Tells below a title what a screen is about, what matters most first:
 *
 *     <app-exam-heading below [about]="[subject(), exam().cardHeaderName, exam().section]" />
 */
@Component({
  selector: 'app-exam-heading',
  template: `
    @for (text of about(); track $index) {
      @if (text) {
        <span>{{ text }}</span>
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 0 12px;
      align-items: baseline;
      padding: 8px var(--velo-space);
      background: var(--velo-paper);
      overflow-wrap: anywhere;
    }

    :host:empty {
      display: none;
    }

    span {
      min-width: 0;
      color: var(--velo-ink-soft);
    }

    span:first-of-type {
      color: var(--velo-ink);
      font-weight: 600;
    }
  `,
})
export class ExamHeading {
  readonly about = input.required<readonly (string | undefined)[]>();
}
