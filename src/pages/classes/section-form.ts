/*
 * Creates a section, or changes the one handed in as `section`. Both end in the same
 * `createSection` request, where `batch_id` goes along for a change and the copy settings for a
 * new one. The class list serves two choices, the class and the section to copy from. A section's
 * teacher is known by name alone, so the teacher list has to arrive before a change can be saved;
 * its reply selects the teacher, or makes the choice required if the name is not found.
 */
import {
  Component,
  type OnInit,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { CheckField } from '../../components/check-field';
import { choice, offered } from '../../components/choice/choice';
import { ChoiceField } from '../../components/choice/choice-field';
import { RadioField } from '../../components/radio-field';
import { TextField } from '../../components/text-field';
import { entriesOf } from '../../core/lists';
import { submission } from '../../core/submission';
import { TextPipe, Texts } from '../../core/texts';
import {
  AcademicManagementProvider,
  type AcademicSection,
  type TeacherList,
} from '../../services/academic-management-provider';
import { AdminMessageProvider } from '../../services/admin-message-provider';

/**
 * A new section, of a class that is still to be chosen or of that of its opener, maybe set up like
 * another one; or changes of a section.
 */
@Component({
  selector: 'app-section-form',
  imports: [CheckField, ChoiceField, IonButton, RadioField, TextField, TextPipe],
  template: `
    <form class="app-card app-form" (submit)="save(); $event.preventDefault()">
      <app-choice-field
        required
        [label]="'admin_academicmanagent.clsname' | text"
        [disabled]="courseId() !== undefined"
        [choice]="course"
      />
      <app-text-field
        required
        [label]="'admin_academicmanagent.secname' | text"
        [(value)]="batch_name"
      />
      <app-choice-field
        [required]="isTeacherMissing()"
        [label]="'admin_academicmanagent.emp' | text"
        [choice]="teacher"
      />
      @if (!section()) {
        <app-check-field [label]="'admin_academicmanagent.is' | text" [(value)]="isCopy" />
        @if (isCopy()) {
          <app-choice-field
            required
            [label]="'admin_academicmanagent.batch' | text"
            [choice]="source"
          />
          <app-radio-field
            required
            [label]="'admin_academicmanagent.duplicate' | text"
            [options]="[
              ['1', 'admin_academicmanagent.all' | text],
              ['2', 'admin_academicmanagent.subject' | text],
              ['3', 'admin_academicmanagent.elec' | text],
            ]"
            [(value)]="scope"
          />
        }
      }
      <ion-button type="submit" expand="block" [disabled]="isUnsure()">
        {{ (section() ? 'admin_academicmanagent.update' : 'admin_academicmanagent.create') | text }}
      </ion-button>
    </form>
  `,
})
export class SectionForm implements OnInit {
  private readonly academicManagementProvider = inject(AcademicManagementProvider);
  private readonly dmessage = inject(AdminMessageProvider);
  private readonly texts = inject(Texts);

  /** Of the class, where it is known. */
  readonly courseId = input<string | number>();
  /** The one that is changed. */
  readonly section = input<AcademicSection>();

  /**
   * Shared by `course` and `source`, which read different levels of the same reply: the classes
   * themselves, and the sections within them.
   */
  private readonly classes = offered({
    ask: ({ uniqueid, access_token }) => this.dmessage.getBatchSections(uniqueid, access_token),
  });
  protected readonly course = choice({
    from: this.classes,
    list: ({ data }) => data,
    option: ({ course_id, course_name }) => ({ value: course_id, label: course_name }),
  });
  protected readonly batch_name = linkedSignal(() => String(this.section()?.batch_name ?? ''));
  private readonly teachers = offered({
    ask: ({ uniqueid, access_token }) =>
      this.academicManagementProvider.getAcademicManagementEmployeeList(uniqueid, access_token),
    // Selects the present teacher once the list is in. Without this the choice would stay empty,
    // and saving a change would send an empty `employee_id`.
    answered: (reply) => this.keepTeacher(reply),
  });
  protected readonly teacher = choice({
    from: this.teachers,
    list: ({ employee_list }) => employee_list,
    option: ({ employee_id, employee_name }) => ({ value: employee_id, label: employee_name }),
  });
  /** Saved before the list is there, a section would lose its class teacher. */
  protected readonly isUnsure = computed(
    () => !!this.section() && this.teachers.state() !== 'answered',
  );
  /** So it would with a list that was refused, or that does not name the class teacher. */
  protected readonly isTeacherMissing = computed(() => {
    // False while no reply is in, and for a new section or one without a teacher, where the choice
    // may stay empty. Picking a teacher does not turn it false, since it compares the list with
    // the section's old name; the choice simply stays required.
    const reply = this.teachers.value();
    return !!reply && !!this.section()?.staff_name && !this.teacherIn(reply);
  });

  protected readonly isCopy = signal(false);
  /**
   * Takes over the shared class list but ties `asked` to the check box, as a section to copy from
   * matters only when it is ticked.
   */
  protected readonly source = choice({
    from: { ...this.classes, asked: this.isCopy },
    // Flattens classes into sections: two classes with 2 and 3 sections give 5 options. Each
    // section carries its class name as `of` for the label. With `of` "Grade 5", a `course_name`
    // of "A" becomes "Grade 5 - A", while "Grade 5 - A" is left as it is.
    list: ({ data }) =>
      entriesOf(data).flatMap((course) =>
        entriesOf(course.batch_list).map((section) => ({ ...section, of: course.course_name })),
      ),
    // Some servers name a section in full.
    option: ({ batch_id, course_name, of }) => ({
      value: batch_id,
      label: String(course_name).startsWith(of) ? course_name : `${of} - ${course_name}`,
    }),
  });
  /**
   * Falls back to empty whenever the check box changes, so `duplicate_options` goes out empty
   * after unticking, and ticking again asks for a fresh choice.
   */
  protected readonly scope = linkedSignal({ source: this.isCopy, computation: () => '' });

  ngOnInit() {
    // Inputs can first be read here. A class handed in is selected, and the template locks the
    // field; otherwise the empty text leaves it to be chosen.
    this.course.id.set(String(this.courseId() ?? ''));
  }

  protected readonly save = submission({
    // The list grows with the form: class and name are needed in any case, the teacher if the
    // present one was not found, and the source and scope while copying is ticked. It has to match
    // the `required` marks in the template.
    required: () => [
      this.course.id(),
      this.batch_name().trim(),
      ...(this.isTeacherMissing() ? [this.teacher.id()] : []),
      ...(this.isCopy() ? [this.source.id(), this.scope()] : []),
    ],
    missing: this.texts.get('alerterror.fill_required'),
    ask: ({ uniqueid: user_id, access_token }) => {
      const section = {
        user_id,
        course_id: this.courseId() ?? this.course.id(),
        batch_name: this.batch_name(),
        employee_id: this.teacher.id(),
      };
      // Decides which keys are sent. Changing section 7 adds `batch_id: 7` and none of the copy
      // settings; a new section gets the three copy settings and no `batch_id`.
      const changed = this.section();
      const copied = {
        is_duplicate: this.isCopy() ? ('1' as const) : ('' as const),
        duplicate_options: this.scope(),
        all_batch_ids: this.source.id(),
      };
      return this.academicManagementProvider.createSection(
        { ...section, ...(changed ? { batch_id: changed.batch_id } : copied) },
        access_token,
      );
    },
    told: 'toast',
    leadsTo: 'back',
  });

  /**
   * Without a match nothing is selected, and `isTeacherMissing` then demands a choice.
   */
  private keepTeacher(reply: TeacherList) {
    const teacher = this.teacherIn(reply);
    if (teacher) this.teacher.id.set(String(teacher.employee_id));
  }

  /** The section names its class teacher only by name. */
  private teacherIn({ employee_list }: TeacherList) {
    const name = this.section()?.staff_name;
    // The names must be exactly equal: a difference in case or spacing counts as not found. If two
    // teachers share the name, the last one in the list is taken.
    return entriesOf(employee_list).findLast(({ employee_name }) => employee_name === name);
  }
}
