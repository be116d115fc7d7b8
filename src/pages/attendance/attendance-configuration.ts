import { computed } from '@angular/core';
import { signedIn } from '../../core/session';

/** How the institute takes attendance. Undefined until it has been read, and where nothing is set. */
export function attendanceConfiguration() {
  const user = signedIn();
  return computed(() => user()?.dynamic_menu_details?.attendance_configuration);
}
