import { Service, inject } from '@angular/core';
import { Session } from '../../core/session';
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

export interface UploadOptions {
  /** Takes the place of an older file with the same name. */
  replace?: boolean;
  /** Follows the folder, as in "12/". */
  subfolder?: string;
  /** One that is not the institute's own. */
  bucket?: string;
}

/**
 * The institute's files in the cloud. Upload first, then tell the server, so that no record names a
 * file that is not there:
 *
 *     const reply = await this.server.call(async () => {
 *       const { name } = await this.files.upload(file, 'emp_docs_folder');
 *       return this.documents.create({ ...document, file_name: name });
 *     });
 */
@Service()
export class FileStore {
  private readonly session = inject(Session);

  /**
   * Returns the name that the file got: its own, or a new one where another file has that already,
   * as every photo called "image.jpg" would. `key` is the name with its folder.
   */
  async upload(file: File, folder: FileFolder, options: UploadOptions = {}) {
    const stored = await this.session.read('accesskey', 'secretkey', 'bucket', folder);
    const { replace = false, subfolder = '', bucket = stored.bucket } = options;
    const start = stored[folder] as string | null;
    if (start === null) throw new Error(`Sign-in has not told the place for "${folder}".`);

    const keys = { accessKeyId: stored.accesskey, secretAccessKey: stored.secretkey };
    const put = (name: string, headers?: HeadersInit) =>
      sendSigned('s3', keys, addressOf(bucket, start + subfolder + name), {
        method: 'PUT',
        body: file,
        headers,
      });
    let { name } = file;
    let response = await put(name, replace ? undefined : { 'if-none-match': '*' });
    if (response.status === 412) {
      name = name.replace(/(\.[^.]*|)$/, (ending) => `-${Date.now()}${ending}`);
      response = await put(name);
    }
    if (!response.ok) throw new Error(`The cloud store answered ${response.status} for ${name}.`);
    return { name, key: start + subfolder + name };
  }
}

function addressOf(bucket: string, key: string) {
  const path = key.split('/').map(encodeURIComponent).join('/');
  return settings.fileStore.replace('BUCKET', bucket) + path;
}
