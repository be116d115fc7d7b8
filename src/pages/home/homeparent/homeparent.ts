import { Component, effect, inject, input, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { RoleHome } from '../../../components/role-home/role-home';
import { Alerts } from '../../../core/alerts';
import { parentMenu } from '../../../core/menus/parent';
import { type ActiveStudent, Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';

/** A parent's home. All other screens show the child that is chosen here. */
@Component({
  selector: 'app-homeparent',
  imports: [IonButton, IonIcon, RoleHome, TextPipe],
  templateUrl: './homeparent.html',
})
export class HomeparentPage {
  private readonly alerts = inject(Alerts);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  readonly flag = input<string>();
  protected readonly menu = parentMenu;
  /** Undefined until they have been read. */
  protected readonly children = signal<ActiveStudent[] | undefined>(undefined);
  private readonly home = viewChild.required(RoleHome);

  constructor() {
    void this.session
      .read('active_students')
      .then(({ active_students }) => this.children.set(active_students ?? []));
    effect(() => {
      const { menus, module_headers } = this.home().details() ?? {};
      if (menus && module_headers) void this.session.write({ ParDetails: menus.ParDetails });
    });
  }

  protected async chooseChild() {
    if (!this.children()!.length) return this.alerts.show(this.texts.get('general.no_child'));
    const options = this.children()!.map((child) => ({
      label: child.stu_first_name,
      value: child,
    }));
    const child = await this.alerts.pickOne(this.texts.get('transport.stu'), options);
    if (!child) return;
    await this.session.write({
      uid: child.stu_info_stu_master_id,
      photo: child.stu_photo,
      name: child.stu_full_name,
      active_studentuid: child.unique_id,
      active_stuMasterId: child.stu_info_stu_master_id,
    });
  }
}
