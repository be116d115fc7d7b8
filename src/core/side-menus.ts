import { Service, inject, signal } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import type { UserType } from './session';

/** The side menu. Each home enables that of its role; the sign-in screens have none. */
@Service()
export class SideMenus {
  private readonly controller = inject(MenuController);
  readonly enabled = signal<UserType | undefined>(undefined);

  open() {
    return this.controller.open();
  }

  close() {
    return this.controller.close();
  }
}
