import { answers } from '../answers.ts';
import { makeMenus } from '../model/menus.ts';

/** What each role finds in its menu. */
export default answers({
  /** The body names a role, or just "Admin" after a switch: the user's own role counts. */
  getDynamicMenuUrl: ({ institute, ids }) =>
    institute.records(makeMenus)[institute.person(ids.user).role],
});
