import { Service, type WritableSignal, computed, inject, signal } from '@angular/core';
import { offered } from '../../../components/choice/choice';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { Texts } from '../../../core/texts';
import type {
  ApplicantList,
  OnlineApplicantEntry,
} from '../../../services/admin-dashboard/admission';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { AdminReportProvider } from '../../../services/admin-report-provider';

/** The summary of all that has come in online, with its filters, for the tabs of one screen. */
@Service({ autoProvided: false })
export class AdmissionLists {
  private readonly attend = inject(AdminDashboardProvider);
  private readonly report = inject(AdminReportProvider);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  readonly date = signal('');
  readonly type = signal('');
  readonly course_id = signal('');
  readonly course_type = signal('1');

  /** What the last answer told stays until the next one, also without a network. */
  readonly summary = loaded({
    ask: ({ uniqueid, access_token }) => {
      const filter = {
        date: this.date(),
        type: this.type(),
        course_id: this.course_id(),
        course_type: this.course_type(),
      };
      return this.attend.onlineSummary({ user_id: uniqueid, ...filter }, access_token);
    },
    knows: '500',
    answered: ({ status }) =>
      status === '500' && this.server.endSession(this.texts.get('alerterror.//subTitle')),
  });

  private readonly batches = offered({
    ask: ({ uniqueid, access_token }) => this.report.getBatch({ user_id: uniqueid }, access_token),
    offline: 'silent',
  });
  readonly courses = computed(() =>
    entriesOf(this.batches.value()?.batches_list).map(({ batch_id, batch_name }) => ({
      value: batch_id,
      label: batch_name,
    })),
  );
  readonly types = computed(() => [
    { value: 'EF', label: this.texts.get('online-registration-details.type1') },
    { value: 'WF', label: this.texts.get('online-registration-details.type2') },
  ]);
  /** A type as its filter calls it. */
  readonly typeName = (type: string) =>
    this.types().find(({ value }) => value === type)?.label ?? type;
  readonly groups = computed(() => entriesOf(this.summary.value()?.data?.dynamic_report));

  /** Which lists are shown. */
  readonly enquiries = signal<ApplicantList>('approved_enquiries');
  readonly applicants = signal<ApplicantList>('pending_applicants');

  /** Enquiries and applicants are answered alike; only who asks for something names the user. */
  readonly decide = submission({
    about: ({ online_applicant_id }: OnlineApplicantEntry) => online_applicant_id,
    source: this.summary,
    ask: ({ uniqueid, access_token }, entry: OnlineApplicantEntry, isApproved: boolean) => {
      const { online_applicant_id, status } = entry;
      const request = {
        user_id: uniqueid,
        online_applicant_id,
        status: isApproved ? (2 as const) : (3 as const),
      };
      if (status === '') return this.attend.Approvedcourse(request, access_token);
      if (status === 'cancel_admission') return this.attend.CancelRequest(request, access_token);
      if (status === 'Pending Enquiry') {
        return isApproved
          ? this.attend.Approvedenquires({ online_applicant_id }, access_token)
          : this.attend.Rejectedenquires({ online_applicant_id }, access_token);
      }
      return isApproved
        ? this.attend.Approvedapplicant({ online_applicant_id }, access_token)
        : this.attend.Rejectedapplicant({ online_applicant_id }, access_token);
    },
    accepted: () => this.showFirstLists(),
  });

  filter(filter: WritableSignal<string>, value: string) {
    filter.set(value);
    this.summary.askAnew();
  }

  clear() {
    for (const filter of [this.date, this.type, this.course_id]) filter.set('');
    this.showFirstLists();
    this.summary.askAnew();
  }

  private showFirstLists() {
    this.enquiries.set('approved_enquiries');
    this.applicants.set('pending_applicants');
  }
}
