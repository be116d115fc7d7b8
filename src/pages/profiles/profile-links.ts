/*
 * Lists the screens that can be opened for a student or an employee, each with an icon and a
 * label. `of` selects one of two fixed lists. A tap passes the online check and then emits the
 * screen's name; the parent does the navigation, since only it knows which parameters the screen
 * needs.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { ModuleIcon } from '../../components/module-icon';
import type { Module } from '../../core/menus/modules';
import { Server } from '../../core/server';
import { type TextKey, TextPipe } from '../../core/texts';

/**
 * The parents pass these names straight to the navigation, so a new one also has to be handled in
 * their `open` methods.
 */
export type ProfileScreen =
  | 'MyprofilePage'
  | 'PersonalPage'
  | 'ClassPage'
  | 'SubjectDetailsPage'
  | 'SubjectPage'
  | 'AchievementPage'
  | 'StudocPage';

/**
 * The template reads this tuple by index: 0 is the label, 1 the icon, 2 the module and 3 the
 * screen. Reordering it means changing the template too.
 */
type Link = [label: TextKey, icon: string, module: Module, opens: ProfileScreen];

/**
 * The order here is the order on the screen. Labels may differ for the same screen, as they do for
 * PersonalPage, and the subject links lead to different screens: SubjectDetailsPage for students,
 * SubjectPage for employees.
 */
const links: Record<'stu' | 'emp', Link[]> = {
  stu: [
    ['profile.my_profile', 'contact', 'Profile', 'MyprofilePage'],
    ['personal.persnol_detail', 'person', 'Profile', 'PersonalPage'],
    ['general.class', 'school', 'Classes', 'ClassPage'],
    ['profile.Subject Details', 'ios-book', 'MyCourse', 'SubjectDetailsPage'],
    ['app.achievements', 'trophy', 'Acheivements', 'AchievementPage'],
    ['studocs.title', 'document', 'Documents', 'StudocPage'],
  ],
  emp: [
    ['profile.my_profile', 'contact', 'Profile', 'MyprofilePage'],
    ['profile.Personal Details', 'person', 'Profile', 'PersonalPage'],
    ['profile.Subject Association', 'school', 'MyCourse', 'SubjectPage'],
    ['app.achievements', 'trophy', 'Acheivements', 'AchievementPage'],
    ['app.documents', 'document', 'Documents', 'StudocPage'],
  ],
};

/** The way to all that the institute knows of a student or an employee. */
@Component({
  selector: 'app-profile-links',
  imports: [IonItem, IonLabel, IonList, ModuleIcon, TextPipe],
  template: `
    <ion-list lines="full">
      @for (link of links(); track link) {
        <ion-item button [detail]="true" (click)="open(link[3])">
          <app-module-icon slot="start" [name]="link[1]" [module]="link[2]" />
          <ion-label>{{ link[0] | text }}</ion-label>
        </ion-item>
      }
    </ion-list>
  `,
  styles: `
    ion-list {
      padding: 0;
    }

    ion-item {
      --min-height: 56px;
    }

    app-module-icon {
      font-size: var(--velo-icon-small);
    }
  `,
})
export class ProfileLinks {
  private readonly server = inject(Server);

  /** Of a student or an employee. */
  readonly of = input.required<'stu' | 'emp'>();
  readonly opened = output<ProfileScreen>();

  /**
   * Inside the arrow function, the bare `links` is the constant above, not this signal.
   */
  protected readonly links = computed(() => links[this.of()]);

  /**
   * The event is emitted from within `whenOnline`, so the parent hears of a tap only if that runs
   * the callback.
   */
  protected open(screen: ProfileScreen) {
    return this.server.whenOnline(() => this.opened.emit(screen));
  }
}
