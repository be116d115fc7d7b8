import {
  Component,
  ElementRef,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { CheckField } from '../../../components/check-field';
import { choice, choices, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { DateField } from '../../../components/date-field';
import { PageHeader } from '../../../components/page-header';
import { RadioField } from '../../../components/radio-field';
import { SelectField } from '../../../components/select-field';
import { TextField } from '../../../components/text-field';
import { Alerts } from '../../../core/alerts';
import { classWords } from '../../../core/class-words';
import { today } from '../../../core/dates';
import { isEmail } from '../../../core/email';
import { aboutMissing, nameMissingFields } from '../../../core/missing-fields';
import { Notes } from '../../../core/notes';
import { signedIn } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { FileStore } from '../../../services/cloud/file-store';
import { CourseProvider } from '../../../services/course-provider';
import { VisitorProvider } from '../../../services/visitor-provider';
import { PhotoField } from '../photo-field';

const staff = '1';
const student = '2';
const others = '3';

/** Records who comes to the institute, and whom to see. */
@Component({
  selector: 'app-visitor-create',
  imports: [
    CheckField,
    ChoiceField,
    DateField,
    IonButton,
    IonContent,
    PageHeader,
    PhotoField,
    RadioField,
    SelectField,
    TextField,
    TextPipe,
  ],
  templateUrl: './visitor-create.html',
  styleUrl: './visitor-create.css',
})
export class VisitorCreatePage {
  private readonly alerts = inject(Alerts);
  private readonly dcourse = inject(CourseProvider);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly notes = inject(Notes);
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);
  private readonly visitor = inject(VisitorProvider);

  /** 1: the visit can be planned ahead; 0: the visitor stands at the gate. */
  readonly type = input<string | number>();
  protected readonly isPlanned = computed(() => String(this.type()) === '1');
  private readonly isAtGate = computed(() => ['0', ''].includes(String(this.type())));

  protected readonly words = classWords();
  private readonly user = signedIn();
  protected readonly canAskPermission = computed(() => {
    const user = this.user();
    return !!user && user.user_type !== 'Admin';
  });

  protected readonly minDate = today();
  protected readonly date = signal('');
  protected readonly in_time = signal('');

  protected readonly gate = choice({
    from: offered({
      ask: ({ access_token }) => this.visitor.getVisitorGateDetails(access_token),
      waiting: true,
    }),
    list: ({ gate_list }) => gate_list,
    option: ({ id, gate_name }) => ({ value: id, label: gate_name }),
  });

  /** Whom the visitor comes to see. What follows from it starts anew with each change. */
  protected readonly kind = signal('');
  protected readonly kinds = computed(() => [
    { value: staff, label: this.texts.get('visitor.Staff') },
    { value: student, label: this.texts.get('visitor.Student') },
    { value: others, label: this.texts.get('visitor.Others') },
  ]);
  protected readonly seesStudent = computed(() => this.kind() === student);
  protected readonly hasCategory = computed(() => this.kind() === others);

  protected readonly section = choice({
    from: offered({
      params: this.seesStudent,
      ask: ({ uniqueid, access_token }) => this.dcourse.getClassesData(uniqueid, access_token),
      refused: 'tell',
      title: this.texts.get('alerterror.error'),
    }),
    list: ({ data }) => data,
    option: ({ batch_id, course_name, batch_name }) => ({
      value: batch_id,
      label: `${course_name}-${batch_name}`,
    }),
  });
  protected readonly person = choice({
    from: offered({
      params: () => {
        if (!this.kind()) return undefined;
        if (!this.seesStudent()) return { user_type: 1 } as const;
        const section = this.section.value();
        if (!section) return undefined;
        const { batch_id, course_id } = section;
        return { user_type: 2, batch_id, course_id } as const;
      },
      ask: ({ uniqueid, access_token }, people) =>
        this.visitor.getVisitingPersonList({ user_id: uniqueid, ...people }, access_token),
    }),
    list: ({ users_list }) => users_list,
    option: ({ user_id, user_name }) => ({ value: user_id, label: user_name }),
  });
  protected readonly relation = linkedSignal({ source: this.kind, computation: () => '' });
  protected readonly category = choice({
    from: offered({
      params: this.hasCategory,
      ask: ({ access_token }) => this.visitor.getVisitorCategoriesDetails(access_token),
    }),
    list: ({ categories }) => categories,
    option: ({ id, name }) => ({ value: id, label: name }),
  });

  protected readonly visitor_name = signal('');
  protected readonly mobile_no = signal('');
  protected readonly email_id = signal('');
  protected readonly visitor_card_no = signal('');
  protected readonly purpose = signal('');
  protected readonly no_of_visitor = signal('');
  protected readonly from = signal('');
  protected readonly vehicle_details = signal('');
  protected readonly photo = signal<File | undefined>(undefined);

  protected readonly isFrequent = signal(false);
  /** The pass counts as begun once the box was ticked. */
  private readonly hasPass = linkedSignal<boolean, boolean>({
    source: this.isFrequent,
    computation: (isFrequent, before) => isFrequent || !!before?.value,
  });
  protected readonly weekDays = choices({
    from: offered({
      params: this.hasPass,
      ask: ({ access_token }) => this.visitor.getVisitorWeekDays(access_token),
    }),
    list: ({ week_list }) => week_list,
    option: ({ id, day }) => ({ value: id, label: day }),
  });
  protected readonly validity = choice({
    from: offered({
      params: this.hasPass,
      ask: ({ access_token }) => this.visitor.getVisitorValidity(access_token),
    }),
    list: ({ validity_list }) => validity_list,
    option: ({ id, validity }) => ({ value: id, label: validity }),
  });
  protected readonly allowed_timeslot_enter = signal('');
  protected readonly allowed_timeslot_leave = signal('');
  protected readonly no_of_entry_per_day = signal('');
  protected readonly company_name = signal('');

  /** "1": the person visited is asked first; "2": nobody is. */
  protected readonly need_permission = signal('');
  /** At the gate one has to tell, unless the visitor has a mail address or comes to a student. */
  protected readonly mustAskPermission = computed(
    () => this.canAskPermission() && this.isAtGate() && !this.seesStudent() && !this.email_id(),
  );

  private readonly callApi = submission({
    files: () => this.store.sending([this.photo()!], 'visitor'),
    ask: ({ uniqueid, access_token, files: [visitor_image] }) => {
      const visitor = {
        user_id: uniqueid,
        date: this.date(),
        visitor_name: this.visitor_name(),
        mobile_no: this.mobile_no(),
        visitor_category: this.category.id(),
        gate_id: this.gate.id(),
        email_id: this.email_id(),
        from: this.from(),
        visitor_card_no: this.visitor_card_no(),
        purpose: this.purpose(),
        no_of_visitor: this.no_of_visitor(),
        vehicle_details: this.vehicle_details(),
        visitor_image,
        need_permission: this.need_permission() && (Number(this.need_permission()) as 1 | 2),
        user_type: this.kind(),
        visiting_person_user_id: this.person.id(),
        relation: this.relation(),
        in_time: this.in_time(),
        is_frequent_user: this.isFrequent() ? (1 as const) : (0 as const),
        data: {
          user_id: this.hasPass() ? uniqueid : '',
          days_of_week: this.weekDays.ids(),
          validity: this.validity.id() || 0,
          allowed_timeslot_enter: this.allowed_timeslot_enter(),
          allowed_timeslot_leave: this.allowed_timeslot_leave(),
          no_of_entry_per_day: this.no_of_entry_per_day()
            ? Number(this.no_of_entry_per_day())
            : null,
          company_name: this.company_name(),
        },
      };
      return this.visitor.postVisitor(visitor, access_token);
    },
    refused: ({ message }) => this.alerts.show(this.texts.get('message_create.aler'), message),
    leadsTo: 'back',
  });

  protected upload() {
    const missing = this.missing();
    if (!missing) return this.callApi();
    const text = this.texts.get(missing);
    const named = nameMissingFields(this.element.nativeElement, text);
    return this.notes.toast(missing === 'visitor.fill_required' ? named : text, aboutMissing);
  }

  /** What the user has still to do, if anything. */
  private missing() {
    if (!this.kind()) return 'visitor.choose_whom';
    const required = [
      ...[this.gate.id(), this.visitor_name(), this.mobile_no(), this.person.id()],
      ...[this.purpose(), this.no_of_visitor(), this.from()],
      this.seesStudent() ? this.relation() : true,
      this.hasCategory() ? this.category.id() : true,
    ];
    if (!this.photo() || required.includes('')) return 'visitor.fill_required';
    if (this.email_id() && !isEmail(this.email_id())) return 'visitor.valid_email';
    return this.mustAskPermission() && !this.need_permission()
      ? 'visitor.choose_permission'
      : undefined;
  }
}
