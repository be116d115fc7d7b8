/*
 * Loads the lists that belong to one section and offers the ways to open, change and delete their
 * rows. `listOf` builds every list from the section's id, and `removal` builds every deletion from
 * the list its row stands in. Fields are initialised from top to bottom, so the lists must come
 * before the deletions that receive them, and `hasGroups` before the two lists that depend on it.
 * Other screens open through `whenOnline`, with the section's name along as `about`.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { ObservableInput } from 'rxjs';
import { Detail, Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { RowMenu } from '../../../components/row-menu';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import type { ApiResponse } from '../../../core/requests';
import { changing } from '../../../core/record-now';
import { Server } from '../../../core/server';
import type { User } from '../../../core/session';
import type { Source } from '../../../core/standings';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  AcademicManagementProvider,
  type AcademicSection,
  type AcademicSubject,
  type ElectiveGroup,
  type ElectiveSubject,
  type StudentElective,
} from '../../../services/academic-management-provider';

/** What a section is taught: its subjects, its electives, and groups where subjects are divided. */
@Component({
  selector: 'app-academic-management-subjestlist',
  imports: [
    Detail,
    Details,
    EmptyNote,
    FloatingButton,
    IonContent,
    PageHeader,
    RecordCard,
    RowMenu,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './academic-management-subjestlist.html',
  styleUrl: './academic-management-subjestlist.css',
})
export class AcademicManagementSubjestlistPage {
  private readonly academicManagementProvider = inject(AcademicManagementProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  /** The section. */
  readonly details = input.required<AcademicSection>();
  /** Name of its class. */
  readonly course_name = input<string>();
  /**
   * A missing part is left out together with its dash: "Grade 5" and "A" give "Grade 5 - A", but
   * without a class name it is just "A".
   */
  protected readonly name = computed(() =>
    [this.course_name(), this.details().batch_name].filter(Boolean).join(' - '),
  );

  /**
   * Its reply is used beyond the rows: it decides on `hasGroups` and goes along whole to the
   * details of a subject.
   */
  protected readonly subjectList = this.listOf(({ uniqueid, access_token }, section) =>
    this.academicManagementProvider.getAcademicManagementSubjectList(
      uniqueid,
      section,
      access_token,
    ),
  );
  protected readonly assigneeList = this.listOf(({ uniqueid, access_token }, section) =>
    this.academicManagementProvider.getElectiveAsigneesList(uniqueid, section, access_token),
  );
  protected readonly electiveSubjectList = this.listOf(({ uniqueid, access_token }, section) =>
    this.academicManagementProvider.getElectiveSubjectList(uniqueid, section, access_token),
  );
  /**
   * Also read by `groupName`, which finds the names of groups for the elective subjects.
   */
  protected readonly electiveGroupList = this.listOf(({ uniqueid, access_token }, section) =>
    this.academicManagementProvider.getElectiveGroupList(uniqueid, section, access_token),
  );

  /** Where none of the subjects is divided, nothing more is asked. */
  protected readonly hasGroups = computed(
    () => this.subjectList.value()?.show_group_column === 'Yes',
  );
  /**
   * Passing `hasGroups` itself, not its value, lets the question wait: it is read inside `params`,
   * long after this field is set up, and turns true only once the subjects have come.
   */
  protected readonly getgroup = this.listOf(
    ({ uniqueid: user_id, access_token }, batch_id) =>
      this.academicManagementProvider.Groupsubject({ user_id, batch_id }, access_token),
    this.hasGroups,
  );
  /**
   * Waits for the subjects in the same way as `getgroup`.
   */
  protected readonly getgroupstudent = this.listOf(
    ({ uniqueid: user_id, access_token }, batch_id) =>
      this.academicManagementProvider.Groupsubjectstudent({ user_id, batch_id }, access_token),
    this.hasGroups,
  );

  /** Places of the tabs that are shown: above, and among the electives. */
  protected readonly tab = signal(0);
  /**
   * Matters to `adds` only while `tab` is 1. Place 0 then offers nothing to add, place 1 an
   * elective subject (2), place 2 a group (4).
   */
  protected readonly electiveTab = signal(0);
  /** What can be added where the user is: an elective subject (2) or a group (4). */
  protected readonly adds = computed(() =>
    this.tab() === 1 ? ([undefined, 2, 4] as const)[this.electiveTab()] : undefined,
  );

  /**
   * The subject knows only the id of its group. Until the groups have loaded, or if none fits, the
   * id itself is shown.
   */
  protected groupName({ elective_group_id }: ElectiveSubject) {
    const groups = entriesOf(this.electiveGroupList.value()?.elective_groups_list);
    // Compared as texts, so that 7 and "7" are the same group.
    const group = groups.find(({ id }) => String(id) === String(elective_group_id));
    return group?.name ?? elective_group_id;
  }

  /** Teachers come as names or as records. */
  protected namesOf(teachers: readonly (string | { name: string })[] | undefined) {
    return entriesOf(teachers)
      .map((teacher) => (typeof teacher === 'string' ? teacher : teacher.name))
      .join(', ');
  }

  /**
   * To be called for a row of the loaded list only: the `!` relies on the reply being there.
   */
  protected subjectDetails(details: AcademicSubject) {
    const [data, about] = [this.subjectList.value()!, this.name()];
    return this.server.whenOnline(() =>
      this.navigation.push('AdminSubjectDetailsPage', { data, details, about }),
    );
  }

  /**
   * The type 5 belongs to the screen for updates, where it stands for changing a subject. It has
   * nothing to do with the 5 of `openElective`, which goes to another screen.
   */
  protected readonly edit = changing({
    // A function, unlike the `source` of the deletions, which take the list itself.
    source: () => this.subjectList,
    id: ({ subject_id }: AcademicSubject) => subject_id,
    list: ({ subject_details_list }) => subject_details_list,
    open: (details) =>
      this.server.whenOnline(() =>
        this.navigation.push('AdminAcademicMangaementUpdatesPage', {
          details,
          type: 5,
          about: this.name(),
        }),
      ),
  });
  /**
   * Type 3, with the elective subject to fill the form.
   */
  protected readonly changeElective = changing({
    source: () => this.electiveSubjectList,
    id: ({ id }: ElectiveSubject) => id,
    list: ({ electives_list }) => electives_list,
    open: (elective) => this.openElective(3, elective),
  });
  /**
   * Type 5, with the group to fill the form.
   */
  protected readonly changeGroup = changing({
    source: () => this.electiveGroupList,
    id: ({ id }: ElectiveGroup) => id,
    list: ({ elective_groups_list }) => elective_groups_list,
    open: (group) => this.openElective(5, group),
  });

  /** Adds an elective subject (2) or group (4), or changes one (3, 5). */
  protected openElective(type: 2 | 3 | 4 | 5, details?: ElectiveSubject | ElectiveGroup) {
    // The section's id always goes along, since a new subject or group has no `details` that could
    // tell where it belongs.
    const [{ batch_id }, about] = [this.details(), this.name()];
    return this.server.whenOnline(() =>
      this.navigation.push('AdminElectiveSubjectEditPage', { details, type, batch_id, about }),
    );
  }

  /**
   * Asks with a title and the subject's name as the message beneath. The electives below put the
   * name into the title's text instead and have no message.
   */
  protected readonly deleteSubject = this.removal(
    'subject',
    this.subjectList,
    ({ subject_id }: AcademicSubject) => subject_id,
    ({ subject_name }) => [this.texts.get('admin_academicmanagent.ask_subject'), subject_name],
    ({ uniqueid: user_id, access_token }, subject_id) =>
      this.academicManagementProvider.deleteSubjectBatchWise({ user_id, subject_id }, access_token),
  );
  /**
   * The row's `id` goes to the server as `elective_id`.
   */
  protected readonly deleteElecSubject = this.removal(
    'elective subject',
    this.electiveSubjectList,
    ({ id }: ElectiveSubject) => id,
    ({ name }) => [this.texts.get('admin_academicmanagent.ask_elective', name)],
    ({ uniqueid: user_id, access_token }, elective_id) =>
      this.academicManagementProvider.deleteEleciveSubject({ user_id, elective_id }, access_token),
  );
  /**
   * Here the row's `id` is sent as `elective_group_id`, the same id by which `groupName` finds a
   * group.
   */
  protected readonly deleteElecGroup = this.removal(
    'elective group',
    this.electiveGroupList,
    ({ id }: ElectiveGroup) => id,
    ({ name }) => [this.texts.get('admin_academicmanagent.ask_group', name)],
    ({ uniqueid: user_id, access_token }, elective_group_id) =>
      this.academicManagementProvider.deleteEleciveGroup(
        { user_id, elective_group_id },
        access_token,
      ),
  );
  /**
   * Identified by `student_elective_id`, the link between a student and an elective, and not by
   * the id of either. The question names the student.
   */
  protected readonly unAssignSubject = this.removal(
    'elective of a student',
    this.assigneeList,
    ({ student_elective_id }: StudentElective) => student_elective_id,
    ({ student_name }) => [this.texts.get('admin_academicmanagent.ask_unassign', student_name)],
    ({ uniqueid: user_id, access_token }, student_elective_id) =>
      this.academicManagementProvider.unAssignElective(
        { user_id, student_elective_id },
        access_token,
      ),
  );

  /**
   * Works in field initialisers because methods exist before any field does. `isThere` is
   * optional, and a list without it is asked for as soon as the section is known.
   */
  private listOf<Reply extends ApiResponse>(
    ask: (user: User, section: AcademicSection['batch_id']) => ObservableInput<Reply>,
    isThere = () => true,
  ) {
    return loaded({
      // Read as signals within the function, so a section or an `isThere` that changes later
      // counts too. Undefined means there is nothing to ask.
      params: () => (isThere() ? this.details().batch_id : undefined),
      ask,
      onEnter: true,
    });
  }

  /**
   * What the four deletions share. `kind` and `about` together tell which record is meant, and
   * `source` is the list that holds it.
   */
  private removal<Row>(
    kind: string,
    source: Source,
    about: (row: Row) => string | number,
    question: (row: Row) => readonly [title: string, message?: string],
    ask: (user: User, id: string | number) => Promise<ApiResponse>,
  ) {
    return submission({
      question,
      kind,
      about,
      source,
      // The callers' `ask` takes an id, not a row, so `about` gives both the identity of the
      // record and the id that is sent. The two cannot drift apart.
      ask: (user, row: Row) => ask(user, about(row)),
      told: 'toast',
      leadsTo: 'back',
    });
  }
}
