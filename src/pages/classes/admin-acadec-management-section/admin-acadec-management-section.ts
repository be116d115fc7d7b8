/*
 * Shows one class with its sections, starting from the record its opener passed and going over to
 * the server's reply once that has come. The reply covers all classes, so `course` picks this one
 * out, and the name and the sections follow from it. Changing and deleting a section refer to the
 * same reply. The forms open through `openForm`, where `type` tells what is to be done.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { RowMenu } from '../../../components/row-menu';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { type InputsOf, Navigation, type Screens } from '../../../core/navigation';
import { changing } from '../../../core/record-now';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  type AcademicClass,
  AcademicManagementProvider,
  type AcademicSection,
} from '../../../services/academic-management-provider';

/** The sections of a class. */
@Component({
  selector: 'app-admin-acadec-management-section',
  imports: [
    Details,
    EmptyNote,
    FloatingButton,
    IonContent,
    PageHeader,
    RecordCard,
    RowMenu,
    TextPipe,
  ],
  templateUrl: './admin-acadec-management-section.html',
  styleUrl: './admin-acadec-management-section.css',
})
export class AdminAcadecManagementSectionPage {
  private readonly academicManagementProvider = inject(AcademicManagementProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  /** The class as its opener knows it. */
  readonly detail = input.required<AcademicClass>();

  /**
   * Asks for the whole structure, the same question as on the list of classes, and not for this
   * class alone.
   */
  private readonly structure = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.academicManagementProvider.getAcademicManagement(uniqueid, access_token),
    onEnter: true,
    failure: 'stay',
  });
  /** As it is by now: nothing, once somebody has deleted it. */
  protected readonly course = computed(() => {
    // Until there is a reply the opener's record stands in, so the page has content at once. After
    // that only the reply counts, with ids compared as texts: 12 and "12" are the same class.
    const { course_id } = this.detail();
    const reply = this.structure.value();
    if (!reply) return this.detail();
    return entriesOf(reply.course_list).find((one) => String(one.course_id) === String(course_id));
  });
  /**
   * Falls back on the opener's record when the class is gone, so that the title and the questions
   * keep a name.
   */
  protected readonly name = computed(() => (this.course() ?? this.detail()).course_name);
  /**
   * Taken from `course` without that fallback: the sections of a deleted class do not linger.
   */
  protected readonly sections = computed(() => entriesOf(this.course()?.batch_list));

  /**
   * The class's name goes along because the next page puts it before the section's name in its
   * title.
   */
  protected showSubjectList(details: AcademicSection) {
    return this.server.whenOnline(() =>
      this.navigation.push('AcademicManagementSubjestlistPage', {
        details,
        course_name: this.name(),
      }),
    );
  }

  /**
   * Type 1 adds a section, so `details` is the class here, whereas types 3 and 4 pass a section.
   */
  protected createSection(details: AcademicClass) {
    return this.openForm({ type: 1, details });
  }

  /**
   * Finds the section by its id in the latest reply; type 3 then opens the form to change it.
   */
  protected readonly change = changing({
    source: () => this.structure,
    id: ({ batch_id }: AcademicSection) => batch_id,
    // The sections of all classes in one flat list, so `batch_id` alone has to tell them apart.
    list: ({ course_list }) =>
      entriesOf(course_list).flatMap(({ batch_list }) => entriesOf(batch_list)),
    // The class's id is passed separately, since `details` is the section.
    open: (details) => this.openForm({ type: 3, details, course_id: this.detail().course_id }),
  });

  /**
   * Type 4 adds a subject to this one section. `about` names class and section for the form.
   */
  protected addSubject(details: AcademicSection) {
    const { course_id } = this.detail();
    return this.openForm({ type: 4, details, course_id, about: this.nameOf(details) });
  }

  /**
   * Title first, then the section with its class as the message, since a bare "A" could belong to
   * many classes.
   */
  protected readonly deleteSections = submission({
    question: (section: AcademicSection) => [
      this.texts.get('admin_academicmanagent.ask_section'),
      this.nameOf(section),
    ],
    kind: 'section',
    about: ({ batch_id }: AcademicSection) => batch_id,
    source: this.structure,
    // Only the section's id is sent; the class is not part of the question.
    ask: ({ uniqueid: user_id, access_token }, { batch_id }: AcademicSection) =>
      this.academicManagementProvider.deleteSection({ user_id, batch_id }, access_token),
    told: 'toast',
    leadsTo: 'back',
  });

  /**
   * "Grade 5" and "A" give "Grade 5 - A".
   */
  private nameOf({ batch_name }: AcademicSection) {
    return `${this.name()} - ${batch_name}`;
  }

  /**
   * The type ties `inputs` to what the screen declares, so a wrong or forgotten input fails when
   * compiling.
   */
  private openForm(inputs: InputsOf<Screens['AdminAcademicMangaementUpdatesPage']>) {
    return this.server.whenOnline(() =>
      this.navigation.push('AdminAcademicMangaementUpdatesPage', inputs),
    );
  }
}
