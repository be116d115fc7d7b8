import { Component, computed, debounced, input, linkedSignal, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { Person } from '../../../components/person';
import { hasText } from '../../../components/search-field';
import { entriesOf } from '../../../core/lists';
import { type TextKey, TextPipe } from '../../../core/texts';
import type { ListedStudent } from '../../../services/admin-dashboard/people';

/** The students of one section, to be searched by name. */
@Component({
  selector: 'app-section-students',
  imports: [EmptyNote, IonIcon, IonInput, IonItem, IonList, ListEnd, Person, TextPipe],
  templateUrl: './section-students.html',
  styleUrl: './section-students.css',
})
export class SectionStudents {
  readonly section = input.required<{ batch_name: string; student_details: ListedStudent[] }>();
  /** Whether its tab is shown. A search ends with a change of the tab. */
  readonly selected = input.required<boolean>();
  /** Id of the student who was tapped. */
  readonly opened = output<string>();

  protected readonly students = computed(() => entriesOf(this.section().student_details));
  protected readonly searchTerm = linkedSignal({ source: this.selected, computation: () => '' });
  /** The text once typing has paused. */
  protected readonly applied = debounced(this.searchTerm, 700);
  protected readonly searchUser = computed(() => {
    // The keyboards of phones put a blank after each word.
    const text = this.applied.value().trimEnd().toLowerCase();
    return this.students().filter(({ student_name }) => hasText(student_name, text));
  });
  protected readonly rows = unroll(() => this.searchUser());
  protected readonly emptyNote = computed<TextKey>(() =>
    this.students().length ? 'general.nobody_found' : 'admin_student_dashboard.no_stu',
  );
}
