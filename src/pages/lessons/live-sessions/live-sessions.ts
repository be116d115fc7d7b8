/*
 * Lists online classes and opens the one a user joins. Two paths lead to the list: an employee's
 * sections are loaded first and their arrival sets the filter, while for other users the sessions
 * are asked for as soon as the user is known. The filter is the link between the two requests, so
 * a change of it brings a new list. Joining is a request of its own, whose reply holds the address
 * to open.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SelectField } from '../../../components/select-field';
import { TryAgain } from '../../../components/try-again';
import { dayIn, today } from '../../../core/dates';
import { Links } from '../../../core/links';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { signedIn } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type LiveSession, LiveSessionProvider } from '../../../services/live-session-provider';

/** Stands for all sections. */
const all = '0';

/** The classes that are held online, to join. Employees can narrow them down to one section. */
@Component({
  selector: 'app-live-sessions',
  imports: [
    EmptyNote,
    IonButton,
    IonContent,
    IonIcon,
    ListEnd,
    PageHeader,
    RecordCard,
    SelectField,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './live-sessions.html',
  styleUrl: './live-sessions.css',
})
export class LiveSessionsPage {
  private readonly links = inject(Links);
  private readonly liveSessionPrvdr = inject(LiveSessionProvider);
  private readonly texts = inject(Texts);

  private readonly user = signedIn();
  protected readonly isEmployee = computed(() => this.user()?.user_type === 'Employee');

  protected readonly classes = loaded({
    // Gives true or undefined, never false, so that for users who are no employees there are no
    // params to ask with.
    params: () => this.isEmployee() || undefined,
    ask: ({ uniqueid, access_token }) =>
      this.liveSessionPrvdr.getCourseList(uniqueid, access_token),
    waiting: false,
    expired: '',
    // Setting the filter is what releases the request for sessions, so the two run one after the
    // other for employees. Each successful answer also puts the filter back to all sections.
    answered: ({ status }) => {
      if (status === '200') this.filter.set(all);
    },
  });
  /** Undefined until an employee's sections are known. */
  protected readonly filter = signal<string | undefined>(undefined);

  protected readonly reply = loaded({
    // Here undefined and '' differ: undefined means "not ready", '' means "no restriction". The
    // filter '0' becomes '', a section such as '12' stays '12', and an employee's filter that is
    // not yet set stays undefined.
    params: () => {
      const id = this.isEmployee() ? this.filter() : this.user() && all;
      return id === all ? '' : id;
    },
    ask: ({ uniqueid, access_token }, batch_id) =>
      this.liveSessionPrvdr.getSessionList(
        { user_id: uniqueid, batch_id, title: '', description: '' },
        access_token,
      ),
    waiting: false,
    expired: '',
  });
  /**
   * Hands over a function instead of a list, so the reply is read when it is needed and may still
   * be undefined.
   */
  protected readonly sessions = unroll(() => this.reply.value()?.live_sessions_list);
  /** Where the server writes days otherwise, nobody knows. */
  protected readonly isOnAnotherDay = ({ scheduled_date }: LiveSession) =>
    ![today(), ''].includes(dayIn(scheduled_date));

  /**
   * The entry for all sections stands first even before the sections have arrived. Ids are turned
   * into text because the filter holds text and is compared with '0' strictly.
   */
  protected readonly options = computed(() => [
    { value: all, label: this.texts.get('general.select') },
    ...entriesOf(this.classes.value()?.batches).map(({ id, course_name, batch }) => ({
      value: String(id),
      label: `${course_name}-${batch}`,
    })),
  ]);

  /**
   * One submission serves the whole list; about names the session, so that the state of one can be
   * told from that of another.
   */
  protected readonly join = submission({
    about: ({ live_session_id }: LiveSession) => live_session_id,
    ask: ({ uniqueid, access_token }, { live_session_id }: LiveSession) =>
      this.liveSessionPrvdr.joinSession({ user_id: uniqueid, live_session_id }, access_token),
    expired: '',
    told: 'silent',
    // Whoever did not get in just tries again.
    sends: false,
    // The address is known only from the reply, so it can't be prepared as a link in the list.
    leadsTo: ({ url }) => this.links.open(url),
  });
}
