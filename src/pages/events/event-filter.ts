/*
 * Lets a user narrow down events by user type, class, section, designation or a span of days. The
 * methods for the left side set shown, and from it follow the options at the right, the chosen
 * value and the list that loads them. choose() and the two date methods then write a fresh
 * selection, which goes out through the selection model. The course is kept beside the selection,
 * as choosing a section clears the class there but its name is still needed.
 */
import { Component, computed, inject, model, signal } from '@angular/core';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { offered } from '../../components/choice/choice';
import { DateField } from '../../components/date-field';
import type { Option } from '../../components/select-field';
import { TryAgain } from '../../components/try-again';
import { classWords } from '../../core/class-words';
import { entriesOf } from '../../core/lists';
import { TextPipe, Texts } from '../../core/texts';
import { AdminMessageProvider, type CourseBatchList } from '../../services/admin-message-provider';
import { EventProvider } from '../../services/event-provider';

/** By what the events are narrowed down; "" where nothing is chosen. */
export interface EventFilterSelection {
  /** "S": students and parents. "E": employees. */
  getUsertype: string;
  Getdesignation: string;
  /** A class, and a section. */
  getCousrename: string;
  getSectionname: string;
  /**
   * Days, compared as text in Fromdate(), so they must be written year first with leading zeros to
   * be put in order.
   */
  getfromdate: string;
  getenddate: string;
}

export const noSelection: EventFilterSelection = {
  getUsertype: '',
  Getdesignation: '',
  getCousrename: '',
  getSectionname: '',
  getfromdate: '',
  getenddate: '',
};

/** Whether it leaves out any events. */
export const isNarrowed = (selection: EventFilterSelection) =>
  Object.values(selection).some(Boolean);

type Course = NonNullable<CourseBatchList['data']>[number];

/** The lists at the right, each with what a choice from it sets. */
const fields = {
  users: 'getUsertype',
  classes: 'getCousrename',
  sections: 'getSectionname',
  designations: 'Getdesignation',
} as const;
type List = keyof typeof fields;

/** At the left by what one can choose, at the right the choices. Nearly each takes back the others. */
@Component({
  selector: 'app-event-filter',
  imports: [DateField, IonRadio, IonRadioGroup, TextPipe, TryAgain],
  templateUrl: './event-filter.html',
  styleUrl: './event-filter.css',
})
export class EventFilter {
  private readonly dmessage = inject(AdminMessageProvider);
  private readonly eventProvider = inject(EventProvider);
  private readonly texts = inject(Texts);

  readonly selection = model.required<EventFilterSelection>();

  protected readonly course_batch = classWords();
  private readonly courseList = offered({
    ask: ({ uniqueid, access_token }) => this.dmessage.getBatchSections(uniqueid, access_token),
  });
  /**
   * Takes its params from the value of the class list, so it depends on that one having answered.
   * Until then, list stands for courseList even while designations are shown.
   */
  private readonly desilist = offered({
    params: () => this.courseList.value(),
    ask: ({ uniqueid, access_token }) =>
      this.eventProvider.getDesignationwiseData(access_token, uniqueid),
  });

  protected readonly shown = signal<List | 'dates' | undefined>(undefined);
  /** These stand at the left only once they are of use. */
  protected readonly Showclass = signal(false);
  protected readonly Showsection = signal(false);
  protected readonly Showdesignation = signal(false);
  /** The class that was chosen last, for its sections. */
  private readonly course = signal<Course | undefined>(undefined);

  private readonly courses = computed(() => entriesOf(this.courseList.value()?.data));
  /**
   * Ids become strings here because the selection holds strings; whoever looks up an entry by a
   * chosen value has to convert its id the same way.
   */
  private readonly offers = computed((): Record<List, readonly Option[]> => ({
    users: [
      { value: 'S', label: this.texts.get('admin_events.student_parent') },
      { value: 'E', label: this.texts.get('admin_attandence.employee') },
    ],
    classes: this.courses().map((one) => ({
      value: String(one.course_id),
      label: one.course_name,
    })),
    sections: entriesOf(this.course()?.batch_list).map((one) => ({
      value: String(one.batch_id),
      label: one.course_name,
    })),
    designations: entriesOf(this.desilist.value()?.data).map(({ id, name }) => ({
      value: String(id),
      label: name,
    })),
  }));
  protected readonly options = computed(() => {
    const shown = this.shown();
    return shown && shown !== 'dates' ? this.offers()[shown] : [];
  });
  /** Where the choices come from. */
  protected readonly list = computed(() =>
    this.shown() === 'designations' && this.courseList.value() ? this.desilist : this.courseList,
  );
  protected readonly chosen = computed(() => {
    const shown = this.shown();
    return shown && shown !== 'dates' ? this.selection()[fields[shown]] : '';
  });
  /**
   * A start alone gives "2024-05-10 – ", with the end left open.
   */
  protected readonly days = computed(() => {
    const { getfromdate, getenddate } = this.selection();
    return getfromdate || getenddate ? `${getfromdate} \u2013 ${getenddate}` : '';
  });

  /** What is chosen from a list, in words. */
  protected nameIn(list: List) {
    const chosen = this.selection()[fields[list]];
    const name = this.offers()[list].find(({ value }) => value === chosen)?.label;
    // The course is surely set here, as a section's name is found only in its batch_list. With
    // class "Class 8" and section "A" this gives "Class 8 - A"; a value that is not on offer gives
    // undefined.
    return name && list === 'sections' ? `${this.course()!.course_name} - ${name}` : name;
  }

  /**
   * Clears the designation alone; the other fields stay until a user type is chosen.
   */
  protected Usertype() {
    this.open('users');
    this.selection.update((selection) => ({ ...selection, Getdesignation: '' }));
  }

  /** The sections of a class that is chosen already stay at hand. */
  protected Batchwise() {
    this.shown.set(undefined);
    this.Showclass.set(true);
    this.Showdesignation.set(false);
  }

  protected Class() {
    this.shown.set('classes');
    this.courseList.reload();
  }

  protected Section() {
    this.shown.set('sections');
  }

  protected Date() {
    this.open('dates');
  }

  protected Designation() {
    this.open('designations');
    this.Showdesignation.set(true);
    // The designations wait for the class list, so that one is asked again to bring them.
    if (!this.desilist.value()) this.courseList.reload();
  }

  /**
   * Needs a list to be shown, as the cast rules out dates and undefined. Choosing section "12"
   * after class "5" leaves getSectionname "12" and getCousrename "".
   */
  protected choose(value: string) {
    const list = this.shown() as List;
    this.selection.set({ ...noSelection, [fields[list]]: value });
    // Designations are offered for employees, so "S" hides them again.
    if (list === 'users') this.Showdesignation.set(value === 'E');
    if (list === 'classes') {
      this.course.set(this.courses().find((one) => String(one.course_id) === value));
      this.Showsection.set(true);
    }
  }

  /**
   * Drops an end that lies before the new start: with an end of "2024-05-08", a start of
   * "2024-05-10" empties it, while "2024-05-07" keeps it. An empty end stays empty.
   */
  protected Fromdate(getfromdate: string) {
    const { getenddate } = this.selection();
    this.selection.set({
      ...noSelection,
      getfromdate,
      getenddate: getenddate >= getfromdate ? getenddate : '',
    });
  }

  /**
   * Keeps a designation beside the days, while user type, class and section are emptied.
   */
  protected Enddate(getenddate: string) {
    const { getfromdate, Getdesignation } = this.selection();
    this.selection.set({ ...noSelection, Getdesignation, getfromdate, getenddate });
  }

  /**
   * Hides the three later entries, so a caller that needs one has to show it again afterwards, as
   * Designation() does.
   */
  private open(list: ReturnType<typeof this.shown>) {
    this.shown.set(list);
    this.Showclass.set(false);
    this.Showsection.set(false);
    this.Showdesignation.set(false);
  }
}
