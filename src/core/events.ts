import { Service } from '@angular/core';

/** What the parts of the app tell each other, by event. */
export interface AppEvents {
  'user:image': string | null;
  'user:name': string | null;
  /** Address of the institute's or group's picture. */
  'logo:image': string;
  /** Which entries of a role's menu are shown: 1 or 0 for each position. */
  student_menu: number[];
  parent_menu: number[];
  employee_menu: number[];
  online_menu: number[];
  admin_menu: number[];
  /** Number of unread notifications. */
  notify: number;
  /** How many lessons' attendance waits to be sent. */
  'attendance:waiting': number;
}

/** Carries events from whoever publishes them to whoever listens at that moment. */
@Service()
export class Events {
  private readonly bus = new EventTarget();

  publish<Name extends keyof AppEvents>(name: Name, value: AppEvents[Name]) {
    this.bus.dispatchEvent(new CustomEvent(name, { detail: value }));
  }

  /** Returns what ends the subscription. */
  subscribe<Name extends keyof AppEvents>(name: Name, handler: (value: AppEvents[Name]) => void) {
    const listener = (event: Event) => handler((event as CustomEvent<AppEvents[Name]>).detail);
    this.bus.addEventListener(name, listener);
    return () => this.bus.removeEventListener(name, listener);
  }
}
