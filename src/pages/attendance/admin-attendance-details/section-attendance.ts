import {
  Component,
  type OnInit,
  computed,
  inject,
  input,
  linkedSignal,
  resource,
  signal,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { SelectField } from '../../../components/select-field';
import { Alerts } from '../../../core/alerts';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { type TextKey, TextPipe, Texts } from '../../../core/texts';
import type { SectionLesson } from '../../../services/admin-report/attendance';
import { AdminReportProvider } from '../../../services/admin-report-provider';

/** How each status is shown. */
const icons = new Map<string, { name: string; label: TextKey }>([
  ['Present', { name: 'checkmark-circle', label: 'admin_attandence.title2' }],
  ['AB', { name: 'close-circle', label: 'admin_attandence.title3' }],
  ['NA', { name: 'lock', label: 'admin_attandence.NotTaken' }],
]);

/** Who of a section was there in a lesson, to be chosen with the day. */
@Component({
  selector: 'app-section-attendance',
  imports: [DateField, EmptyNote, IonIcon, SelectField, TextPipe],
  templateUrl: './section-attendance.html',
  styleUrl: './section-attendance.css',
})
export class SectionAttendance implements OnInit {
  private readonly alerts = inject(Alerts);
  private readonly attend = inject(AdminReportProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  readonly batch_id = input.required<string>();
  readonly selecteddate = input.required<string>();

  private readonly screen = this.navigation.stack().at(-1);
  protected readonly date = linkedSignal(this.selecteddate);
  /** Undefined until the server has answered. */
  protected readonly sublist = signal<SectionLesson[] | undefined>(undefined);
  protected readonly lessons = computed(() =>
    (this.sublist() ?? []).map(({ timetable_entry_id, subjectandclass_timings }) => ({
      value: timetable_entry_id,
      label: subjectandclass_timings,
    })),
  );
  /** Of the lesson; the first one to begin with. */
  protected readonly timetable_id = linkedSignal(() => String(this.lessons().at(0)?.value ?? ''));

  private readonly summaryreport = resource({
    params: () => {
      const lesson = this.sublist()?.find(
        ({ timetable_entry_id }) => String(timetable_entry_id) === this.timetable_id(),
      );
      const date = this.date();
      return lesson && date ? { lesson, date } : undefined;
    },
    loader: async ({ params: { lesson, date }, abortSignal }) => {
      const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
      const { subject_id, class_timing_id } = lesson;
      const request = {
        user_id: uniqueid,
        date,
        subject_id,
        batch_id: this.batch_id(),
        class_timing_id,
      };
      return this.server.load(() => this.attend.getsummarydetails(request, access_token), {
        offline: 'ask',
        isWanted: () => !abortSignal.aborted,
      });
    },
  });
  protected readonly rows = computed(() =>
    (this.summaryreport.value()?.attendance_list ?? []).map((row) => ({
      ...row,
      icon: icons.get(row.status),
    })),
  );

  ngOnInit() {
    void this.getsubjectlist();
  }

  private async getsubjectlist() {
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    const request = { user_id: uniqueid, batch_id: this.batch_id(), date: this.selecteddate() };
    const reply = await this.server.load(() => this.attend.getsubjectlist(request, access_token), {
      offline: 'ask',
      waiting: false,
    });
    if (reply?.status === '200') this.sublist.set(reply.subjectsandclasstimings_list ?? []);
    if (reply?.status !== '400') return;
    await this.alerts.show(this.texts.get('attendence.Status'), reply.message);
    await this.navigation.leave(this.screen);
  }
}
