import type { Count } from '../../services/admin-report/attendance';

/** Whether a figure counts anybody: servers send 0, "0" or nothing where there is nobody. */
export function isAny(count: Count | undefined) {
  return Number(count) > 0;
}
