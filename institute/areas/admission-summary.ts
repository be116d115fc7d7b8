/*
 * Narrows the institute's applications by the date, type and class in the request, where an empty
 * field does not narrow. The remaining ones are grouped by stage into rows that `describe` builds,
 * and the same set is counted against the admission fees, so rows and counts rest on one
 * selection. When nothing is left the request is refused, not answered with empty lists.
 */
import type { ApplicantList } from '../../src/services/admin-dashboard/admission.ts';
import { Refused, answers } from '../answers.ts';
import { type Application, admissionFees, makeApplications } from '../model/applications.ts';

/** The app goes by these to the letter. */
const statuses: Record<ApplicantList, string> = {
  pending_enquiries: 'Pending Enquiry',
  approved_enquiries: 'Approved Enquiry',
  application: 'Application',
  rejected_enquiries: 'Rejected  Enquiry',
  pending_applicants: 'Pending Applicant',
  approved_applicants: 'Approved Applicant',
  admission: 'Admission',
  final_admission: 'Final Admission',
  rejected_applicants: 'Rejected Applicant',
  course_changed_applicants: '',
  cancel_request_applicants: 'cancel_admission',
};

/** What has come in online, for the admission and the fees of an administrator. */
export default answers({
  onlineSummary({ institute, fields }) {
    const { date, type, course_id } = fields;
    const found = institute.records(makeApplications).filter(
      (application) =>
        // Some have only proved a mobile number yet.
        application.childName &&
        (!date || application.date === date) &&
        (!type || application.type === type) &&
        // The app offers sections under the name of classes.
        (!course_id || String(application.section.id) === course_id),
    );
    if (!found.length) throw new Refused('There are no applications.');
    // The keys of `statuses` decide which lists the answer has, so a stage without applications
    // still gets an empty one.
    const stages = Object.keys(statuses) as ApplicantList[];
    const count = (which: (application: Application) => boolean) =>
      String(found.filter(which).length);
    return {
      data: {
        ...Object.fromEntries(
          stages.map(
            (at) => [at, found.filter(({ stage }) => stage === at).map(describe)] as const,
          ),
        ),
        dynamic_report: admissionFees.map(({ name, isPaid, isOpen }) => ({
          dynamic_label: name,
          dynamic_data: [
            { key: 'Paid', value: count(isPaid) },
            { key: 'Open', value: count(isOpen) },
          ],
        })),
      },
    };
  },
});

/**
 * A `wish` that has been answered takes the place of the stage's text. In the stage
 * `cancel_request_applicants` the status reads "cancel_admission" until then, and "Request
 * Approved" or "Request Rejected" afterwards.
 */
function describe({ id, childName, number, type, section, stage, wish }: Application) {
  return {
    online_applicant_id: String(id),
    applicant_name: childName,
    online_application_number: number,
    online_application_type: type,
    course: section.fullName,
    status: wish ?? statuses[stage],
  };
}
