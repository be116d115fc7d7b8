import { Service, signal } from '@angular/core';
import type { UserType } from './session';

/** The side menu. Each home enables that of its role; the sign-in screens have none. */
@Service()
export class SideMenus {
  readonly enabled = signal<UserType | undefined>(undefined);
  /** How often it was asked for. */
  readonly openings = signal(0);

  /** The menu loads beside the first home: whoever taps before it is there waits for it. */
  private readonly element = Promise.withResolvers<HTMLIonMenuElement>();

  attach(element: HTMLIonMenuElement) {
    this.element.resolve(element);
  }

  async open() {
    this.openings.update((openings) => openings + 1);
    await (await this.element.promise).open();
  }

  async close() {
    await (await this.element.promise).close();
  }
}
