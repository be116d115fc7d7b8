/*
 * Loads the institute's academic years in a single reply and derives two lists from it, the active
 * years and the deactivated ones, so both change together when a new reply comes. Making a year
 * current, deactivating it and activating it again are submissions that share this list as their
 * source. Creating and changing end in the same form page, reached through `openForm`: a new year
 * brings the active years along, a change brings the one year. The signed-in user's id and token
 * are handed to each request by the helpers and not kept here.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { isOn } from '../../../components/on-off';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { RowMenu } from '../../../components/row-menu';
import { Status } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { type InputsOf, Navigation, type Screens } from '../../../core/navigation';
import { Notes } from '../../../core/notes';
import { changing } from '../../../core/record-now';
import { Server } from '../../../core/server';
import { signedIn } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  type AcademicYear,
  type AcademicYearList,
  AcademicYearProvider,
} from '../../../services/academic-year-provider';

/** The institute's academic years: those in use, and those that were deactivated. */
@Component({
  selector: 'app-admin-academic-year-details',
  imports: [
    EmptyNote,
    FloatingButton,
    IonButton,
    IonContent,
    PageHeader,
    RecordCard,
    RowMenu,
    Status,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-academic-year-details.html',
  styleUrl: './admin-academic-year-details.css',
})
export class AdminAcademicYearDetailsPage {
  private readonly academicProvider = inject(AcademicYearProvider);
  private readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  protected readonly isOn = isOn;
  /** Place of the tab that is shown. */
  protected readonly tab = signal(0);

  private readonly user = signedIn();
  /** Only they prepare the years. Who may make one the current year, the server decides. */
  protected readonly isAdmin = computed(() => this.user()?.user_type === 'Admin');

  protected readonly academicYearList = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.academicProvider.getAcademicYears(uniqueid, access_token),
    onEnter: true,
  });
  /**
   * The reply nests its years: each entry of `data` may hold an `active` group, a `deactive` group
   * or both, each with its own `data`. Entries [{ active: A, B }, { deactive: C }] give A and B
   * here, and C in `deactivated`.
   */
  protected readonly active = computed(() => activeIn(this.academicYearList.value()));
  /** Undefined until the server has answered. */
  protected readonly deactivated = computed(() => {
    // The missing reply is passed on as undefined instead of an empty list, so that "not answered
    // yet" can be told from "none deactivated".
    const reply = this.academicYearList.value();
    return reply && entriesOf(reply.data).flatMap(({ deactive }) => entriesOf(deactive?.data));
  });

  /** All wait for the answer: only one year can be the current one. */
  protected readonly enableAcademicYear = submission({
    question: ({ name }: AcademicYear) => [
      this.texts.get('admin_academicyear.ask_current', name),
      this.texts.get('admin_academicyear.ask_current_note'),
      this.texts.get('admin_academicyear.make_current'),
    ],
    covers: false,
    kind: 'current year',
    source: this.academicYearList,
    ask: ({ uniqueid, access_token }, { id }: AcademicYear) =>
      this.academicProvider.enableAcademicYear({ id, user_id: uniqueid }, access_token),
    // Holds while the year is among the active ones and its status is plainly off. The comparison
    // with false is deliberate in effect: any other result of `isOn`, even a falsy one, doesn't
    // count as off.
    isStill: (list, seen) =>
      activeIn(list).some(({ id, status }) => id === seen.id && isOn(status) === false),
    refused: ({ message }) => this.notes.toast(message),
  });

  protected readonly AcademicYearDelete = submission({
    question: ({ name }: AcademicYear) => [
      this.texts.get('admin_academicyear.ask_deactivate'),
      name,
    ],
    kind: 'academic year',
    // The id keeps the years apart here. `enableAcademicYear` names none, since there all rows
    // wait together.
    about: ({ id }: AcademicYear) => id,
    source: this.academicYearList,
    ask: ({ uniqueid, access_token }, { id }: AcademicYear) =>
      this.academicProvider.deleteAcademicYear({ id, user_id: uniqueid }, access_token),
    told: 'toast',
    leadsTo: 'back',
  });

  /**
   * Has no `question`, unlike deactivating, so nothing is configured here for the user to confirm.
   */
  protected readonly activateAcademicyear = submission({
    kind: 'academic year',
    about: ({ id }: AcademicYear) => id,
    source: this.academicYearList,
    ask: ({ uniqueid, access_token }, { id }: AcademicYear) =>
      this.academicProvider.activateDeactivatedAcademicYear(
        { id, user_id: uniqueid },
        access_token,
      ),
    told: 'toast',
    leadsTo: 'back',
  });

  protected create() {
    // There it will stand.
    this.tab.set(0);
    // The form gets the active years as they are at this moment. It offers them as sources to take
    // classes from.
    return this.openForm({ detail: this.active(), isEdit: false });
  }

  /**
   * Looks for the year by its id among the active years, as `activeIn` is the list given; a
   * deactivated year is not in it. The year then reaches the form as `editDetail`, which is what
   * makes the form change a year instead of creating one.
   */
  protected readonly Update = changing({
    source: () => this.academicYearList,
    id: ({ id }: AcademicYear) => id,
    list: activeIn,
    open: (editDetail) => this.openForm({ editDetail, isEdit: true }),
  });

  /**
   * The push sits inside the callback, so that `whenOnline` decides whether it happens. The type
   * ties `inputs` to what the form page accepts.
   */
  private openForm(inputs: InputsOf<Screens['AdminAcademicyearCreatePage']>) {
    return this.server.whenOnline(
      () => this.navigation.push('AdminAcademicyearCreatePage', inputs),
      'short alert',
    );
  }
}

/**
 * Stands below the class, yet its fields can use it, because they run when a page is built and the
 * module has been evaluated by then. A static field or the decorator would come too early.
 */
const activeIn = (list: AcademicYearList | undefined) =>
  entriesOf(list?.data).flatMap(({ active }) => entriesOf(active?.data));
