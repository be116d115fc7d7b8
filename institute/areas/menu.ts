import { answers } from '../answers.ts';
import { menuOf } from '../model/menus.ts';

/** What everybody finds in the menu. */
export default answers({
  /** The body names a role, or just "Admin" after a switch: the user's own role counts. */
  getDynamicMenuUrl: ({ institute, ids }) => menuOf(institute, institute.person(ids.user)),
});
