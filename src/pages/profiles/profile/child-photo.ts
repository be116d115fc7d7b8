/*
 * Has the user pick a photo, uploads it to the file store and registers its stored name with the
 * server for the active child. `change` leads the way and `send` does the two remote steps inside
 * the server call. The result is true only for a reply of status '200'.
 */
import { Service, inject } from '@angular/core';
import { Notes } from '../../../core/notes';
import { Photos } from '../../../core/photos';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { FileStore } from '../../../services/cloud/file-store';
import { PhotoUploadProvider } from '../../../services/photo-upload-provider';

/** Lets a parent replace the photo of the active child. */
@Service()
export class ChildPhoto {
  private readonly files = inject(FileStore);
  private readonly notes = inject(Notes);
  private readonly photos = inject(Photos);
  private readonly photoUploadProvider = inject(PhotoUploadProvider);
  private readonly server = inject(Server);
  private readonly session = inject(Session);

  /** Returns whether there is a new photo. The user has been told what came of it. */
  async change() {
    // Without a picked photo nothing is sent and no message appears.
    const photo = await this.photos.pick();
    if (!photo) return false;
    // The upload runs inside this call too, so the options for being offline and for failure cover
    // both steps.
    const reply = await this.server.call(() => this.send(photo), {
      offline: 'short alert',
      failure: 'toast',
    });
    if (!reply) return false;
    this.notes.toast(reply.message);
    return reply.status === '200';
  }

  /**
   * The upload has to finish first, because the form carries just the name it returns, not the
   * file.
   */
  private async send(photo: File) {
    const { uniqueid, active_studentuid, access_token } = await this.session.read(
      'uniqueid',
      'active_studentuid',
      'access_token',
    );
    const { name } = await this.files.upload(photo, 'par_profile_folder');
    const form = new FormData();
    form.set('stu_photo_name', name);
    return this.photoUploadProvider.submitStudentPhoto(
      uniqueid,
      active_studentuid,
      form,
      access_token,
    );
  }
}
