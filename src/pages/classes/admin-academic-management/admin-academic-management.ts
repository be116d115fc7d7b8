/*
 * Lists the classes of the institute and leads on to their sections and to the forms. One reply
 * feeds the list, the search for a class to rename and the deletion. Two screens take the forms:
 * `openForm` leads to the one that works by `status`, while `add` leads to the one that works by
 * `type`. Their numbers differ, so they must not be mixed up.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { Figures } from '../../../components/figures';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { RowMenu } from '../../../components/row-menu';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Alerts } from '../../../core/alerts';
import { classWords } from '../../../core/class-words';
import { loaded } from '../../../core/loaded';
import { type InputsOf, Navigation, type Screens } from '../../../core/navigation';
import { once } from '../../../core/once';
import { changing } from '../../../core/record-now';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  type AcademicClass,
  AcademicManagementProvider,
} from '../../../services/academic-management-provider';

/** The institute's classes, and the way to all that belongs to them. */
@Component({
  selector: 'app-admin-academic-management',
  imports: [
    EmptyNote,
    Figures,
    FloatingButton,
    IonContent,
    PageHeader,
    RecordCard,
    RowMenu,
    SwitchInstituteComponent,
    TextPipe,
  ],
  templateUrl: './admin-academic-management.html',
})
export class AdminAcademicManagementPage {
  private readonly academicManagementProvider = inject(AcademicManagementProvider);
  private readonly alerts = inject(Alerts);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  protected readonly course_batch = classWords();
  /**
   * Kept whole, as `updateClass` looks up its class in it and `DeleteClass` names it as the source
   * of its rows.
   */
  protected readonly structure = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.academicManagementProvider.getAcademicManagement(uniqueid, access_token),
    onEnter: true,
  });

  /**
   * Hands over the record as it stands in the list; the next page shows it until its own reply has
   * come.
   */
  protected classDetails(detail: AcademicClass) {
    return this.server.whenOnline(() =>
      this.navigation.push('AdminAcadecManagementSectionPage', { detail }),
    );
  }

  /** A class, a section or a subject. */
  protected readonly create = once(async () => {
    // The values are the `status` numbers of the form, in step with its list of titles.
    const status = await this.alerts.pickOne(this.texts.get('admin_academicmanagent.new'), [
      { label: this.texts.get('admin_academicmanagent.class'), value: 1 },
      { label: this.texts.get('admin_academicmanagent.section'), value: 2 },
      { label: this.texts.get('admin_academicmanagent.subject_new'), value: 3 },
    ]);
    // Without a choice nothing opens. Testing for truth is enough because the values begin at 1;
    // the 0 for a new name comes only from `updateClass`.
    if (status) await this.openForm({ status });
  });

  /**
   * Changes nothing but the name, and opens the same screen as `create`.
   */
  protected readonly updateClass = changing({
    source: () => this.structure,
    // The key by which the class is found in `course_list`.
    id: ({ course_id }: AcademicClass) => course_id,
    list: ({ course_list }) => course_list,
    // The screen has inputs called `id` and `name`, hence the renaming. Status 0 makes it a change
    // of name, and `name` fills the field.
    open: ({ course_id: id, course_name: name }) => this.openForm({ status: 0, id, name }),
  });

  /** Adds a section (1) or a subject (2) to the class. */
  protected add(type: 1 | 2, details: AcademicClass) {
    // The class is already known here, so it goes along as `details`. In this screen's numbers a
    // section is 1 and a subject 2, while for `create` they are 2 and 3.
    return this.server.whenOnline(() =>
      this.navigation.push('AdminAcademicMangaementUpdatesPage', { type, details }),
    );
  }

  /**
   * Asks first, with the class's name as the message, and then sends its id.
   */
  protected readonly DeleteClass = submission({
    question: ({ course_name }: AcademicClass) => [
      this.texts.get('admin_academicmanagent.ask_class'),
      course_name,
    ],
    kind: 'class',
    // Together with `kind` this tells which record is to go. The source is the list above, so
    // `structure` has to be initialised before this field.
    about: ({ course_id }: AcademicClass) => course_id,
    source: this.structure,
    // The user's `uniqueid` is what the server takes as `user_id`; the class is named by its id
    // alone.
    ask: ({ uniqueid: user_id, access_token }, { course_id }: AcademicClass) =>
      this.academicManagementProvider.deleteAcademicManagement(
        { user_id, course_id },
        access_token,
      ),
    told: 'toast',
    leadsTo: 'back',
  });

  /**
   * For both `create` and `updateClass`. `id` and `name` are optional inputs of the screen, so a
   * `status` alone is enough for something new.
   */
  private openForm(inputs: InputsOf<Screens['AcademicManagementClassUpdatePage']>) {
    return this.server.whenOnline(() =>
      this.navigation.push('AcademicManagementClassUpdatePage', inputs),
    );
  }
}
