/*
 * Loads a student's subjects and electives with one request and reshapes both into rows for
 * tables. The owner is the id from an administrator or else the student behind the signed-in user;
 * without one, a ready '400' reply is used. Subjects make up a single list of rows, while
 * electives become a list of tables, since each may have several teachers.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { ProfileProvider, type SubjectDetailsReply } from '../../../services/profile-provider';
import { nobody, ownerOf } from '../owner';
import { ProfileTable } from '../profile-table';

/** A student's subjects and electives, with who teaches them. */
@Component({
  selector: 'app-subject-details',
  imports: [EmptyNote, IonContent, PageHeader, ProfileTable, Tabs, TextPipe, TryAgain],
  templateUrl: './subject-details.html',
})
export class SubjectDetailsPage {
  private readonly dprofile = inject(ProfileProvider);

  /** Only from an administrator: the student, with the name. */
  readonly stuid = input<string>();
  readonly about = input<string>();

  /**
   * No user type is sent, unlike in the class and achievement requests; the owner is the student's
   * id.
   */
  protected readonly details = loaded<SubjectDetailsReply>({
    ask: (user) => {
      const owner = ownerOf(user, this.stuid());
      return owner
        ? this.dprofile.getStudentSubjectDetails(user.uniqueid, user.access_token, owner)
        : nobody;
    },
  });
  /**
   * Gives an empty list both before the reply and when there are no subjects, so it can't tell the
   * two apart.
   */
  protected readonly subjects = computed(() =>
    (this.details.value()?.subjects ?? []).map(({ name, employee }) => [name, employee]),
  );
  /** A table for each, with its teachers. Undefined as long as nothing is known of any. */
  protected readonly electives = computed(() => {
    const reply = this.details.value();
    // A '400' settles that there are no electives, hence an empty list rather than undefined.
    if (reply?.status === '400') return [];
    // An elective with two teachers gives one table of two rows that share the first two cells.
    // One without `employee_details` still gets its table, with no rows.
    return reply?.elective_subjects?.map(({ name, elective_subject_name, employee_details }) =>
      (employee_details ?? []).map(({ employee }) => [name, elective_subject_name, employee]),
    );
  });
}
