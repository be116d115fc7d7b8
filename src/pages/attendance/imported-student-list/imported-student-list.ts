/*
 * Builds a face collection anew: one that exists under the name is deleted, then each student's
 * photo is checked, its face added, and a row with Yes or No appended. The students are worked on
 * side by side, so rows appear as their checks end, not in the order of `stulist`. They share
 * `finalStulist` and the promise in `created`. A face that was added is also posted to the
 * institute's server, after its row is shown, so Yes speaks of the collection and not of that
 * post.
 */
import { Component, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { Person } from '../../../components/person';
import { Askers } from '../../../core/asker';
import { loaded } from '../../../core/loaded';
import { Notes } from '../../../core/notes';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { type Face, FaceCollections } from '../../../services/cloud/face-collections';
import { FaceRecognitionProvider } from '../../../services/face-recognition-provider';
import type { BatchUser } from '../../../services/message-provider';

type Student = Pick<BatchUser, 'id' | 'name' | 'file_name' | 'file_link'>;

/** Enrols the students of a section anew from their profile photos, and tells for whom that worked. */
@Component({
  selector: 'app-imported-student-list',
  imports: [EmptyNote, IonContent, IonIcon, IonItem, IonList, PageHeader, Person, TextPipe],
  templateUrl: './imported-student-list.html',
  styleUrl: './imported-student-list.css',
})
export class ImportedStudentListPage {
  private readonly collections = inject(FaceCollections);
  private readonly notes = inject(Notes);
  private readonly recog = inject(FaceRecognitionProvider);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  /** It goes on when the user has left, and may be at another institute by then. */
  private readonly asker = inject(Askers).now();

  readonly stulist = input.required<readonly Student[]>();
  readonly collectionName = input.required<string>();

  /** In the order in which the photos were judged. Undefined until the import has started. */
  protected readonly finalStulist = signal<
    { name: string; validImg: 'Yes' | 'No'; imgInd: string }[] | undefined
  >(undefined);
  /** The collection comes with the first face; all others wait for it. */
  private created?: Promise<unknown>;

  constructor() {
    loaded({
      ask: async () => {
        const collection = this.collectionName();
        // Must be over before the first face is added, because the new collection takes the same
        // name. Deleting later would take new faces with it.
        if (await this.collections.exists(collection)) await this.collections.delete(collection);
        return {};
      },
      answered: () => {
        this.finalStulist.set([]);
        // Nobody waits for the single students. `detectFaceCall` catches what goes wrong while a
        // face is added, so one bad photo does not keep the others from being judged.
        for (const student of this.stulist()) void this.detectFaceCall(student);
      },
    });
  }

  private async detectFaceCall(student: Student) {
    if (!student.file_name) return this.show(student.name, 'No');
    let face: Face | undefined;
    try {
      face = await this.addFace(student);
    } catch (failure) {
      console.warn('A face is not enrolled:', failure);
      return this.show(student.name, 'No');
    }
    this.show(student.name, face ? 'Yes' : 'No', student.file_link);
    if (face) await this.postFaceDataToServer(student, face);
  }

  private show(name: string, validImg: 'Yes' | 'No', imgInd = 'assets/imgs/invalid.jpg') {
    // Makes a new array, since a signal does not notice a push into the old one.
    this.finalStulist.update((list = []) => [...list, { name, validImg, imgInd }]);
  }

  /** Returns nothing for a photo without a face, or with several. */
  private async addFace({ id, file_name }: Student) {
    const stored = await this.session.read('bucket', 'par_profile_folder');
    const picture = {
      S3Object: { Bucket: stored.bucket, Name: stored.par_profile_folder + file_name },
    };
    // A count of 0 or 2 ends here and becomes a No; 1 goes on. As this comes before the collection
    // is created, a section without one fitting photo creates none.
    if ((await this.collections.countFaces(picture)) !== 1) return undefined;
    // Nothing is awaited between the test and the assignment, so two students cannot both create
    // the collection. If creating fails, those who wait for it fail too and are shown with No.
    this.created ??= this.collections.create(this.collectionName());
    await this.created;
    return (await this.collections.addFaces(this.collectionName(), picture, id)).at(0);
  }

  private async postFaceDataToServer({ id, file_name }: Student, { FaceId }: Face) {
    const { asker } = this;
    // The token belongs to the user for whom the page was opened, whoever is signed in by now.
    const { access_token } = await asker.user;
    const entry = {
      face_image: file_name,
      user_id: id,
      face_data: FaceId,
      imported_image_folder: '1',
    } as const;
    const reply = await this.server.call(
      () => asker.at(() => this.recog.postingFaceData({ user_data: [entry] }, access_token)),
      {
        asker,
        waiting: false,
        offline: 'toast',
        failure: 'toast',
      },
    );
    // A refusal is told in a toast, and the row keeps its Yes. There may be no reply at all.
    if (reply?.status === '400') this.notes.toast(reply.message);
  }
}
