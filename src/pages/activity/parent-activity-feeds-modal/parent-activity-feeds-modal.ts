/*
 * Lets the user pick a kind of user and, depending on it, a section, a person or a department, and
 * closes with the resulting filter. The flag chooses between two logs, which differ in their
 * kinds, their fields and the shape of the answer. The choices start from the filter in use, and a
 * tap on a kind resets those that no longer fit. applyFilter drops the values of fields that don't
 * apply, then adds a readable summary for the screen below.
 */
import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { type Choice, choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { classWords } from '../../../core/class-words';
import { entriesOf } from '../../../core/lists';
import { Navigation } from '../../../core/navigation';
import { TextPipe, Texts } from '../../../core/texts';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { CourseProvider } from '../../../services/course-provider';
import {
  type ActivityLogEntry,
  type ActivityLogFilter,
  HostelProvider,
} from '../../../services/hostel-provider';
import type { AdminActivityLogFilter } from '../../../services/institute-setup-provider';
import type { Narrowed } from '../narrowed';

const everybody = 1;
const students = { value: 2, label: 'parentcomplaint.stu' } as const;
const parents = { value: 3, label: 'parentcomplaint.par' } as const;
const all = { value: everybody, label: 'parentcomplaint.All' } as const;

/** Narrows down the log of who signed in and out, over the screen that shows it. */
@Component({
  selector: 'app-parent-activity-feeds-modal',
  imports: [
    ChoiceField,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonTitle,
    IonToolbar,
    TextPipe,
  ],
  templateUrl: './parent-activity-feeds-modal.html',
  styleUrl: './parent-activity-feeds-modal.css',
})
export class ParentActivityFeedsModalPage implements OnInit {
  private readonly dcourse = inject(CourseProvider);
  private readonly navigation = inject(Navigation);
  private readonly parentFeed = inject(HostelProvider);
  private readonly stuDash = inject(AdminDashboardProvider);
  private readonly texts = inject(Texts);
  /**
   * Taken while this screen is being created, so that close can name the screen it leaves.
   */
  private readonly screen = this.navigation.here();

  /** The filter in use. */
  readonly analyzeData = input.required<ActivityLogFilter>();
  /** "emp" for the log of employees; anything else for that of administrators. */
  readonly flag = input.required<string>();

  protected readonly words = classWords();
  /**
   * Decides which kinds are offered and which shape the answer has.
   */
  protected readonly isForEmployee = computed(() => this.flag() === 'emp');
  /** The two logs number the kinds of users each in its own way. */
  protected readonly kinds = computed(() =>
    this.isForEmployee()
      ? ([
          ...[all, students, parents],
          { value: 4, label: 'parentcomplaint.emp' },
          { value: 5, label: 'parentcomplaint.admin' },
        ] as const)
      : ([all, students, parents, { value: 5, label: 'parentcomplaint.emp' }] as const),
  );
  /** Undefined until the user has chosen one. */
  private readonly tapped = signal<number | undefined>(undefined);
  /**
   * A tap wins over the filter in use. A type of '3' counts as 3; an empty or unreadable one
   * becomes 0 or NaN and falls back to everybody.
   */
  protected readonly type = computed(
    () => this.tapped() ?? (Number(this.analyzeData().type) || everybody),
  );
  /**
   * Holds for kinds 2, 3 and 4. Kind 5 has no section in either log, though it stands for
   * administrators in one and employees in the other.
   */
  protected readonly hasClass = computed(() => this.type() !== everybody && this.type() !== 5);
  protected readonly hasDepartment = computed(() => !this.isForEmployee() && this.type() === 5);

  protected readonly section = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) => this.dcourse.getClassesData(uniqueid, access_token),
      refused: 'tell',
      title: this.texts.get('alerterror.error'),
    }),
    list: ({ data }) => data,
    option: ({ batch_id, course_name, batch_name }) => ({
      value: batch_id,
      label: `${course_name}(${batch_name})`,
    }),
  });
  /** The log that the filter was opened with. */
  private readonly log = offered({
    // Gives params only if the filter in use names a section and a kind that has one: type 2 with
    // section '17' does, type 1 doesn't. The person is emptied, so the request covers the section
    // and not just the one person chosen before.
    params: () => {
      const { type, batch_id } = this.analyzeData();
      const isNarrowed = this.isForEmployee() && type !== everybody && type !== 5;
      return isNarrowed && batch_id ? { type, batch_id, selected_user_id: '' } : undefined;
    },
    ask: ({ uniqueid: user_id, access_token }, filter) =>
      this.parentFeed.getParentFeeds({ user_id, ...filter }, access_token),
  });
  protected readonly person = choice({
    // Another class clears the choice, though the same people stay on offer.
    from: { ...this.log, asked: this.section.id },
    // The log has an entry for each event, so the same person can occur many times.
    list: ({ activity_feed_list }) => distinct(entriesOf(activity_feed_list)),
    option: ({ user_id, user_name }) => ({ value: user_id, label: user_name }),
  });
  protected readonly department = choice({
    from: offered({
      // Departments play a part only in the administrators' log, so this is false for the other
      // one.
      params: () => !this.isForEmployee(),
      ask: ({ uniqueid: user_id, access_token }) =>
        this.stuDash.getEmployeeDetails({ user_id }, access_token),
    }),
    list: ({ departmentwise_staff }) => departmentwise_staff,
    option: ({ department_id, department_name }) => ({
      value: department_id,
      label: department_name,
    }),
  });

  /** Only the people of the log that is shown can be chosen. */
  protected readonly hasOtherPeople = computed(() => {
    const { type, batch_id } = this.analyzeData();
    // With section '17' and type 2 in use, choosing section '18' or type 3 makes this true. It is
    // false again on return to both, and while no section is chosen.
    return !!this.section.id() && (this.section.id() !== batch_id || this.type() !== type);
  });

  ngOnInit() {
    // Inputs can't be read before this hook. The section comes first, because a change of section
    // clears the person.
    this.section.id.set(this.analyzeData().batch_id);
    this.person.id.set(this.analyzeData().selected_user_id);
  }

  protected chooseKind(type: number) {
    // Set before the return below, so that going back to the kind in use also counts as a tap.
    this.tapped.set(type);
    const { batch_id, selected_user_id, ...used } = this.analyzeData();
    // Back at the kind in use, the people on offer fit again and nothing needs clearing.
    if (type === used.type) return;
    // The people on offer are of another kind.
    this.person.id.set('');
    // The section returns to that of the filter in use if that filter named a person, or in the
    // administrators' log. Otherwise the one chosen here stays.
    if (selected_user_id || !this.isForEmployee()) this.section.id.set(batch_id);
  }

  protected applyFilter() {
    // A section may still be stored after a switch to a kind without one; it must not reach the
    // answer.
    const batch_id = this.hasClass() ? this.section.id() : '';
    if (!this.isForEmployee()) {
      // Likewise, a department counts only while its kind is chosen.
      const department_id = this.hasDepartment() ? this.department.id() : '';
      const about = this.tell([this.section, batch_id], [this.department, department_id]);
      return this.close({ user_type: this.tapped() ?? '', batch_id, department_id, about });
    }
    // Before the list has been answered, the stored id can't be checked and is kept. Afterwards it
    // must belong to someone on offer, or the filter would name a person whom the user can't see.
    const isOffered = this.person.from.state() !== 'answered' || this.person.value();
    // A person is sent only together with a section.
    const selected_user_id = batch_id && isOffered ? this.person.id() : '';
    const about = this.tell([this.section, batch_id], [this.person, selected_user_id]);
    return this.close({ type: this.type(), batch_id, selected_user_id, about });
  }

  /** "Students, Class 8(A)"; nothing for the whole log. */
  private tell(...chosen: [Choice<unknown>, id: string][]) {
    // Everybody is left out, so an unfiltered log gives an empty summary.
    const kind = this.kinds().find(({ value }) => value === this.type() && value !== everybody);
    // Ids are compared as strings, since an option may hold a number: 17 matches '17'. An id of ''
    // or one not on offer finds no label and is filtered out below.
    const names = chosen.map(
      ([{ options }, id]) => options().find(({ value }) => String(value) === id)?.label,
    );
    return [kind && this.texts.get(kind.label), ...names].filter(Boolean).join(', ');
  }

  /**
   * Called without an answer, it leaves the filter of the screen below as it is.
   */
  close(answer?: Narrowed<ActivityLogFilter> | Narrowed<AdminActivityLogFilter>) {
    return this.navigation.leave(this.screen, answer);
  }
}

/** Everybody once, with the latest name; numbers come first, in their order. */
function distinct(entries: readonly ActivityLogEntry[]) {
  // A later entry replaces an earlier one with the same id. Ids 12, 7 and 12 give two people, 7
  // before 12, and 12 has the name from its last entry.
  return Object.values(Object.fromEntries(entries.map((entry) => [entry.user_id, entry])));
}
