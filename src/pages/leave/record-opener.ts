import { inject } from '@angular/core';
import type { Asked } from '../../core/loaded';
import { type InputsOf, Navigation, type Screens } from '../../core/navigation';

/**
 * Shows a record of a list in full. Once the user is back, the list is asked for again, and what
 * else an answer may have changed.
 */
export function recordOpener(list: Asked<object>, ...others: Pick<Asked<object>, 'reload'>[]) {
  const navigation = inject(Navigation);
  return async (record: Omit<InputsOf<Screens['EmpLeavePopoverPage']>, 'list'>) => {
    const inputs = { ...record, list };
    await navigation.openPopover('EmpLeavePopoverPage', inputs, { cssClass: 'custom-popover' });
    for (const shown of [list, ...others]) shown.reload();
  };
}
