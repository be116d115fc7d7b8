/*
 * Loads the notes about one student and hands the template `entries`, from which notes with a
 * finished deletion are filtered out. Deleting an entry and changing one both work on the loaded
 * `log` and tell entries apart by their `log_id`. Changing ends in `write`, which pushes the page
 * where a note is written.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { RowMenu } from '../../../components/row-menu';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { changing } from '../../../core/record-now';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type CourseLogEntry, CourseProvider } from '../../../services/course-provider';

/** What an employee has noted about a student of the class. */
@Component({
  selector: 'app-emp-course-log',
  imports: [
    EmptyNote,
    FloatingButton,
    FormattedText,
    IonContent,
    PageHeader,
    RecordCard,
    RowMenu,
    TextPipe,
  ],
  templateUrl: './emp-course-log.html',
})
export class EmpCourseLogPage {
  private readonly dcourse = inject(CourseProvider);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);

  /** Whom the logs are about. */
  readonly sid = input.required<string | number>();
  readonly name = input<string>();

  protected readonly log = loaded({
    // `sid` may arrive as a number, so it is turned into a string for the request.
    ask: ({ uniqueid, access_token }) =>
      this.dcourse.getLogDetail(uniqueid, String(this.sid()), access_token),
    onEnter: true,
    crash: ['error inemp coursr log ', 'logDetail'],
  });
  /**
   * An entry disappears as soon as `isDone` holds for its `log_id`, even while the loaded value
   * still contains it. `delete` is a later field, which works because a computed runs its function
   * only once it is read.
   */
  protected readonly entries = computed(() =>
    entriesOf(this.log.value()?.log_list).filter(({ log_id }) => !this.delete.isDone(log_id)),
  );

  protected readonly delete = submission({
    kind: 'course log',
    // This must stay the same value that `entries` passes to `isDone`, or deleted notes would
    // remain in the list.
    about: (log_id: string | number) => log_id,
    source: this.log,
    ask: ({ uniqueid, access_token }, log_id: string | number) =>
      this.dcourse.deleteLog({ user_id: uniqueid, log_id }, access_token),
    title: this.texts.get('emp_course_create_log.aler'),
  });

  protected readonly change = changing({
    source: () => this.log,
    id: ({ log_id }: CourseLogEntry) => log_id,
    list: ({ log_list }) => log_list,
    open: (log) => this.write(log),
  });

  /**
   * Without an entry, `log` goes along as undefined; `change` passes the entry that is to be
   * edited.
   */
  protected write(log?: CourseLogEntry) {
    const [sid, name] = [this.sid(), this.name()];
    return this.navigation.push('EmpCourseCreateLogPage', { sid, name, log });
  }
}
