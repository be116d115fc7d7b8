import { Component, input } from '@angular/core';

/** What kind of task it is, how urgent, or how far it is, with the colour that the server gives it. */
@Component({
  selector: 'app-task-mark',
  template: '<i [style.background]="color()"></i>{{ text() }}',
  styles: `
    :host {
      display: inline-flex;
      gap: 6px;
      align-items: center;
      padding: 2px 10px;
      border-radius: var(--velo-radius-round);
      background: var(--velo-ground);
      font-size: var(--velo-text-small);
      font-weight: 600;
    }

    /* Any colour can come, so the text does not stand on it. */
    i {
      flex: none;
      width: 10px;
      height: 10px;
      border-radius: 50%;
    }
  `,
})
export class TaskMark {
  readonly text = input.required<string>();
  readonly color = input<string>();
}
