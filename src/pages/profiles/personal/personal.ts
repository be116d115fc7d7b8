/*
 * Picks the profile to show and hands its groups of details to the template. The stored user type
 * decides the source: `data` for an administrator, the stored profile for others. The same stored
 * record also settles whether the user may go on to the edit page.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Detail, Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { Navigation } from '../../../core/navigation';
import type { ProfileDetails } from '../../../core/profile-details';
import { TextPipe, Texts } from '../../../core/texts';
import { ProfileOnItsWay, storedProfile } from '../own-profile';

/** Servers send these where they know nothing. */
const empty: unknown[] = ['', 0, false];

/** All personal details in groups: the user's own, as the profile stored them, or somebody's `data`. */
@Component({
  selector: 'app-personal',
  imports: [Detail, Details, IonButton, IonContent, IonIcon, PageHeader, ProfileOnItsWay, TextPipe],
  templateUrl: './personal.html',
})
export class PersonalPage {
  private readonly navigation = inject(Navigation);
  protected readonly texts = inject(Texts);

  /** Only from an administrator: the person's profile, and the name. */
  readonly data = input<ProfileDetails>();
  readonly about = input<string>();

  private readonly stored = storedProfile();
  /**
   * While the store is still being read, this takes the second branch and gives an empty list. A
   * falsy stored profile ends the same way.
   */
  protected readonly groups = computed(() => {
    const stored = this.stored.value();
    const shown = stored?.user_type === 'Admin' ? this.data() : stored?.profile_details;
    return (shown || undefined)?.profile ?? [];
  });
  /**
   * Needs both a parent and the setting 'enabled', so it is false until the store has been read.
   */
  protected readonly mayEdit = computed(() => {
    const stored = this.stored.value();
    return stored?.user_type === 'Parent' && stored.ParDetails === 'enabled';
  });

  /**
   * `includes` compares without converting types: the number 0 is rejected, but the text '0'
   * passes and is shown, and so would null.
   */
  protected validateData(value: string) {
    return !empty.includes(value);
  }

  protected editDetails() {
    return this.navigation.push('EditDetailsPage');
  }
}
