/*
 * Shows the photo and name of a person whom an administrator opened, and turns each chosen link
 * into a push of that screen. Both facts come out of the profile handed in, so nothing is
 * requested here. `key` decides which links are listed and where in the profile the name and photo
 * are looked up.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { Navigation } from '../../../core/navigation';
import type { ProfileDetails } from '../../../core/profile-details';
import { TextPipe } from '../../../core/texts';
import { ProfileHead } from '../profile-head';
import { ProfileLinks, type ProfileScreen } from '../profile-links';

/** What an administrator can read of a student or an employee. */
@Component({
  selector: 'app-admin-stu-alldetails',
  imports: [IonContent, PageHeader, ProfileHead, ProfileLinks, TextPipe],
  template: `
    <app-page-header [title]="'profile.title' | text" />

    <ion-content>
      <app-profile-head [photo]="person().photo" [name]="person().name" />
      <app-profile-links [of]="key()" (opened)="open($event)" />
    </ion-content>
  `,
})
export class AdminStuAlldetailsPage {
  private readonly navigation = inject(Navigation);

  readonly profile_detail = input.required<ProfileDetails>();
  readonly utype = input<'admin'>();
  /** The person's id. */
  readonly stuid = input.required<string>();
  readonly key = input.required<'stu' | 'emp'>();

  /**
   * A student's facts are named fields, while an employee's are found by position: the name in the
   * second `status` row, the photo in the first `photo` row. If the server's row order changes,
   * these indexes must follow. A missing row gives undefined, which the head accepts.
   */
  protected readonly person = computed(() => {
    const { student_details, status, photo } = this.profile_detail();
    return this.key() === 'stu'
      ? { name: student_details?.student_name, photo: student_details?.photo }
      : { name: status?.[1]?.value, photo: photo?.[0]?.value };
  });

  /**
   * The parameter names must match the inputs of the screen pushed, for instance `data` and `key`
   * for MyprofilePage.
   */
  protected open(screen: ProfileScreen) {
    const [data, stuid, key] = [this.profile_detail(), this.stuid(), this.key()];
    const about = this.person().name;
    switch (screen) {
      case 'MyprofilePage':
        return this.navigation.push(screen, { data, key });
      case 'PersonalPage':
        return this.navigation.push(screen, { data, about });
      case 'SubjectPage':
        return this.navigation.push(screen, {
          profiledet: data,
          paramvalue: 'paramvalue',
          about,
        });
      // The documents screen chooses by `userType` whose id it sends, so 'emp' has to become
      // 'Employee' here.
      case 'StudocPage':
        return this.navigation.push(screen, {
          stuid,
          userType: key === 'emp' ? 'Employee' : 'Student',
          about,
        });
      // Class, subject details and achievements load their own records, so the id and the name are
      // enough for them.
      default:
        return this.navigation.push(screen, { stuid, about });
    }
  }
}
