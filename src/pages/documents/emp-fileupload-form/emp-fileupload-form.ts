/*
 * Serves two tasks with one form: creating a document and changing one, told apart by `changed`.
 * The choices build on each other: a course brings its sections, type, section and day bring
 * subjects and periods, and a period brings its lesson plans. When changing, `ngOnInit` first
 * fills in what the document has. `submit` then leads to `create` or `update`, which each check
 * the fields, send the file to the store and post its name with the rest.
 */
import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, choices, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { DateField } from '../../../components/date-field';
import { FileField } from '../../../components/file-field';
import { FileRow } from '../../../components/file-row';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { classWords } from '../../../core/class-words';
import { entriesOf } from '../../../core/lists';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { FileStore } from '../../../services/cloud/file-store';
import { DocumentProvider, type EmployeeDocument } from '../../../services/document-provider';

/** Types of material that ask for more than a section. */
const forSubject = '2';
/**
 * Asks for a day, a subject, a period and a lesson plan, where the type above asks for the subject
 * alone. Both are text because they are compared strictly with the chosen id.
 */
const forPeriod = '3';

/** An employee uploads a document or study material for a section, or changes what is there. */
@Component({
  selector: 'app-emp-fileupload-form',
  imports: [
    ChoiceField,
    DateField,
    FileField,
    FileRow,
    IonButton,
    IonContent,
    PageHeader,
    TextField,
    TextPipe,
  ],
  templateUrl: './emp-fileupload-form.html',
})
export class EmpFileuploadFormPage implements OnInit {
  private readonly ddocument = inject(DocumentProvider);
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);

  /** A document, and 1 to change it. */
  readonly firstPassed = input<EmployeeDocument>();
  readonly secondPassed = input<number>();
  /**
   * The document alone is not enough: without the 1 this is undefined and the form creates.
   * Everything that differs between the two tasks asks this one value.
   */
  protected readonly changed = computed(() =>
    this.secondPassed() === 1 ? this.firstPassed() : undefined,
  );

  /**
   * Repeated as fields because a template can only reach members of its class, not constants of
   * the module.
   */
  protected readonly forSubject = forSubject;
  protected readonly forPeriod = forPeriod;
  protected readonly words = classWords();

  protected readonly title = signal('');
  protected readonly files = signal<readonly File[]>([]);
  protected readonly category = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) =>
        this.ddocument.getEmpDocumentCategory(uniqueid, access_token),
      refused: 'tell',
      title: this.texts.get('document.upload_status'),
    }),
    list: ({ document_category }) => {
      // For a new document both values are undefined, and the offered list stays as it is.
      const { doc_category_id: id, doc_category: category } = this.changed() ?? {};
      return withOwn(document_category, { id, category });
    },
    option: ({ id, category }) => ({ value: id, label: category }),
  });

  /**
   * One request feeds both choices below. Each takes it while the fields are set up, so it must be
   * declared before them.
   */
  private readonly userTypes = offered({
    ask: ({ uniqueid, access_token }) => this.ddocument.getEmpDocumentUser(uniqueid, access_token),
    refused: 'tell',
    title: this.texts.get('document.upload_status'),
  });
  /**
   * Several user types can be picked for a new document, and `create` sends these. A change goes
   * through the single `reader` below.
   */
  protected readonly readers = choices({
    from: this.userTypes,
    list: ({ user_type }) => user_type,
    option: ({ item_name }) => ({ value: item_name, label: item_name }),
  });
  /** An older document may be for several user types at once: together they are one more choice. */
  protected readonly reader = choice({
    from: this.userTypes,
    list: ({ user_type }) => {
      // The text is added as it stands, as value and label in one, so that the id set in
      // `ngOnInit` has an option to match. For a new document nothing is added.
      const item_name = this.changed()?.placeholder;
      return [...entriesOf(user_type), ...(item_name ? [{ item_name }] : [])];
    },
    option: ({ item_name }) => ({ value: item_name, label: item_name }),
  });

  protected readonly course = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) =>
        this.ddocument.getEmpDocumentClass(uniqueid, access_token),
      waiting: true,
      failure: 'back',
      refused: 'tell',
      title: this.texts.get('document.upload_status'),
      crash: ['error in emp fileuploadform ', 'getDocument class'],
    }),
    list: ({ course }) => {
      const { class_id: id, class: name } = this.changed() ?? {};
      // The added class has no sections to offer, hence the empty `batch`. If class 12 is no
      // longer offered, it joins the list without sections, and the choice of section then adds
      // the document's own, say 30, as the only one.
      return withOwn(course, { id, class: name, batch: [] });
    },
    option: ({ id, class: name }) => ({ value: id, label: name }),
  });
  /**
   * Builds on the chosen course instead of a request: its entry already holds the sections.
   */
  protected readonly section = choice({
    from: this.course,
    list: ({ id: course, batch }) => {
      const { class_id, section_id: id, section: name } = this.changed() ?? {};
      // The document's own section is added only under its own class; under another one it would
      // be a section that does not belong there. The ids are compared as text, as they may be
      // numbers on one side.
      return String(course) === String(class_id) ? withOwn(batch, { id, name }) : batch;
    },
    option: ({ id, name }) => ({ value: id, label: name }),
  });

  protected readonly type = choice({
    from: offered({
      // False while a document is being changed, which holds the request back: `update` sends no
      // type, so there is nothing to choose.
      params: () => !this.changed(),
      ask: ({ uniqueid, access_token }) =>
        this.ddocument.studyMaterialSectionType(uniqueid, access_token),
      refused: 'tell',
      title: this.texts.get('document.upload_status'),
    }),
    list: ({ selection_types }) => selection_types,
    option: ({ selection_type_id, selection_type }) => ({
      value: selection_type_id,
      label: selection_type,
    }),
  });
  protected readonly date = signal('');
  /** What the section learns, and when: on the chosen day, if there is one. */
  private readonly lessons = offered({
    params: () => {
      const [type, batch_id, scheduled_date] = [this.type.id(), this.section.id(), this.date()];
      // For a subject the section must be chosen and the day may be missing; for a period the day
      // must be there. Type '2' with section '30' and no day asks for the lessons, type '3'
      // without a day waits, and other types never ask.
      const isReady = type === forSubject ? batch_id : type === forPeriod && scheduled_date;
      return isReady ? { scheduled_date, batch_id } : undefined;
    },
    ask: ({ uniqueid, access_token }, { scheduled_date, batch_id }) =>
      this.ddocument.getSubjectList({ user_id: uniqueid, scheduled_date, batch_id }, access_token),
    refused: 'tell',
    title: this.texts.get('document.upload_status'),
  });
  protected readonly subject = choice({
    from: this.lessons,
    list: ({ subjects_list }) => subjects_list,
    option: ({ subject_id, subject_name }) => ({ value: subject_id, label: subject_name }),
  });
  /**
   * Comes from the same answer as the subjects, so choosing a type, section or day renews both.
   */
  protected readonly period = choice({
    from: this.lessons,
    list: ({ timetable_entry_list }) => timetable_entry_list,
    option: ({ timetable_id, name }) => ({ value: timetable_id, label: name }),
  });
  protected readonly lesson = choice({
    from: offered({
      // The chosen period is the parameter, so another period brings other lesson plans, and
      // without one nothing is asked.
      params: () => this.period.id(),
      ask: ({ uniqueid, access_token }, timetable_id) =>
        this.ddocument.getLessonList(
          { user_id: uniqueid, timetable_id, scheduled_date: this.date(), batch_id: '' },
          access_token,
        ),
      refused: 'tell',
      title: this.texts.get('document.upload_status'),
    }),
    list: ({ lessons_list }) => lessons_list,
    option: ({ lesson_id, lesson_name }) => ({ value: lesson_id, label: lesson_name }),
  });
  /** What the type of material asks for; the rest is sent empty. */
  private readonly place = computed(() => {
    // What was picked under one type stays in its field when the type changes, so it is filtered
    // here. A day chosen for type '3' is left out once the type is '2', and only the subject goes
    // along.
    const type = this.type.id();
    const isForPeriod = type === forPeriod;
    return {
      schedule_date: isForPeriod ? this.date() : '',
      subject_id: isForPeriod || type === forSubject ? this.subject.id() : '',
      lesson_plan_id: isForPeriod ? this.lesson.id() : '',
      timetable: isForPeriod ? this.period.id() : '',
    };
  });

  /** What the type of material must have besides. */
  private readonly asked = computed(() => {
    // Reads from `place`, so what is checked is what will be sent. Type '3' gives four values,
    // type '2' gives one, and others give none, so they require nothing more.
    const { schedule_date, subject_id, lesson_plan_id, timetable } = this.place();
    if (this.type.id() === forSubject) return [subject_id];
    const ofPeriod = [schedule_date, subject_id, lesson_plan_id, timetable];
    return this.type.id() === forPeriod ? ofPeriod : [];
  });

  /**
   * The inputs have their values only now; while the fields were being set up they were still
   * undefined.
   */
  ngOnInit() {
    const document = this.changed();
    if (!document) return;
    this.title.set(document.title);
    // The ids become text, as the choices hold them. Without the fallback a missing id would turn
    // into the word 'null' and look like a choice.
    this.category.id.set(String(document.doc_category_id ?? ''));
    this.reader.id.set(document.placeholder ?? '');
    this.course.id.set(String(document.class_id ?? ''));
    this.section.id.set(String(document.section_id ?? ''));
  }

  protected submit() {
    return this.changed() ? this.update() : this.create();
  }

  private readonly create = submission({
    // The file is required here, while `update` does without. The type itself is not listed; it
    // only decides what `asked` adds.
    required: () => [...this.asked(), ...this.fields(), this.readers.ids(), this.files()],
    missing: () => {
      const text = this.texts.get('emp_fileupload_form.fill_marked');
      // The message depends on what is missing. A gap in what the type asks for gives the plain
      // text; a gap elsewhere gives a title, the same text and a button.
      if (this.asked().includes('')) return text;
      const title = this.texts.get('emp_fileupload_form.hi_user');
      return [title, text, this.texts.get('alerterror.ok')];
    },
    files: () => this.store.sending(this.files(), 'emp_docs_folder'),
    ask: ({ uniqueid, access_token, files: [file_name] }) => {
      // `place` contributes the day, subject, lesson plan and period, already emptied where the
      // type does not ask for them.
      const document = {
        course: this.course.id(),
        ...this.place(),
        batch: this.section.id(),
        type: '',
        selection_type: this.type.id(),
        placeholder: this.readers.ids(),
        title: this.title(),
        category: this.category.id(),
        file_name,
      } as const;
      return this.ddocument.filePostData(document, uniqueid, access_token);
    },
    title: this.texts.get('document.upload_status'),
    leadsTo: 'back',
  });

  private readonly update = submission({
    required: () => [...this.fields(), this.reader.id()],
    missing: [
      this.texts.get('alerterror.hi_user'),
      this.texts.get('alerterror.fill_all'),
      this.texts.get('alerterror.ok'),
    ],
    files: () => this.store.sending(this.files(), 'emp_docs_folder'),
    // A change may leave the file alone. There is then no first name, and the default sends empty
    // text instead of undefined.
    ask: ({ uniqueid, access_token, files: [file_name = ''] }) => {
      const document = {
        file_name,
        category: this.category.id(),
        placeholder: this.reader.id(),
        course: this.course.id(),
        batch: this.section.id(),
        title: this.title(),
      };
      // Cannot be undefined here, since `submit` comes this way only when there is a document to
      // change.
      const { id } = this.changed()!;
      return this.ddocument.fileUpData(document, uniqueid, id, access_token);
    },
    title: this.texts.get('document.upload_status'),
    leadsTo: 'back',
  });

  /**
   * What both tasks require. A field added here becomes required for creating and for changing
   * alike.
   */
  private fields() {
    return [this.title(), this.category.id(), this.course.id(), this.section.id()];
  }
}

/** What the changed document has may be offered no longer: it stays one more choice. */
function withOwn<Entry extends { id: string | number }>(
  offered: readonly Entry[] | null | undefined,
  own: { [Field in keyof Entry]: Entry[Field] | undefined },
) {
  const entries = entriesOf(offered);
  // Without an id of its own there is nothing to add. Otherwise the ids are compared as text, so 7
  // and '7' are the same: offered 3 and 5 with own 7 give 3, 5, 7, while offered 3 and '7' stay as
  // they are.
  const isMissing = own.id && !entries.some(({ id }) => String(id) === String(own.id));
  // The cast vouches for fields that may be undefined; only the id has been checked.
  return isMissing ? [...entries, own as Entry] : entries;
}
