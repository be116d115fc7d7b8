import { Service, inject } from '@angular/core';
import { NotSent, notSent } from '../../core/server';
import { Session } from '../../core/session';
import type { Upload } from '../../core/submission';
import { settings } from '../../settings';
import { sendSigned } from './signed-request';

/** Where files of one kind go; sign-in stores the folder under this key. */
export type FileFolder =
  | 'folder'
  | 'mail_folder'
  | 'complaints_folder'
  | 'stu_assignment_folder'
  | 'emp_assignment_folder'
  | 'emp_docs_folder'
  | 'stu_docs_folder'
  | 'par_profile_folder'
  | 'hostel_feedback_folder'
  | 'visitor'
  | 'face_id_folder'
  | 'capture_image'
  | 'task_screenshot';

/** A fixed place, for what sign-in names no folder for: file names follow it as it is. */
export interface FixedPlace {
  start: string;
}

export interface UploadOptions {
  /** Takes the place of an older file with the same name. */
  replace?: boolean;
  /** Follows the folder, as in "12/". */
  subfolder?: string;
  /** One that is not the institute's own. */
  bucket?: string;
}

/**
 * The institute's files in the cloud. They are sent first, and then the record that names them, so
 * that none names a file that is not there:
 *
 *     protected readonly send = submission({
 *       files: () => this.store.sending(this.files(), 'complaints_folder'),
 *       ask: ({ uniqueid, access_token, files: [attachment_name] }) =>
 *         this.dcomplaint.studentComplaint(
 *           uniqueid,
 *           { attachment_name, ...this.complaint() },
 *           access_token,
 *         ),
 *     });
 */
@Service()
export class FileStore {
  private readonly session = inject(Session);
  /** What the store has already, when a form is sent again. */
  private readonly sent = new WeakMap<File, { place: string; name: string }>();

  /** What sends these files. When one fails, the next try sends only those that are missing. */
  sending(
    files: readonly File[],
    folder: FileFolder | FixedPlace,
    options: UploadOptions = {},
  ): Upload {
    const place = JSON.stringify([folder, options]);
    return async (signal) => {
      const names: string[] = [];
      // One after the other, or two of one name could not be told apart.
      for (const file of files) {
        let sent = this.sent.get(file);
        if (sent?.place !== place) {
          const { name } = await this.upload(file, folder, options, signal);
          sent = { place, name };
          this.sent.set(file, sent);
        }
        names.push(sent.name);
      }
      return names;
    };
  }

  /**
   * Returns the name that the file got: its own, or a new one where another file has that already,
   * as every photo called "image.jpg" would. `key` is the name with its folder.
   */
  async upload(
    file: File,
    folder: FileFolder | FixedPlace,
    options: UploadOptions = {},
    signal?: AbortSignal,
  ) {
    const stored = await this.session.read('accesskey', 'secretkey', 'bucket');
    const { replace = false, subfolder = '', bucket = stored.bucket } = options;
    const start = typeof folder === 'string' ? await this.startOf(folder) : folder.start;

    const keys = { accessKeyId: stored.accesskey, secretAccessKey: stored.secretkey };
    const put = (name: string, headers?: HeadersInit) =>
      sendSigned('s3', keys, addressOf(bucket, start + subfolder + name), {
        method: 'PUT',
        body: file,
        headers,
        signal,
      }).catch(notSent);
    let { name } = file;
    let response = await put(name, replace ? undefined : { 'if-none-match': '*' });
    if (response.status === 412) {
      name = name.replace(/(\.[^.]*|)$/, (ending) => `-${Date.now()}${ending}`);
      response = await put(name);
    }
    if (!response.ok) throw new NotSent(`The cloud store answered ${response.status} for ${name}.`);
    return { name, key: start + subfolder + name };
  }

  private async startOf(folder: FileFolder) {
    const start = (await this.session.read(folder))[folder] as string | null;
    if (start === null) throw new NotSent(`Sign-in has not told the place for "${folder}".`);
    return start;
  }
}

function addressOf(bucket: string, key: string) {
  const path = key.split('/').map(encodeURIComponent).join('/');
  return settings.fileStore.replace('BUCKET', bucket) + path;
}
