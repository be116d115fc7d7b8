import { Component, computed, input } from '@angular/core';
import { StatePipe } from '../core/states';

export type Tone = 'good' | 'bad' | 'waiting' | 'neutral';

const usualTones: Record<string, Tone> = { Approved: 'good', Rejected: 'bad', Pending: 'waiting' };

/**
 * The state of a record as a coloured mark, in the user's words. For its colour the server's word
 * counts, to the letter; one that is not among `tones` shows no mark. Where a screen decides by
 * itself, it gives the `tone`:
 *
 *     <app-status [text]="request.status" />
 *     <app-status [text]="leave.status" [tones]="{ approved: 'good', rejected: 'bad' }" />
 *     <app-status [text]="complaint.status" [tone]="complaint.status === 'open' ? 'good' : 'bad'" />
 */
@Component({
  selector: 'app-status',
  imports: [StatePipe],
  template: '{{ text() | state }}',
  styles: `
    :host {
      display: inline-block;
      padding: 2px 10px;
      border-radius: var(--velo-radius-round);
      background: var(--velo-ground);
      color: var(--velo-ink-soft);
      font-size: var(--velo-text-small);
      font-weight: 650;
      unicode-bidi: plaintext;
    }

    :host([hidden]) {
      display: none;
    }

    :host(.good) {
      background: var(--velo-good-ground);
      color: var(--velo-good);
    }

    :host(.bad) {
      background: var(--velo-bad-ground);
      color: var(--velo-bad);
    }

    :host(.waiting) {
      background: var(--velo-waiting-ground);
      color: var(--velo-waiting);
    }
  `,
  host: { '[class]': 'shown()', '[hidden]': '!shown()' },
})
export class Status {
  readonly text = input.required<string | null | undefined>();
  readonly tones = input(usualTones);
  readonly tone = input<Tone>();

  protected readonly shown = computed(() => {
    const text = this.text();
    return text && (this.tone() ?? this.tones()[text]);
  });
}
