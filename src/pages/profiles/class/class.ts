/*
 * Loads the class records of a student or employee and prepares them for the template. The owner
 * comes from the signed-in user and the optional id, and decides whether the provider is asked at
 * all. What an employee teaches is derived from the same reply, so both views rest on one request.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { classWords } from '../../../core/class-words';
import { loaded } from '../../../core/loaded';
import { statusOf } from '../../../core/server';
import { signedIn } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { type ClassReply, ProfileProvider } from '../../../services/profile-provider';
import { nobody, ownerOf } from '../owner';
import { ProfileTable } from '../profile-table';

/** A student's class in each academic year. Employees see what they teach. */
@Component({
  selector: 'app-class',
  imports: [Details, EmptyNote, IonContent, PageHeader, ProfileTable, RecordCard, Status, TextPipe],
  templateUrl: './class.html',
})
export class ClassPage {
  private readonly dprofile = inject(ProfileProvider);

  /** Only from an administrator: the student, with the name. */
  readonly stuid = input<string>();
  readonly about = input<string>();

  protected readonly words = classWords();
  private readonly user = signedIn();
  /**
   * Also false as long as no user is known.
   */
  protected readonly isEmployee = computed(() => this.user()?.user_type === 'Employee');
  /**
   * An applicant has no owner, so `nobody` answers with status '400' and no request is made.
   */
  protected readonly reply = loaded<ClassReply>({
    ask: (user) => {
      const owner = ownerOf(user, this.stuid());
      const { uniqueid, user_type, access_token } = user;
      return owner ? this.dprofile.getClassData(uniqueid, user_type, access_token, owner) : nobody;
    },
    crash: ['error in class ', 'getClassData'],
  });
  /**
   * Each row keeps the order subject, class, section, and the heads over the table must follow it:
   * subject 'Maths', class '7', section 'B' becomes ['Maths', '7', 'B']. Without a reply or a list
   * there are no rows.
   */
  protected readonly lessons = computed(() =>
    (this.reply.value()?.subject_assoc ?? []).map((lesson) => [
      lesson.subject,
      lesson.class,
      lesson.section,
    ]),
  );
  /**
   * A template reaches only members of its class, so the imported function is made one.
   */
  protected readonly statusOf = statusOf;
}
