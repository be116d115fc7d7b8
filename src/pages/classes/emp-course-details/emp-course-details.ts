/*
 * Loads what belongs to one section and narrows its students by a search text. Data runs from
 * `details` through `students` to `found`, each computed from the one before, so a new reply or a
 * changed search text updates the result by itself. `log` leads on to the page of a single
 * student.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SearchField, hasText } from '../../../components/search-field';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import { type ClassStudent, CourseProvider } from '../../../services/course-provider';

/** A section as its teachers see it: students, subjects, electives, and the notes about each student. */
@Component({
  selector: 'app-emp-course-details',
  imports: [
    EmptyNote,
    IonContent,
    IonIcon,
    PageHeader,
    RecordCard,
    SearchField,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './emp-course-details.html',
  styleUrl: './emp-course-details.css',
})
export class EmpCourseDetailsPage {
  private readonly dcourse = inject(CourseProvider);
  private readonly navigation = inject(Navigation);

  /** The section. */
  readonly bid = input.required<string | number>();
  readonly name = input<string>();

  protected readonly details = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dcourse.getCourseDetail(uniqueid, this.bid(), access_token),
    crash: ['error in empcourse details', 'getcourse detail'],
  });
  /**
   * There is no value until the reply is in, hence the `?.`; `entriesOf` gives the filter below a
   * list to work on even then.
   */
  protected readonly students = computed(() => entriesOf(this.details.value()?.stu_list));

  protected readonly searchTerm = signal('');
  /**
   * Works on the students already loaded, so searching sends no request.
   */
  protected readonly found = computed(() =>
    this.students().filter(({ student_name }) => hasText(student_name, this.searchTerm())),
  );

  /** Only the server knows what 0 stands for. */
  protected isMarked({ student_gender }: ClassStudent) {
    // Compared as text, so 0 and "0" are treated alike. A missing value becomes "undefined" or
    // "null" and therefore counts as marked.
    return String(student_gender) !== '0';
  }

  /**
   * The student's fields are renamed to `sid` and `name`, the keys under which they are passed to
   * the next page.
   */
  protected log({ student_id: sid, student_name: name }: ClassStudent) {
    return this.navigation.push('EmpCourseLogPage', { sid, name });
  }
}
