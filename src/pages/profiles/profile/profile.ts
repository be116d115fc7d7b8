/*
 * Loads the profile of the user or of a parent's active child, stores it in the session and offers
 * links to its parts. Until the reply comes, the name and photo are those of the session. The
 * running request is also published through `OwnProfile`, so that screens opened early can show
 * its state and read the store again when it is done. Changing the photo uploads a file, registers
 * its name and then reloads the profile.
 */
import { Component, DestroyRef, computed, inject, resource } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Photos } from '../../../core/photos';
import { formOf } from '../../../core/requests';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { submission } from '../../../core/submission';
import { type TextKey, TextPipe, Texts } from '../../../core/texts';
import { FileStore } from '../../../services/cloud/file-store';
import { PhotoUploadProvider } from '../../../services/photo-upload-provider';
import { ProfileProvider } from '../../../services/profile-provider';
import { OwnProfile } from '../own-profile';
import { ProfileHead } from '../profile-head';
import { ProfileLinks, type ProfileScreen } from '../profile-links';

/**
 * The way to all that the institute knows of the user, or of a parent's active child. The profile is
 * stored when it arrives: some of the screens behind the links show parts of it.
 */
@Component({
  selector: 'app-profile',
  imports: [IonContent, PageHeader, ProfileHead, ProfileLinks, SwitchInstituteComponent, TextPipe],
  templateUrl: './profile.html',
})
export class ProfilePage {
  private readonly dprofile = inject(ProfileProvider);
  private readonly files = inject(FileStore);
  private readonly navigation = inject(Navigation);
  private readonly photos = inject(Photos);
  private readonly photoUploadProvider = inject(PhotoUploadProvider);
  private readonly server = inject(Server);
  private readonly session = inject(Session);

  /**
   * Remembered so that being offline closes this very screen, even if another has been opened
   * since.
   */
  private readonly screen = this.navigation.here();

  /**
   * Without `params` this reads the session once, on opening; later writes to the session don't
   * change it.
   */
  private readonly user = resource({
    loader: () => this.session.read('user_type', 'uniqueid', 'name', 'photo'),
  });
  protected readonly role = computed(() => this.user.value()?.user_type);
  /**
   * While the session is being read the role is undefined, which gives the general title.
   */
  protected readonly title = computed<TextKey>(() => {
    if (this.role() === 'Parent') return 'profile.student_profile';
    return this.role() === 'Employee' ? 'profile.employee_profile' : 'profile.title';
  });

  /**
   * Only a parent's request names a child. With active child '12' a parent asks for '12', whereas
   * an employee's own `uniqueid` has to suffice.
   */
  private readonly profile = loaded({
    ask: ({ uniqueid, user_type, access_token, active_studentuid }) => {
      const childId = user_type === 'Parent' ? active_studentuid : '';
      return this.dprofile.getProfileData(uniqueid, user_type, access_token, childId, user_type);
    },
    // The page is left only after the promise of the offline message has resolved.
    offline: () => this.server.showOffline().then(() => this.navigation.leave(this.screen)),
    refused: 'back',
    title: inject(Texts).get('alerterror.title'),
    // A reply without `mstatus` '200' is not stored, so `profile_details` remains as the
    // constructor cleared it. The name and photo go into the same write, because the screens that
    // read the stored profile take them from there.
    answered: async (reply) => {
      if (reply.mstatus !== '200') return;
      await this.session.write({ ...this.person(), profile_details: reply });
    },
  });
  /** As the device knows them until the server tells what is new. */
  protected readonly person = computed(() => {
    // Each fact falls back on its own. An employee's reply without `student_details` leaves the
    // session's name in place, while the photo can still come from the first `photo` row. `??`
    // passes over just null and undefined.
    const stored = this.user.value();
    const { student_details: student, photo } = this.profile.value() ?? {};
    return {
      name: student?.student_name ?? stored?.name,
      photo: student?.photo ?? photo?.[0]?.value ?? stored?.photo,
    };
  });

  /**
   * The form holds only the name that the file store returns, so the upload must be complete
   * before the server is told.
   */
  private readonly sendPhoto = submission({
    ask: async ({ uniqueid, active_studentuid, access_token, at }, photo: File) => {
      const { name } = await this.files.upload(photo, 'par_profile_folder');
      const form = formOf({ stu_photo_name: name });
      return at(() =>
        this.photoUploadProvider.submitStudentPhoto(
          uniqueid,
          active_studentuid,
          form,
          access_token,
        ),
      );
    },
    offline: 'short alert',
    failure: 'toast',
    told: 'toast',
    // The photo on the screen comes from the profile reply, so it has to be asked for again.
    accepted: () => this.profile.reload(),
  });

  constructor() {
    // Nobody may find an earlier user's or another child's profile there.
    void this.session.write({ profile_details: '' });
    // Publishing the request lets the screens behind the links wait for it, rather than find the
    // cleared store and stay blank.
    const { latest } = inject(OwnProfile);
    latest.set(this.profile);
    inject(DestroyRef).onDestroy(() => {
      // Another profile page may have published its own request before this one is destroyed.
      // Clearing without the comparison would take that newer one away.
      latest.update((profile) => (profile === this.profile ? undefined : profile));
    });
  }

  /**
   * StudocPage alone gets parameters, as its id and user type are required inputs. The others work
   * out the person from the session when given none.
   */
  protected open(screen: ProfileScreen) {
    // Expects the session to have been read by the time a link is chosen; before that the value is
    // undefined.
    const { user_type: userType, uniqueid: stuid } = this.user.value()!;
    return screen === 'StudocPage'
      ? this.navigation.push(screen, { userType, stuid })
      : this.navigation.push(screen);
  }

  /**
   * Sends nothing if the user picks no photo.
   */
  protected readonly changePhoto = once(async () => {
    const photo = await this.photos.pick();
    if (photo) await this.sendPhoto(photo);
  });
}
