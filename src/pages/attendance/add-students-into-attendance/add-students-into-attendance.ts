import { Component, computed, inject, linkedSignal, resource, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { Alerts } from '../../../core/alerts';
import { Navigation } from '../../../core/navigation';
import { Notes } from '../../../core/notes';
import { once } from '../../../core/once';
import { Photos } from '../../../core/photos';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { dataAddress } from '../../../device/camera';
import { phone } from '../../../device/phone';
import { type Face, FaceCollections } from '../../../services/cloud/face-collections';
import { FileStore } from '../../../services/cloud/file-store';
import { FaceRecognitionProvider } from '../../../services/face-recognition-provider';
import { SectionLists } from '../section-lists';

/** Enrols the face of one student, who is then found in photos of the class. */
@Component({
  selector: 'app-add-students-into-attendance',
  imports: [IonButton, IonContent, IonIcon, PageHeader, SelectField, TextPipe],
  templateUrl: './add-students-into-attendance.html',
  styleUrl: './add-students-into-attendance.css',
})
export class AddStudentsIntoAttendancePage {
  private readonly alerts = inject(Alerts);
  private readonly collections = inject(FaceCollections);
  private readonly files = inject(FileStore);
  private readonly lists = inject(SectionLists);
  private readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly photos = inject(Photos);
  private readonly recog = inject(FaceRecognitionProvider);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  private readonly screen = this.navigation.stack().at(-1);
  protected readonly hasCheckmark = phone.platform() !== 'ios';

  protected readonly photo = signal<{ file: File; address: string } | undefined>(undefined);
  protected readonly batchId = signal('');
  protected readonly stuId = linkedSignal({ source: this.batchId, computation: () => '' });

  private readonly classData = resource({ loader: () => this.lists.getClass() });
  private readonly studentlist = resource({
    params: () => this.batchId() || undefined,
    loader: ({ params: batchId, abortSignal }) =>
      this.lists.getEmpStudentList(batchId, { isWanted: () => !abortSignal.aborted }),
  });
  protected readonly classes = computed(() =>
    (this.classData.value()?.data ?? []).map(({ batch_id, course_name, batch_name }) => ({
      value: batch_id,
      label: `${course_name}-${batch_name}`,
    })),
  );
  protected readonly students = computed(() =>
    (this.studentlist.value()?.total_users ?? []).map(({ id, name }) => ({
      value: id,
      label: name,
    })),
  );
  protected readonly isRefused = computed(() =>
    [this.classData, this.studentlist].some((list) => list.value()?.status === '400'),
  );

  protected readonly presentActionSheet = once(async () => {
    const file = await this.photos.pick();
    if (file) this.photo.set({ file, address: await dataAddress(file) });
  });

  protected readonly detectFaceCall = once(async () => {
    const [photo, batchId, stuId] = [this.photo(), this.batchId(), this.stuId()];
    if (!photo) return this.refuse('Please Choose a Student Image');
    if (!batchId) return this.refuse('Please Choose a Batch');
    if (!stuId) return this.refuse('Please Choose a Student Name');

    const face = await this.AddStudent(photo.address, batchId, stuId);
    if (typeof face === 'string') return this.refuse(face);
    const reply = await this.server.call(() => this.report(face, photo.file, batchId, stuId), {
      offline: 'toast',
      failure: 'toast',
    });
    if (!reply) return;
    this.notes.toast(reply.message);
    if (reply.status === '200') await this.navigation.leave(this.screen);
  });

  private refuse(reason: string) {
    return this.alerts.show('Hi User', reason);
  }

  /** Returns the student's new face at the face service, or why there is none. */
  private async AddStudent(address: string, batchId: string, stuId: string) {
    const done = this.notes.wait(this.texts.get('showloder.loding'));
    const picture = { Bytes: address.slice(address.indexOf(',') + 1) };
    try {
      if ((await this.collections.countFaces(picture)) !== 1) {
        return 'Please choose an image with single face !';
      }
      const collection = await this.collections.collectionOf(batchId);
      if (!(await this.collections.exists(collection))) await this.collections.create(collection);
      const face = (await this.collections.addFaces(collection, picture, stuId)).at(0);
      if (!face) throw new Error('The face service kept no face.');
      await this.deleteOlder(collection, face, stuId);
      return face;
    } catch (failure) {
      console.warn('The face is not enrolled:', failure);
      return 'Something went wrong try after some time';
    } finally {
      done();
    }
  }

  private async deleteOlder(collection: string, { FaceId }: Face, stuId: string) {
    const faces = await this.collections.facesIn(collection);
    const older = faces.filter(
      // A photo that the service knows already gives the same face again.
      (face) => face.ExternalImageId === stuId && face.FaceId !== FaceId,
    );
    await this.collections.deleteFaces(collection, older);
  }

  private async report({ FaceId }: Face, photo: File, batchId: string, stuId: string) {
    const file = new File([photo], `${batchId}_batch_stuId_${stuId}.jpeg`);
    const { key } = await this.files.upload(file, 'face_id_folder', { replace: true });
    const { access_token } = await this.session.read('access_token');
    const entry = {
      face_image: key,
      user_id: stuId,
      face_data: FaceId,
      imported_image_folder: '2',
    } as const;
    return this.recog.postingFaceData({ user_data: [entry] }, access_token);
  }
}
