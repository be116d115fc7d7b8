/*
 * Creates a subject for a whole class or for one section, or changes a subject. Which of these it
 * is follows from the inputs: `section` means one section, `subject` a change, and neither a whole
 * class. All three use the same `createSubject` request, with empty texts for the ids that do not
 * apply. The values for exams swap their meaning between creating and changing, so `schedule_exam`
 * and the options in the template must be changed together.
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
  type AcademicSubject,
  type SubjectTypes,
} from '../../services/academic-management-provider';
import { AdminMessageProvider } from '../../services/admin-message-provider';

/**
 * A new subject, of a whole class that is still to be chosen or of that of its opener, or of a
 * section alone; or changes of a subject.
 */
@Component({
  selector: 'app-subject-form',
  imports: [ChoiceField, IonButton, RadioField, TextField, TextPipe],
  template: `
    <form class="app-card app-form" (submit)="save(); $event.preventDefault()">
      @if (isForClass()) {
        <app-choice-field
          required
          [label]="'admin_academicmanagent.clsname' | text"
          [disabled]="courseId() !== undefined"
          [choice]="course"
        />
      }
      <app-text-field
        required
        [label]="'admin_academicmanagent.subname' | text"
        [(value)]="subject_name"
      />
      <app-choice-field required [label]="'admin_academicmanagent.sst' | text" [choice]="type" />
      <app-text-field
        required
        inputmode="decimal"
        [label]="'admin_academicmanagent.credit' | text"
        [(value)]="credit_hrs"
      />
      <app-text-field
        required
        inputmode="numeric"
        [label]="'admin_academicmanagent.Max' | text"
        [(value)]="max_weekly_classes"
      />
      @if (isForClass()) {
        <app-radio-field
          [label]="'admin_academicmanagent.Want' | text"
          [options]="yesNo('1', '0')"
          [(value)]="apply_to_all"
        />
      }
      <app-radio-field
        [label]="'admin_academicmanagent.schduleexam' | text"
        [options]="subject() ? yesNo('0', '1') : yesNo('1', '0')"
        [(value)]="schedule_exam"
      />
      <ion-button type="submit" expand="block">
        {{ (subject() ? 'admin_academicmanagent.update' : 'admin_academicmanagent.create') | text }}
      </ion-button>
    </form>
  `,
})
export class SubjectForm implements OnInit {
  private readonly academicManagementProvider = inject(AcademicManagementProvider);
  private readonly dmessage = inject(AdminMessageProvider);
  private readonly texts = inject(Texts);

  /** Of the class, where it is known. */
  readonly courseId = input<string | number>();
  /** The only section that is taught it. */
  readonly section = input<AcademicSection>();
  /** The one that is changed. */
  readonly subject = input<AcademicSubject>();

  /**
   * Governs four things at once: the class field, the request for the class list, the question
   * whether it applies to all, and the `type` flag that is sent.
   */
  protected readonly isForClass = computed(() => !this.section() && !this.subject());
  protected readonly course = choice({
    from: offered({
      // With a section or a subject handed in, the class field is not shown, so its list is not
      // needed.
      params: () => this.isForClass(),
      ask: ({ uniqueid, access_token }) => this.dmessage.getBatchSections(uniqueid, access_token),
    }),
    list: ({ data }) => data,
    option: ({ course_id, course_name }) => ({ value: course_id, label: course_name }),
  });
  protected readonly type = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) =>
        this.academicManagementProvider.getAcademicManagementSubjectTypes(uniqueid, access_token),
      // A subject that is changed gets its type selected when the list arrives. Saving earlier is
      // refused, because `save` requires a type id and that is still empty.
      answered: (reply) => this.keepType(reply),
    }),
    list: ({ subject_types }) => subject_types,
    option: ({ id, name }) => ({ value: id, label: name }),
  });
  /**
   * A copy as text for the input field, since the stored value may be missing: null and undefined
   * become empty. The two signals below do the same, so 3 credit hours show as "3".
   */
  protected readonly subject_name = linkedSignal(() => String(this.subject()?.subject_name ?? ''));
  protected readonly credit_hrs = linkedSignal(() => String(this.subject()?.credit_hrs ?? ''));
  protected readonly max_weekly_classes = linkedSignal(() =>
    String(this.subject()?.max_weekly_classes ?? ''),
  );
  /**
   * Stays empty unless a radio button is picked. It is not among the required values, so an empty
   * text may be sent.
   */
  protected readonly apply_to_all = signal('');
  /** "1" means yes for a new subject, and no for one that is changed. */
  protected readonly schedule_exam = linkedSignal(() => {
    // A new subject starts with neither answer picked. A stored "Yes" gives "0", which the
    // template labels as yes through `yesNo('0', '1')`; any other stored value gives "1", labelled
    // as no.
    const subject = this.subject();
    if (!subject) return '';
    return subject.schedule_exams === 'Yes' ? '0' : '1';
  });

  ngOnInit() {
    // Also needed when the class field is hidden: for a subject of one section, the class id set
    // here is what satisfies the check in `save`.
    this.course.id.set(String(this.courseId() ?? ''));
  }

  protected readonly save = submission({
    // A change sends no class, so "kept" merely fills that place with something that is not empty;
    // it is never sent. The texts are trimmed for this check, so blanks alone do not pass.
    required: () => [
      this.type.id(),
      this.subject() ? 'kept' : this.course.id(),
      ...[this.subject_name(), this.credit_hrs(), this.max_weekly_classes()].map((text) =>
        text.trim(),
      ),
    ],
    missing: this.texts.get('alerterror.fill_required'),
    // `type` tells the scope and `type_id` the kind of subject. For section 7 of class 3,
    // `course_id` is 3, `type` "1", `batch_id` 7 and `subject_id` empty. For a change of subject
    // 9, `course_id` and `batch_id` are empty, `type` is "1" and `subject_id` 9.
    ask: ({ uniqueid, access_token }) =>
      this.academicManagementProvider.createSubject(
        {
          user_id: uniqueid,
          course_id: this.subject() ? '' : (this.courseId() ?? this.course.id()),
          subject_name: this.subject_name(),
          type_id: this.type.id(),
          credit_hrs: this.credit_hrs(),
          max_weekly_classes: this.max_weekly_classes(),
          apply_to_all: this.apply_to_all(),
          schedule_exam: this.schedule_exam(),
          type: this.isForClass() ? '0' : '1',
          batch_id: this.section()?.batch_id ?? '',
          subject_id: this.subject()?.subject_id ?? '',
        },
        access_token,
      ),
    told: 'toast',
    leadsTo: 'back',
  });

  /**
   * The caller says which value means yes; the order, yes before no, stays the same. `as const`
   * keeps the pairs as fixed tuples instead of loose arrays.
   */
  protected yesNo(yes: string, no: string) {
    return [
      [yes, this.texts.get('admin_academicmanagent.Yes')],
      [no, this.texts.get('admin_academicmanagent.No')],
    ] as const;
  }

  /** The subject names its type only by name. */
  private keepType({ subject_types }: SubjectTypes) {
    // The last type of that name wins if there are several. Without a match the choice stays empty
    // and has to be made by hand before saving.
    const type = entriesOf(subject_types).findLast(({ name }) => name === this.subject()?.type);
    if (type) this.type.id.set(String(type.id));
  }
}
