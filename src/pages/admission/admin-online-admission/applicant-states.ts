/*
 * Fixed tables that tie the server's names for lists and states to the texts and tones on the
 * screen. The lists feed the choice in each tab and the search in AdmissionLists; the state words
 * decide the mark of an entry and whether it awaits an answer. '' and 'cancel_admission' stand in
 * both state tables, so such an entry has a mark and is undecided as well.
 */
import type { Tone } from '../../../components/status';
import type { TextKey } from '../../../core/texts';
import type { ApplicantList } from '../../../services/admin-dashboard/admission';

/**
 * Pairs of the list's name in the summary and the key of its title. The order here is the order of
 * the options.
 */
type Choices = readonly (readonly [ApplicantList, TextKey])[];

/** The lists to choose from, with their titles. */
export const enquiryLists: Choices = [
  ['pending_enquiries', 'visitor.Pending'],
  ['approved_enquiries', 'visitor.Approved'],
  ['application', 'online-registration-details.application'],
  ['rejected_enquiries', 'admin_log.button1'],
];

/**
 * AdmissionLists also walks this table and the one above to find out whether an entry still has
 * its status, so a list removed here is lost to that check too.
 */
export const applicantLists: Choices = [
  ['pending_applicants', 'visitor.Pending'],
  ['approved_applicants', 'visitor.Approved'],
  ['admission', 'app.admission'],
  ['final_admission', 'online-registration-details.Final Admission'],
  ['rejected_applicants', 'admin_log.button1'],
  ['course_changed_applicants', 'online-registration-details.course'],
  ['cancel_request_applicants', 'online-registration-details.cancel'],
];

/** An administrator answers these. */
export const undecided = ['Pending Enquiry', 'Pending Applicant', '', 'cancel_admission'];

/** What its mark says, by the server's words to the letter. */
export const states: Partial<Record<string, { label: TextKey; tone: Tone }>> = {
  'Approved Enquiry': { label: 'visitor.Approved', tone: 'good' },
  Application: { label: 'online-registration-details.application', tone: 'waiting' },
  'Rejected  Enquiry': { label: 'admin_log.button1', tone: 'bad' },
  'Approved Applicant': { label: 'visitor.Approved', tone: 'good' },
  Admission: { label: 'app.admission', tone: 'good' },
  'Final Admission': { label: 'online-registration-details.Final Admission', tone: 'good' },
  'Request Approved': { label: 'visitor.Approved', tone: 'good' },
  'Request Rejected': { label: 'admin_log.button1', tone: 'bad' },
  Rejected: { label: 'admin_log.button1', tone: 'bad' },
  Approved: { label: 'visitor.Approved', tone: 'good' },
  'Rejected Applicant': { label: 'admin_log.button1', tone: 'bad' },
  // What the family wishes.
  '': { label: 'online-registration-details.course', tone: 'waiting' },
  cancel_admission: { label: 'online-registration-details.cancel', tone: 'waiting' },
};
