/*
 * Fills the photo, name and fact rows of one person from one of two sources. An effect waits for
 * the stored profile and passes it to `getprofiledata`. For an administrator, that method takes
 * the facts from the `data` and `key` inputs; for other users, from the store. The signals start
 * out blank and are written nowhere else.
 */
import { Component, effect, inject, input, signal, untracked } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Detail, Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { crashGuard } from '../../../core/crash-guard';
import { Navigation } from '../../../core/navigation';
import type { ProfileDetails, ProfileRow } from '../../../core/profile-details';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { ProfileOnItsWay, type StoredProfile, storedProfile } from '../own-profile';
import { ProfileHead } from '../profile-head';

/**
 * The card with the main facts of a person: the user's own, as the profile stored it, or that of
 * whom an administrator opened.
 */
@Component({
  selector: 'app-myprofile',
  imports: [Detail, Details, IonContent, PageHeader, ProfileHead, ProfileOnItsWay, TextPipe],
  templateUrl: './myprofile.html',
})
export class MyprofilePage {
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  /** Only from an administrator: the person, and whether it is a student or an employee. */
  readonly data = input<ProfileDetails>();
  readonly key = input<'stu' | 'emp'>();

  private readonly stored = storedProfile();
  protected readonly photo = signal<string | null | undefined>(null);
  protected readonly name = signal<string | null | undefined>(null);
  protected readonly rows = signal<ProfileRow[]>([]);
  protected readonly hasPassword = signal(false);

  constructor() {
    // Runs again when the stored profile is read anew, as happens once the server's reply arrives
    // while this screen is already open. Until there is a value, it leaves the signals as they
    // are.
    effect(() => {
      const stored = this.stored.value();
      if (!stored) return;
      const show = () => this.getprofiledata(stored);
      // `getprofiledata` reads `data` and `key` too. Untracked, those reads don't become
      // dependencies, and the stored profile remains what triggers the effect.
      untracked(() => void crashGuard(['error in myprofile', 'getprofiledata'], show));
    });
  }

  protected openPopoverChangePassword() {
    return this.server.whenOnline(() => this.navigation.push('PopoverChangePasswordPage'));
  }

  private getprofiledata(stored: StoredProfile) {
    this.photo.set(stored.photo);
    this.name.set(stored.name);
    // This is the type of the signed-in user, not of the person shown.
    if (stored.user_type !== 'Admin') {
      this.hasPassword.set(true);
      // A falsy `profile_details` becomes undefined first, so the rows fall back to an empty list.
      this.rows.set((stored.profile_details || undefined)?.status ?? []);
      return;
    }
    // An administrator must come here with `data` set, since the assertion checks nothing at run
    // time.
    const { student_details, photo, status } = this.data()!;
    this.rows.set(status ?? []);
    // Replaces the administrator's own name, set above. The second `status` row holds the name for
    // both kinds of person.
    this.name.set(status?.[1]?.value);
    this.photo.set(this.key() === 'stu' ? student_details?.photo : photo?.[0]?.value);
  }
}
