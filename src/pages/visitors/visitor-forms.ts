import { inject } from '@angular/core';
import { Navigation } from '../../core/navigation';
import { Session } from '../../core/session';

/**
 * Opens the form for another visitor. A parent names somebody who may come to the child. With 1 the
 * visit can be planned ahead, with 0 the visitor stands at the gate.
 */
export function visitorForms() {
  const navigation = inject(Navigation);
  const session = inject(Session);
  return async (type?: 0 | 1) => {
    const { user_type } = await session.user();
    if (user_type === 'Parent') await navigation.push('VisitorCreateParentPage', { zero: 0 });
    if (user_type === 'Employee' || user_type === 'Admin') {
      await navigation.push('VisitorCreatePage', { type });
    }
  };
}
