import { Component, computed, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Tabs } from '../../../components/tabs/tabs';
import { classWords } from '../../../core/class-words';
import type { ProfileDetails } from '../../../core/profile-details';
import { TextPipe } from '../../../core/texts';
import { ProfileOnItsWay, storedProfile } from '../own-profile';

/** What an employee teaches: the user, or whom an administrator has opened. */
@Component({
  selector: 'app-subject',
  imports: [
    Details,
    EmptyNote,
    IonContent,
    PageHeader,
    ProfileOnItsWay,
    RecordCard,
    Tabs,
    TextPipe,
  ],
  templateUrl: './subject.html',
})
export class SubjectPage {
  /** Only from an administrator, with "paramvalue" as the sign that it counts, and the name. */
  readonly profiledet = input<ProfileDetails>();
  readonly paramvalue = input<string>();
  readonly about = input<string>();

  protected readonly words = classWords();
  private readonly stored = storedProfile();
  /** Undefined as long as nothing is known of the employee. */
  protected readonly record = computed(() => {
    const isGiven = this.paramvalue() === 'paramvalue';
    const record = isGiven ? this.profiledet() : this.stored.value()?.profile_details;
    return record && ['200', '400'].includes(record.mstatus) ? record : undefined;
  });
}
