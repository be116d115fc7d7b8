import { Component, computed, inject, linkedSignal, resource, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { dayText, today } from '../../../core/dates';
import { GlobalLoaderProvider } from '../../../core/global-loader-provider';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Session } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type VisitorEntry, VisitorProvider } from '../../../services/visitor-provider';
import { approvalStates } from '../approval-states';
import { visitorForms } from '../visitor-forms';

/** The gate's log: who comes on a day, and when they came in and left. */
@Component({
  selector: 'app-employee-created-visitor',
  imports: [
    EmptyNote,
    FloatingButton,
    IonButton,
    IonContent,
    IonIcon,
    PageHeader,
    RecordCard,
    Status,
    SwitchInstituteComponent,
    TextPipe,
  ],
  templateUrl: './employee-created-visitor.html',
  styleUrl: './employee-created-visitor.css',
})
export class EmployeeCreatedVisitorPage {
  private readonly loader = inject(GlobalLoaderProvider);
  private readonly navigation = inject(Navigation);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly visitor = inject(VisitorProvider);

  /** Each return to the screen shows today. */
  protected readonly date = signal(today());
  protected readonly visitorDetails = loaded({
    params: this.date,
    ask: ({ uniqueid, access_token }, date) =>
      this.visitor.getVisitorDateWise({ user_id: uniqueid, date }, access_token),
    onEnter: true,
    offline: 'ask',
    waiting: 'showloder.Wait',
  });
  private readonly user = resource({ loader: () => this.session.user() });
  protected readonly keepsLog = computed(() => this.user.value()?.user_type === 'Employee');

  /** Whose entry or exit was noted, until the list tells it. */
  private readonly logged = linkedSignal<unknown, string | number | undefined>({
    source: this.visitorDetails.value,
    computation: () => undefined,
  });
  private readonly postVisitorExit = submission({
    ask: ({ uniqueid, access_token }, visitor_id: string | number) =>
      this.visitor.postVisitorExit({ visitor_id }, uniqueid, access_token),
    told: 'silent',
    accepted: (_, visitor_id) => {
      this.logged.set(visitor_id);
      this.visitorDetails.reload();
    },
  });

  protected readonly create = visitorForms();

  constructor() {
    this.navigation.onEnter(() => this.date.set(today()));
  }

  /** The chosen day, as of now: the screen may be open since yesterday. */
  protected day() {
    if (this.date() === today()) return 'today';
    return this.date() === yesterday() ? 'yesterday' : 'other';
  }

  protected createTodayDate() {
    this.date.set(today());
    this.visitorDetails.reload();
  }

  protected createYesterDayDate() {
    this.date.set(yesterday());
    this.visitorDetails.reload();
  }

  protected checkForTomorrow(date: string) {
    if (date > today()) {
      return this.loader.showUserAlert(
        this.texts.get('alerterror.hi_user'),
        this.texts.get('visitor.choose_past'),
      );
    }
    if (date) this.date.set(date);
    return undefined;
  }

  /** The first note is the entry, the next the exit: a second tap must not let the visitor out. */
  protected log(visitorId: string | number) {
    return this.logged() === visitorId ? undefined : this.postVisitorExit(visitorId);
  }

  /** Whether an approved visitor is inside, else how the visit is decided. */
  protected markOf({ is_approved, in_time, out_time }: VisitorEntry) {
    if (!this.keepsLog()) return undefined;
    if (is_approved !== 'Yes') return approvalStates[is_approved];
    if (out_time) return { label: 'visitor.Logged_Out', tone: 'neutral' } as const;
    return in_time ? ({ label: 'visitor.Logged_In', tone: 'good' } as const) : undefined;
  }

  protected toggleDetails(details: VisitorEntry) {
    return this.navigation.push('IndividualVisitorPage', { details });
  }
}

function yesterday() {
  const date = new Date();
  date.setDate(date.getDate() - 1);
  return dayText(date);
}
