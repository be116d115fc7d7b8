import type { DynamicMenuDetails } from '../dynamic-menu-details';
import type { AppEvents } from '../events';
import type { ScreenName } from '../navigation';
import type { CallOptions } from '../server';
import type { UnreadCount, UserType } from '../session';
import type { TextKey } from '../texts';
import type { Module } from './modules';
import type { operations } from './operations';

/** Opens the institute's own web page in a browser. */
export const webLink = Symbol('web link');

/**
 * One module in a role's menu; its place in the list is its position.
 * - shownBy: key in `menus` whose "enabled" shows it; null: always shown
 * - module: also the key in `module_headers` of its title on the home
 */
export type MenuEntry = readonly [
  shownBy: string | null,
  module: Module,
  icon: string,
  opens: ScreenName | typeof webLink | ((menu: DynamicMenuDetails) => ScreenName) | null,
  options?: {
    /** What happens without a network; `ask`: it opens all the same. */
    offline?: CallOptions['offline'];
    /** The stored count that its badge shows. */
    badge?: UnreadCount | 'notificationCount' | 'attendanceWaiting';
  },
];

/** An item of the side menu. It is shown when the entry of its module is. */
export type SideItem<Name extends Module = Module> = readonly [
  module: Name,
  icon: string,
  label: TextKey,
  operation?: keyof typeof operations,
];

/** What one role finds on its home and in its side menu. */
export interface RoleMenu {
  role: UserType;
  /** Of the side menu. */
  id: string;
  /** Where the picture and the name of whoever is signed in are stored. */
  person: readonly [picture: 'photo' | 'pphoto', name: 'name' | 'pname'];
  /** Carries, for each position, 1 when it is shown and 0 when not. */
  event: Extract<keyof AppEvents, `${string}_menu`>;
  entries: readonly MenuEntry[];
  /** In the order in which the side menu shows them. */
  sideItems: readonly SideItem[];
  /** The items that are hidden until the home has told what is shown. */
  hiddenAtFirst?: readonly Module[];
}

/** Each item stands for an entry. The administrator's notifications alone have none. */
export const roleMenu = <const Entry extends MenuEntry>(
  menu: RoleMenu & {
    entries: readonly Entry[];
    sideItems: readonly SideItem<Entry[1] | 'Notification'>[];
  },
): RoleMenu => menu;
