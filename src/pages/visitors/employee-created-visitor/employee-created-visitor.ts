import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Status } from '../../../components/status';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { dayText, today } from '../../../core/dates';
import { GlobalLoaderProvider } from '../../../core/global-loader-provider';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { signedIn } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { type VisitorEntry, VisitorProvider } from '../../../services/visitor-provider';
import { approvalStates } from '../approval-states';
import { gateLog } from '../gate-log';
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
    ListEnd,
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
  protected readonly visits = unroll(() => this.visitorDetails.value()?.data);
  private readonly user = signedIn();
  protected readonly keepsLog = computed(() => this.user()?.user_type === 'Employee');

  protected readonly log = gateLog(this.visitorDetails, ({ data }) => data);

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
