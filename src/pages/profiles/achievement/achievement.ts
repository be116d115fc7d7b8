/*
 * Loads the achievements of one person and shows each as a card with its description and a row for
 * its file. The owner of the records is worked out first, from the signed-in user and the optional
 * id. With an owner the provider is asked; without one, a ready reply of status '400' is used. The
 * empty note depends on that status alone, so having nobody to ask about ends in the same branch
 * as a '400' from the server.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FileRow } from '../../../components/file-row';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { type AchievementReply, ProfileProvider } from '../../../services/profile-provider';
import { nobody, ownerOf } from '../owner';

/** What somebody has achieved, as the institute has recorded it. */
@Component({
  selector: 'app-achievement',
  imports: [
    EmptyNote,
    FileRow,
    IonContent,
    PageHeader,
    RecordCard,
    SwitchInstituteComponent,
    TextPipe,
  ],
  template: `
    <app-page-header ofChild [title]="'app.achievements' | text" [about]="about()" />

    <ion-content>
      @if (achievementList.value(); as reply) {
        @for (entry of reply.acheivements; track $index) {
          <app-record-card [title]="entry.title">
            <p>{{ entry.description }}</p>
            <app-file-row [address]="entry.file_link" [name]="entry.file_name" />
          </app-record-card>
        }
        @if (reply.status === '400') {
          <app-empty-note [text]="'achievements.no_achievment' | text" icon="trophy" />
        }
      }
    </ion-content>

    <app-switch-institute />
  `,
})
export class AchievementPage {
  private readonly dprofile = inject(ProfileProvider);

  /** Only from an administrator: whose they are, with the name. */
  readonly stuid = input<string>();
  readonly about = input<string>();

  /**
   * The id is read inside `ask` because inputs have no bound value yet while the fields are
   * initialised. An administrator who opened student '57' asks with their own `uniqueid` and owner
   * '57'; without an id the owner is undefined and no request goes out.
   */
  protected readonly achievementList = loaded<AchievementReply>({
    ask: (user) => {
      const owner = ownerOf(user, this.stuid());
      const { uniqueid, user_type, access_token } = user;
      return owner
        ? this.dprofile.getAchievementData(uniqueid, user_type, access_token, owner)
        : nobody;
    },
    crash: ['error in achievementpage', 'getAchievementData'],
  });
}
