/*
 * Shows a student's photo and details in a popover titled with the name, leaving the layout to
 * StudentView.
 */
import { Component, input } from '@angular/core';
import { PopoverFrame } from '../../../components/popover-frame';
import type { TripStudent } from '../../../services/transport-provider';
import { StudentView } from '../student-view';

/** Who a student on the attendant's list is. */
@Component({
  selector: 'app-transport-popup',
  imports: [PopoverFrame, StudentView],
  template: `
    <app-popover-frame [title]="passData().student_name">
      <app-student-view
        [photo]="passData().stuPhoto"
        [lines]="[
          (passData().batch_name ?? '') + '   ' + (passData().course_name ?? ''),
          passData().institute,
          passData().stop_name,
        ]"
      />
    </app-popover-frame>
  `,
})
export class TransportPopupPage {
  /**
   * Batch and course share the first line with three spaces between them; a missing one counts as
   * empty, so the word undefined never shows.
   */
  readonly passData = input.required<TripStudent>();
}
