import type { StoredSession } from './session';

export type Key = keyof StoredSession;

/** What sets a value apart. One without any of it stays in the open, whoever signs in next. */
type Trait =
  /** It lives in the protected store, under the same key. */
  | 'secret'
  /** It goes with whoever is signed in. */
  | 'user'
  /** What is unread belongs to a user at an institute, and so goes with either. */
  | 'unread';

/** Every key is here: whoever adds one decides what becomes of its value. */
const traits: Record<Key, readonly Trait[]> = {
  login_done: [],
  user_type: ['user'],
  uniqueid: ['user'],
  access_token: ['secret', 'user'],
  tokenOwner: ['secret'],
  uid: ['user'],
  // Whoever applies next goes on with these three.
  gid: [],
  user_otp: ['secret'],
  open_otps: ['secret'],
  name: ['user'],
  photo: ['user'],
  pname: ['user'],
  pphoto: ['user'],
  active_students: ['user'],
  active_studentuid: ['user'],
  active_stuMasterId: ['user'],
  batch_details: ['user'],
  designation: [],
  domain_name: [],
  school_name: [],
  school_image: [],
  header_image: [],
  selectedSchoolName: [],
  SelectedSchoolName: [],
  schoollen: [],
  bucket: [],
  accesskey: ['secret', 'user'],
  secretkey: ['secret', 'user'],
  accesskey_face_recognition: ['secret', 'user'],
  secretkey_face_recognition: ['secret', 'user'],
  folder: [],
  mail_folder: [],
  complaints_folder: [],
  stu_assignment_folder: [],
  emp_assignment_folder: [],
  emp_docs_folder: [],
  stu_docs_folder: [],
  par_profile_folder: [],
  hostel_feedback_folder: [],
  visitor: [],
  face_id_folder: [],
  capture_image: [],
  task_screenshot: [],
  password_stored_status: [],
  store_name: [],
  store_password: ['secret'],
  token: [],
  device_id: [],
  device_model: [],
  ourAppPackageName: [],
  language: [],
  dynamic_menu_details: [],
  notificationCount: ['unread'],
  totalcount: ['unread'],
  messagecount: ['unread'],
  activitycount: ['unread'],
  visitorcount: ['unread'],
  chatcount: ['unread'],
  leavecount: ['unread'],
  logcount: ['unread'],
  admissioncount: ['unread'],
  attendanceWaiting: ['user'],
  busTrip: ['user'],
  ParDetails: ['user'],
  profile_details: ['user'],
  getcourse: [],
  getClass: [],
  offlineLeave: [],
  offlineFine: [],
  offlineStuData: ['user'],
  offlineOwner: [],
};

export const isSecret = (key: Key) => traits[key].includes('secret');

export function keysOf(...wanted: Trait[]) {
  const keys = Object.keys(traits) as Key[];
  return keys.filter((key) => traits[key].some((trait) => wanted.includes(trait)));
}
