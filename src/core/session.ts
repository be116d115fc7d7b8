import { Service, inject, resource, signal } from '@angular/core';
import { reportCrash } from '../device/crash-reports';
import { forgetFirstRequest } from '../device/first-request';
import { protectedStorage } from '../device/protected-storage';
import { storage, watchOtherTabs } from '../device/storage';
import type { DynamicMenuDetails } from './dynamic-menu-details';
import { ownerOf } from './owner';
import type { ProfileDetails } from './profile-details';
import { type Key, isSecret, keysOf } from './session-keys';
import { turns } from './turns';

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

/** A one-time code, and the child that is applied for with it. */
export interface OpenOtp {
  otp: string;
  applicant_name: string;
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
  /** Whose the token is, as `ownerOf` tells it. An earlier version did not keep it. */
  tokenOwner: string | null;
  /** The role's own record id: student, employee or guardian. */
  uid: string;
  gid: string;
  /** The one-time code with which a guardian has proved a mobile number. */
  user_otp: string | null;
  /** The codes of children whose form was not sent yet, also those of other guardians. */
  open_otps: (OpenOtp | string)[] | null;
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
  /** How many lessons' attendance waits to be sent. */
  attendanceWaiting: number | null;
  /** A bus trip that runs, for the case that the app is closed meanwhile. */
  busTrip: { day: string; routeId: string; type: 'S' | 'E' | '' } | null;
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

/** What requests tell of whoever is signed in. */
const userKeys = [
  'uniqueid',
  'access_token',
  'user_type',
  'uid',
  'active_studentuid',
  'active_stuMasterId',
  'dynamic_menu_details',
] as const satisfies Key[];
export type User = Pick<StoredSession, (typeof userKeys)[number]>;

/** Whose records a user looks at: those of a parent's active child, else the user's own. */
export function studentOf({ user_type, uniqueid, active_studentuid }: User) {
  return user_type === 'Parent' ? active_studentuid : uniqueid;
}

/** Whom the screens are about. */
const personKeys = ['uniqueid', 'domain_name', 'active_studentuid'] as const satisfies Key[];

/** One user at one institute. */
interface Holder {
  /** The same wherever in the group the user goes on. */
  readonly person: object;
  /** Name of the institute, once the user has gone on to another one. */
  left?: string;
}

/** The values kept on the device. What is asked for first is done first. */
@Service()
export class Session {
  private readonly inTurn = turns();
  private readonly currentHolder = signal<Holder>({ person: {} });
  private held = true;
  /** Whom the screens of this tab are about, as it was stored last. */
  private person?: string;

  /**
   * One user at one institute: another object as soon as somebody signs in or out, or goes on at
   * another institute. What was asked for an earlier one concerns nobody any more.
   */
  readonly holder = this.currentHolder.asReadonly();

  /** Nobody holds a session after a sign-out. At a start somebody may. */
  get isHeld() {
    return this.held;
  }

  constructor() {
    watchOtherTabs(() => void this.read());
  }

  read<K extends Key>(...keys: K[]): Promise<Pick<StoredSession, K>> {
    return this.inTurn(async () => {
      const values = await readAll(keys);
      await this.followOtherTabs();
      return values;
    });
  }

  /** Whoever is signed in. */
  user(): Promise<User> {
    return this.read(...userKeys);
  }

  /** A value that is undefined, because a reply lacks it, removes its key. */
  write(values: Partial<StoredSession>): Promise<void> {
    return this.inTurn(() => this.save(values));
  }

  remove(...keys: Key[]): Promise<void> {
    return this.write(nothingOf(keys));
  }

  /** Somebody signs in. Nothing of an earlier user stays, even where a sign-out was cut short. */
  begin(values: Partial<StoredSession>): Promise<void> {
    this.changeHolder(true);
    return this.write({ ...nothingOf(keysOf('user', 'unread')), ...values });
  }

  /** The same user goes on at another institute of the group, from the one of that name. */
  goOn(from: string, values: Partial<StoredSession>): Promise<void> {
    const holder = this.currentHolder();
    holder.left = from;
    this.changeHolder(true, holder.person);
    return this.write({ ...nothingOf(keysOf('unread')), ...values });
  }

  /**
   * What ends a session on this device: whoever takes it next finds nobody's records, nor the keys to
   * the cloud. The institute and the push token stay, and attendance that waits to be sent.
   */
  clearUser(): Promise<void> {
    if (this.isHeld) this.changeHolder(false);
    return this.inTurn(async () => {
      // Without a session there is nothing to clear, but another tab may be writing a new one.
      if ((await readKey('login_done')) !== 'true') return;
      forgetFirstRequest();
      await this.save({ ...nothingOf(keysOf('user', 'unread')), login_done: 'false' });
    });
  }

  /**
   * Whether the token is not of the stored user. A browser that was killed right after a sign-in or a
   * sign-out knows whose it is, if anybody's, and has forgotten the rest.
   */
  async hasForeignToken() {
    const { tokenOwner, ...person } = await this.read('tokenOwner', 'uniqueid', 'domain_name');
    return this.isHeld && tokenOwner !== null && tokenOwner !== ownerOf(person);
  }

  private changeHolder(isHeld: boolean, person = {}) {
    this.held = isHeld;
    this.currentHolder.set({ person });
  }

  /**
   * A secret is there before the rest tells of a new user, and goes after it: whenever this is cut
   * short, nobody is taken for somebody else.
   */
  private async save(values: Partial<StoredSession>) {
    await this.followOtherTabs();
    const entries = Object.entries(values) as [Key, unknown][];
    // After a sign-out it is nobody's.
    if ('access_token' in values) {
      const person = { ...(await readAll(personKeys)), ...values };
      entries.unshift(['tokenOwner', ownerOf(person)]);
    }
    const secrets = entries.filter(([key]) => isSecret(key));
    const others = entries.filter(([key]) => !isSecret(key));
    for (const [key, value] of secrets) if (value !== undefined) await saveKey(key, value);
    await this.followOtherTabs();
    await Promise.all(others.map(([key, value]) => saveKey(key, value)));
    this.person = await storedPerson();
    for (const [key, value] of secrets) if (value === undefined) await saveKey(key, value);
  }

  /**
   * Once another tab of the browser has let somebody else in, or has signed out, this one begins anew.
   * Nothing is read or written any more until then: it would be in the name of the other.
   */
  private async followOtherTabs() {
    const stored = await storedPerson();
    this.person ??= stored;
    if (this.person === stored) return;
    this.changeHolder(false);
    location.reload();
    await new Promise<never>(() => undefined);
  }
}

/** Whoever is signed in, for a screen. Undefined until that has been read. */
export function signedIn() {
  const session = inject(Session);
  return resource({ loader: () => session.user() }).value;
}

async function storedPerson() {
  return storage.isShared ? JSON.stringify(await readAll(personKeys)) : '';
}

async function readAll<K extends Key>(keys: readonly K[]) {
  const values = await Promise.all(keys.map(readKey));
  return Object.fromEntries(keys.map((key, i) => [key, values[i]])) as Pick<StoredSession, K>;
}

function nothingOf(keys: readonly Key[]): Partial<StoredSession> {
  return Object.fromEntries(keys.map((key) => [key, undefined]));
}

async function readKey(key: Key): Promise<unknown> {
  if (!isSecret(key)) return storage.read(key);
  const secret = await readSecret(key);
  if (secret !== null) return secret;
  // An earlier version kept secrets in the open.
  const exposed = await storage.read(key);
  if (exposed !== null) await saveKey(key, exposed);
  return exposed;
}

/**
 * A device may lose the key to its secrets, as when a backup is restored. Such a secret reads as one
 * that nobody wrote: the server then asks the user to sign in again.
 */
async function readSecret(key: Key): Promise<unknown> {
  const store = await protectedStorage();
  try {
    const secret = await store.getItem(key);
    return secret && JSON.parse(secret);
  } catch (failure) {
    void reportCrash(failure, 'error in session', key);
    return null;
  }
}

async function saveKey(key: Key, value: unknown) {
  if (isSecret(key)) {
    const store = await protectedStorage();
    if (value === undefined) await store.removeItem(key);
    else await store.setItem(key, JSON.stringify(value));
  }
  if (isSecret(key) || value === undefined) await storage.remove(key);
  else await storage.write(key, value);
}
