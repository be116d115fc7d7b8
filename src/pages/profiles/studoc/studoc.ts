/*
 * Loads the documents kept for one person and leads on to the page where a parent uploads another.
 * The id and the kind of person come in as inputs, and together with the signed-in user they
 * settle which ids the request carries. The list loads again on entering the page, so it is
 * current after an upload.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FileRow } from '../../../components/file-row';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status, type Tone } from '../../../components/status';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { type UserType, signedIn } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { ProfileProvider } from '../../../services/profile-provider';
import { ownerOf } from '../owner';

/** The papers that the institute keeps of a student or an employee. Parents can add some. */
@Component({
  selector: 'app-studoc',
  imports: [
    EmptyNote,
    FileRow,
    FloatingButton,
    IonContent,
    PageHeader,
    RecordCard,
    Status,
    TextPipe,
  ],
  templateUrl: './studoc.html',
})
export class StudocPage {
  private readonly dprofile = inject(ProfileProvider);
  private readonly navigation = inject(Navigation);

  readonly stuid = input.required<string>();
  /** What the person with that id is. */
  readonly userType = input.required<UserType>();
  /** The name, only from an administrator. */
  readonly about = input<string>();

  /**
   * Keys are matched with their case, which is why 'pending' and 'Pending' both stand here. A
   * status not listed has no tone.
   */
  protected readonly tones: Record<string, Tone | undefined> = {
    approved: 'good',
    pending: 'waiting',
    Pending: 'waiting',
  };
  protected readonly user = signedIn();
  protected readonly documents = loaded({
    ask: (user) => {
      const [stuid, kind] = [this.stuid(), this.userType()];
      // An employee is looked up by their own id, while a student is named by `owner` below.
      // Administrator '1' sends '40' for employee '40', but '1' for student '57', with '57' as the
      // owner.
      const userId = kind === 'Employee' ? stuid : user.uniqueid;
      // `stuid` counts only for an administrator. A parent arrives here with their own id, and
      // `ownerOf` replaces it with the active child's. Where there is no owner, the request still
      // goes out.
      const owner = ownerOf(user, stuid) ?? '';
      return this.dprofile.getStuDoc(userId, user.user_type, user.access_token, owner, kind);
    },
    // A parent may have added one.
    onEnter: true,
  });

  protected create() {
    return this.navigation.push('ParentUploadPage');
  }
}
