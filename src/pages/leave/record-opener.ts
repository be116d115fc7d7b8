import { inject } from '@angular/core';
import { type InputsOf, Navigation, type Screens } from '../../core/navigation';

/** Shows a record of a list in full. What was done there shows in the list once the user is back. */
export function recordOpener(list: { reload(): void }) {
  const navigation = inject(Navigation);
  return async (record: InputsOf<Screens['EmpLeavePopoverPage']>) => {
    await navigation.openPopover('EmpLeavePopoverPage', record, { cssClass: 'custom-popover' });
    list.reload();
  };
}
