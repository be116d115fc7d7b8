/*
 * Lets a parent choose one of the children stored in the session and writes that child's ids, name
 * and photo back as the active ones. The list is read from the session once at the start and then
 * kept in `children`, which `chooseChild` replaces after a choice. An effect also copies one menu
 * setting into the session when the home's details arrive.
 */
import { Component, computed, effect, inject, input, resource, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ActiveChild } from '../../../components/active-child';
import { RoleHome } from '../../../components/role-home/role-home';
import { Alerts } from '../../../core/alerts';
import { parentMenu } from '../../../core/menus/parent';
import { once } from '../../../core/once';
import { type ActiveStudent, Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';

/** A parent's home. All other screens show the child that is chosen here. */
@Component({
  selector: 'app-homeparent',
  imports: [ActiveChild, IonIcon, RoleHome, TextPipe],
  templateUrl: './homeparent.html',
  styleUrl: './homeparent.css',
})
export class HomeparentPage {
  private readonly alerts = inject(Alerts);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  readonly flag = input<string>();
  protected readonly menu = parentMenu;
  protected readonly children = resource({
    loader: async () => (await this.session.read('active_students')).active_students ?? [],
  });
  /**
   * With one child or none there is nothing to choose; an unread list counts as none.
   */
  protected readonly hasChoice = computed(() => (this.children.value()?.length ?? 0) > 1);
  private readonly home = viewChild.required(RoleHome);
  private readonly activeChild = viewChild.required(ActiveChild);

  constructor() {
    effect(() => {
      const { menus, module_headers } = this.home().details() ?? {};
      // Waits for both parts of the details, so nothing is written while they are incomplete.
      if (menus && module_headers) void this.session.write({ ParDetails: menus.ParDetails });
    });
  }

  protected readonly chooseChild = once(async () => {
    const stored = await this.session.read('active_studentuid', 'name', 'photo');
    const isActive = ({ unique_id }: ActiveStudent) => unique_id === stored.active_studentuid;
    // The child's profile may have told a newer name or photo than the sign-in.
    const latest = {
      ...(stored.name && { stu_full_name: stored.name }),
      ...(stored.photo && { stu_photo: stored.photo }),
    };
    // Only the active child takes the newer data. With children A and B, A active and a stored
    // name, A is copied with that name as `stu_full_name` and B stays the same object.
    const children = this.children
      .value()!
      .map((child) => (isActive(child) ? { ...child, ...latest } : child));
    const child = await this.alerts.pickOne(
      this.texts.get('transport.stu'),
      children.map((child) => ({ label: child.stu_first_name, value: child })),
      children.find(isActive),
    );
    // Leaving without a choice changes neither the list nor the session.
    if (!child) return;
    this.children.set(children);
    await this.session.write({
      active_students: children,
      uid: child.stu_info_stu_master_id,
      photo: child.stu_photo,
      name: child.stu_full_name,
      active_studentuid: child.unique_id,
      active_stuMasterId: child.stu_info_stu_master_id,
    });
    // Comes after the awaited write, so that the session already names the new child.
    this.activeChild().reload();
  });
}
