/** What the institute knows of a student or an employee. */
export interface ProfileDetails {
  mstatus: string;
  message: string;
  /** Only of a student. */
  student_details?: { photo: string; student_name: string };
  /** The person's card; its second row is the name. */
  status?: ProfileRow[];
  /** The first entry is the address of the person's photo. */
  photo?: { value: string }[];
  /** Personal details in groups. A heading is the key of a text. */
  profile?: { heading: string; data: ProfileRow[] }[];
  /** Only of an employee: the subjects and the electives that they teach. */
  subject_assoc?: { subject: string; class: string; section: string }[];
  emp_elective?: { elective: string; elective_group: string; class: string; section: string }[];
}

export interface ProfileRow {
  title: string;
  value: string;
}
