/*
 * Holds one summary of online admission, the filters it was asked with and the choice of list in
 * each tab, so that several components work on the same state. A change of filter goes through
 * summary, and the groups, lists and notes are computed from its latest value. decide sends an
 * answer for one entry and, once it is accepted, puts both tabs back on their first lists. clear
 * does the same for the lists and also empties the filters.
 */
import { Service, computed, inject, signal } from '@angular/core';
import { choice, offered } from '../../../components/choice/choice';
import { filtered } from '../../../core/filtered';
import { entriesOf } from '../../../core/lists';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { type TextKey, Texts } from '../../../core/texts';
import type {
  ApplicantList,
  OnlineAdmissionSummary,
  OnlineApplicantEntry,
} from '../../../services/admin-dashboard/admission';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { AdminReportProvider } from '../../../services/admin-report-provider';
import { applicantLists, enquiryLists } from './applicant-states';

/** The summary of all that has come in online, with its filters, for the tabs of one screen. */
@Service({ autoProvided: false })
export class AdmissionLists {
  private readonly attend = inject(AdminDashboardProvider);
  private readonly report = inject(AdminReportProvider);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  /**
   * The names of the filters are the names of the request fields, since they are spread into it as
   * they stand. course_type starts at '1', the first of the course types the report tab offers.
   */
  readonly summary = filtered({
    filters: { date: '', type: '', course_id: '', course_type: '1' },
    ask: ({ uniqueid, access_token }, filters) =>
      this.attend.onlineSummary({ user_id: uniqueid, ...filters }, access_token),
    knows: '500',
    // A reply with status '500' ends the session with a text; for other replies this does nothing.
    answered: ({ status }) =>
      status === '500' && this.server.endSession(this.texts.get('alerterror.//subTitle')),
  });
  /**
   * course_type is left out because it starts with a value: counted here, it would make an
   * untouched screen look filtered. With type 'EF' and the rest empty this is true.
   */
  private readonly isFiltered = computed(() => {
    const { date, type, course_id } = this.summary.filters();
    return !!(date || type || course_id);
  });
  readonly emptyNote = computed<TextKey>(() =>
    this.isFiltered() ? 'admission.no_match' : 'admission.no_information_available',
  );

  /** The classes to choose from. Which one is chosen, the filter tells. */
  readonly courses = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) => this.report.getBatch(uniqueid, access_token),
      offline: 'silent',
    }),
    list: ({ batches_list }) => batches_list,
    option: ({ batch_id, batch_name }) => ({ value: batch_id, label: batch_name }),
  });
  /**
   * typeName looks a code up here: 'EF' gives the label of type1, while a code that is not listed
   * comes back unchanged.
   */
  readonly types = computed(() => [
    { value: 'EF', label: this.texts.get('online-registration-details.type1') },
    { value: 'WF', label: this.texts.get('online-registration-details.type2') },
  ]);
  /** A type as its filter calls it. */
  readonly typeName = (type: string) =>
    this.types().find(({ value }) => value === type)?.label ?? type;
  /**
   * The report tab shows these groups, and the payments tab makes its categories from their
   * labels.
   */
  readonly groups = computed(() => entriesOf(this.summary.value()?.data?.dynamic_report));

  /** Whoever comes with a notification begins where something waits. */
  private readonly firstEnquiries: ApplicantList = inject(Navigation).here()?.hasNews
    ? 'pending_enquiries'
    : 'approved_enquiries';
  /** Which lists are shown. */
  readonly enquiries = signal(this.firstEnquiries);
  /**
   * The page binds this and enquiries two-way to its lists, so a choice made in a tab is written
   * here and showFirstLists can undo it.
   */
  readonly applicants = signal<ApplicantList>('pending_applicants');

  /** Enquiries and applicants are answered alike; only who asks for something names the user. */
  readonly decide = submission({
    kind: 'applicant',
    about: ({ online_applicant_id }: OnlineApplicantEntry) => online_applicant_id,
    source: this.summary,
    ask: ({ uniqueid, access_token }, entry: OnlineApplicantEntry, isApproved: boolean) => {
      // The status the entry carries picks the call. '' and 'cancel_admission' each have one call
      // for both answers and send the answer as a number, 2 for yes and 3 for no. Enquiries and
      // applicants have a call for each answer and send just the id, so a yes to a 'Pending
      // Enquiry' goes to Approvedenquires. A status not named here is taken for an applicant, so a
      // new kind of request needs its own line before the last return.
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
    // Id and status must both match, in whichever list the entry stands. If entry 7 was 'Pending
    // Applicant' and the summary now has it as 'Approved Applicant', this is false, though 7 is
    // still there.
    isStill: (summary, { online_applicant_id: id, status }) =>
      entriesIn(summary).some(
        (entry) => entry.online_applicant_id === id && entry.status === status,
      ),
    accepted: () => this.showFirstLists(),
  });

  entriesAt(list: ApplicantList) {
    return entriesOf(this.summary.value()?.data?.[list]);
  }

  /** Each tab begins without filters. */
  clear() {
    // course_type is not among the names emptied, just as isFiltered does not count it. With
    // nothing to empty, the summary is asked for again instead, so opening a tab still brings
    // fresh data.
    if (this.isFiltered()) this.summary.filter({ date: '', type: '', course_id: '' });
    else this.summary.reload();
    this.showFirstLists();
  }

  /**
   * firstEnquiries is settled once, when this object is made. A screen opened with news therefore
   * goes back to the pending enquiries each time, not to the approved ones.
   */
  private showFirstLists() {
    this.enquiries.set(this.firstEnquiries);
    this.applicants.set('pending_applicants');
  }
}

/**
 * Gathers the entries of every list named in the two tables into one array; a list missing from
 * both tables would not be searched by isStill.
 */
const entriesIn = ({ data }: OnlineAdmissionSummary) =>
  [...enquiryLists, ...applicantLists].flatMap(([list]) => entriesOf(data?.[list]));
