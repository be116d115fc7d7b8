import { Component, inject, input } from '@angular/core';
import { PopoverFrame } from '../../../components/popover-frame';
import { Navigation } from '../../../core/navigation';
import type { TripStudent } from '../../../services/transport-provider';
import { StudentView } from '../student-view';

/** Who a student on the attendant's list is. */
@Component({
  selector: 'app-transport-popup',
  imports: [PopoverFrame, StudentView],
  template: `
    <app-popover-frame [title]="passData().student_name" (closed)="close()">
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
  private readonly navigation = inject(Navigation);
  private readonly place = this.navigation.here();

  readonly passData = input.required<TripStudent>();

  close() {
    return this.navigation.leave(this.place);
  }
}
