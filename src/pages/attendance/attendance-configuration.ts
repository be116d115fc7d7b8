import { inject, resource } from '@angular/core';
import { Session } from '../../core/session';

/** How the institute takes attendance. Undefined until it has been read, and where nothing is set. */
export function attendanceConfiguration() {
  const session = inject(Session);
  return resource({
    loader: async () => (await session.user()).dynamic_menu_details?.attendance_configuration,
  }).value;
}
