import { Service } from '@angular/core';
import { protectedStorage } from '../device/protected-storage';
import { storage } from '../device/storage';
import type { DynamicMenuDetails } from './dynamic-menu-details';
import type { ProfileDetails } from './profile-details';

/** The roles, spelled as the server spells them. */
export type UserType = 'Student' | 'Parent' | 'Employee' | 'Admin' | 'Online Admission';

/** A parent's child. */
export interface ActiveStudent {
  /** The child's id, sent as the student's id of most requests. */
  unique_id: string;
  stu_info_stu_master_id: string;
  stu_first_name: string;
  stu_full_name: string;
  stu_photo: string;
}

/** A class that an employee teaches. */
export interface TaughtBatch {
  batch_id: string;
  course_name: string;
  batch_name: string;
}

/**
 * Everything that is kept on the device between runs, by its key. A key that nobody wrote reads as
 * null; the types of what sign-in always writes leave that out, since signed-in screens may count
 * on it.
 */
export interface StoredSession extends Record<UnreadCount, number | null> {
  login_done: 'true' | 'false' | null;
  user_type: UserType;
  /** The user's id, sent with most requests. */
  uniqueid: string;
  access_token: string;
  /** The role's own record id: student, employee or guardian. */
  uid: string;
  gid: string;
  /** For a parent these two tell of the active child; `pname` and `pphoto` are the parent's own. */
  name: string | null;
  photo: string | null;
  pname: string | null;
  pphoto: string | null;
  active_students: ActiveStudent[] | null;
  active_studentuid: string;
  active_stuMasterId: string;
  batch_details: TaughtBatch[] | null;
  designation: string;

  /** The institute: its domain, and what the sign-in screen shows of it. */
  domain_name: string | null;
  school_name: string | null;
  school_image: string | null;
  header_image: string | null;
  /** Domain of the group's institute that is in use; null without a group. */
  selectedSchoolName: string | null;
  /** Display name of the remembered institute. */
  SelectedSchoolName: string | null;
  /** How many institutes the group has; null without a group. */
  schoollen: number | null;

  /** Cloud store: bucket, credentials, and the folder of each kind of file. */
  bucket: string;
  accesskey: string;
  secretkey: string;
  accesskey_face_recognition: string;
  secretkey_face_recognition: string;
  folder: string;
  mail_folder: string;
  complaints_folder: string;
  stu_assignment_folder: string;
  emp_assignment_folder: string;
  emp_docs_folder: string;
  stu_docs_folder: string;
  par_profile_folder: string;
  hostel_feedback_folder: string;
  visitor: string;
  face_id_folder: string;
  capture_image: string;
  task_screenshot: string;

  /** A sign-in that the user asked to be remembered; name and password in Base64. */
  password_stored_status: boolean | null;
  store_name: string | null;
  store_password: string | null;

  /** Push token of this installation, and the copy that group sign-ins make of it. */
  token: string | null;
  device_id: string | null;
  device_model: string | null;
  ourAppPackageName: string | null;

  language: string | null;
  dynamic_menu_details: DynamicMenuDetails | null;
  /** Unread notifications. Older versions stored it as text. */
  notificationCount: number | string | null;
  /** A parent's right to edit personal details: "enabled". */
  ParDetails: string | null;
  /** Whose profile was opened last; empty when it could not be loaded. */
  profile_details: ProfileDetails | '' | null;
}

/** An administrator's unread items, by kind. */
export type UnreadCount =
  | 'totalcount'
  | 'messagecount'
  | 'activitycount'
  | 'visitorcount'
  | 'chatcount'
  | 'leavecount'
  | 'logcount'
  | 'admissioncount';

type Key = keyof StoredSession;

/** They live in the protected store, under the same keys. */
const secrets: ReadonlySet<Key> = new Set<Key>([
  'access_token',
  'accesskey',
  'secretkey',
  'accesskey_face_recognition',
  'secretkey_face_recognition',
  'store_password',
]);

/** The values kept on the device. What is asked for first is done first. */
@Service()
export class Session {
  private last: Promise<unknown> = Promise.resolve();

  read<K extends Key>(...keys: K[]): Promise<Pick<StoredSession, K>> {
    return this.inTurn(async () => {
      const values = await Promise.all(keys.map(readKey));
      return Object.fromEntries(keys.map((key, i) => [key, values[i]])) as Pick<StoredSession, K>;
    });
  }

  /** A value that is undefined, because a reply lacks it, removes its key. */
  write(values: Partial<StoredSession>): Promise<void> {
    return this.inTurn(async () => {
      await Promise.all(
        Object.entries(values).map(([key, value]) =>
          value === undefined ? removeKey(key as Key) : writeKey(key as Key, value),
        ),
      );
    });
  }

  remove(...keys: Key[]): Promise<void> {
    return this.inTurn(async () => {
      await Promise.all(keys.map(removeKey));
    });
  }

  /** What ends a session on this device. Institute, token and cloud settings stay. */
  async clearUser() {
    await this.remove(
      'user_type',
      'name',
      'photo',
      'uid',
      'uniqueid',
      'pphoto',
      'pname',
      'active_students',
      'batch_details',
    );
    await this.write({ login_done: 'false' });
  }

  private inTurn<T>(work: () => Promise<T>): Promise<T> {
    const result = this.last.then(work);
    this.last = result.catch(() => undefined);
    return result;
  }
}

async function readKey(key: Key): Promise<unknown> {
  if (!secrets.has(key)) return storage.read(key);
  const secret = await (await protectedStorage()).getItem(key);
  if (secret !== null) return JSON.parse(secret);
  // An earlier version kept secrets in the open.
  const exposed = await storage.read(key);
  if (exposed !== null) await writeKey(key, exposed);
  return exposed;
}

async function writeKey(key: Key, value: unknown) {
  if (!secrets.has(key)) return storage.write(key, value);
  await (await protectedStorage()).setItem(key, JSON.stringify(value));
  await storage.remove(key);
}

async function removeKey(key: Key) {
  if (secrets.has(key)) await (await protectedStorage()).removeItem(key);
  await storage.remove(key);
}
