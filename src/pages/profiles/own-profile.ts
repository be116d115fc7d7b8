import { Component, Service, inject, resource, signal } from '@angular/core';
import { TryAgain } from '../../components/try-again';
import type { Loaded } from '../../core/loaded';
import type { ProfileDetails } from '../../core/profile-details';
import { Session, type StoredSession } from '../../core/session';
import { TextPipe } from '../../core/texts';

/** What the profile asks for. The screens behind its links may be open before it is there. */
@Service()
export class OwnProfile {
  readonly latest = signal<Loaded<ProfileDetails> | undefined>(undefined);
}

export type StoredProfile = Pick<
  StoredSession,
  'user_type' | 'name' | 'photo' | 'ParDetails' | 'profile_details'
>;

/** What the profile has stored, and once it comes, what it stores then. */
export function storedProfile() {
  const session = inject(Session);
  const own = inject(OwnProfile);
  return resource<StoredProfile, unknown>({
    params: () => ({ reply: own.latest()?.value() }),
    loader: () => session.read('user_type', 'name', 'photo', 'ParDetails', 'profile_details'),
  });
}

/** Stands where the profile shows once it is there. */
@Component({
  selector: 'app-profile-on-its-way',
  imports: [TextPipe, TryAgain],
  template: `
    @if (profile(); as profile) {
      @if (profile.state() === 'waiting') {
        <p class="app-empty" role="status">{{ 'showloder.loding' | text }}</p>
      }
      <app-try-again [list]="profile" />
    }
  `,
})
export class ProfileOnItsWay {
  protected readonly profile = inject(OwnProfile).latest;
}
