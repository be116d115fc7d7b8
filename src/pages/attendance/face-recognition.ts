import { Component, ElementRef, inject, input, output, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Alerts } from '../../core/alerts';
import { Navigation } from '../../core/navigation';
import { Notes } from '../../core/notes';
import { once } from '../../core/once';
import { Server } from '../../core/server';
import { TextPipe, Texts } from '../../core/texts';
import { dataAddress, openCamera, takePhoto } from '../../device/camera';
import { type NamedFace, learnFaces } from '../../device/face-kit';
import { AttendanceProvider } from '../../services/attendance-provider';
import { type Face, FaceCollections, type Picture } from '../../services/cloud/face-collections';
import { settings } from '../../settings';

/** A student as the attendance list has it. */
interface ListedStudent {
  user_id: string | number;
  first_name: string;
  /** The profile photo: its name in the cloud store, and its address. */
  file_name?: string;
  file_link?: string;
}

interface ClassPhoto {
  address: string;
  /** The same photo for the cloud's face service. */
  picture: Picture;
}

/** Tells from a photo of the class which of its students are there. */
@Component({
  selector: 'app-face-recognition',
  imports: [IonButton, IonIcon, TextPipe],
  templateUrl: './face-recognition.html',
  styleUrl: './face-recognition.css',
  host: { '[class.app-card]': 'isOpen()' },
})
export class FaceRecognition {
  private readonly alerts = inject(Alerts);
  private readonly collections = inject(FaceCollections);
  private readonly datten = inject(AttendanceProvider);
  private readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  readonly students = input.required<readonly ListedStudent[]>();
  readonly batchId = input.required<string>();
  /** The `user_id` of every student who was found. */
  readonly recognised = output<ListedStudent['user_id'][]>();

  private readonly screen = this.navigation.stack().at(-1);
  /** Until it is asked for, the list has the room. */
  protected readonly isOpen = signal(false);
  /** Without them the app itself can name nobody. */
  protected readonly knowsFaces = settings.knownFaces.length > 0;
  protected readonly photo = signal<ClassPhoto | undefined>(undefined);
  /** Those found in what is shown. */
  protected readonly faces = signal<readonly NamedFace[]>([]);
  /** What the camera sees, while it is on. */
  protected readonly film = signal<MediaStream | undefined>(undefined);
  private readonly video = viewChild<ElementRef<HTMLVideoElement>>('video');

  /** Takes a photo, and names those whom the app itself knows. */
  protected readonly choosePhoto = once(async () => {
    const photo = await takePhoto();
    if (!photo) return;
    const address = await dataAddress(photo);
    this.show({ address, picture: { Bytes: address.slice(address.indexOf(',') + 1) } });
    if (this.knowsFaces) await this.loadModels();
  });

  /** Shows what the institute's camera in the classroom saw last. */
  protected readonly selectUrl = once(async () => {
    const capture = await this.server.call(() => this.datten.getCCTVCameraImage());
    if (!capture) return;
    const { Location: address, key: Name } = capture;
    if (!address) return this.notes.toast(capture.message);
    this.show({ address, picture: { S3Object: { Bucket: settings.cameraBucket, Name } } });
  });

  protected readonly loadModels = once(async () => {
    const photo = this.photo();
    if (!photo) return this.notes.toast(this.texts.get('face_recognition.choose_first'));
    await this.work(async () => {
      const findFaces = await learnFaces(settings.knownFaces);
      const faces = await findFaces(photo.address);
      if (this.photo() === photo) this.faces.set(faces);
    });
  });

  /** Names people as the phone's camera sees them; a second tap turns it off. */
  protected readonly loadVideoModels = once(async () => {
    if (this.film()) return this.film.set(undefined);
    await this.work(async () => {
      const findFaces = await learnFaces(settings.knownFaces);
      const film = await openCamera();
      this.photo.set(undefined);
      this.faces.set([]);
      this.film.set(film);
      void this.nameFilmed(film, findFaces);
    });
  });

  /** Looks for the students in the photo with the help of the cloud. */
  protected readonly findStudents = once(async (photo: ClassPhoto) => {
    const collection = await this.collections.collectionOf(this.batchId());
    await this.work(async () => {
      if (await this.collections.exists(collection)) await this.search(collection, photo);
      else if (this.isWaitedFor(photo)) void this.importConfirm(collection);
    });
  });

  /** False once the user has gone on to something else. */
  private isWaitedFor(photo: ClassPhoto) {
    return this.photo() === photo && this.navigation.stack().at(-1) === this.screen;
  }

  private show(photo: ClassPhoto) {
    this.film.set(undefined);
    this.faces.set([]);
    this.photo.set(photo);
  }

  private async nameFilmed(film: MediaStream, findFaces: Awaited<ReturnType<typeof learnFaces>>) {
    try {
      while (this.film() === film) {
        await new Promise((go) => setTimeout(go, 100));
        const video = this.video()?.nativeElement;
        // Nobody watches once the screen is left or covered by another.
        if (!video?.checkVisibility()) break;
        const faces = await findFaces(video);
        if (this.film() === film) this.faces.set(faces);
      }
    } finally {
      for (const track of film.getTracks()) track.stop();
      if (this.film() === film) this.film.set(undefined);
    }
  }

  private async search(collection: string, photo: ClassPhoto) {
    const faces = await this.collections.addFaces(collection, photo.picture);
    try {
      const students = await Promise.all(faces.map((face) => this.studentOf(collection, face)));
      if (!this.isWaitedFor(photo)) return;
      this.faces.set(
        faces.map(({ BoundingBox: box }, index) => ({
          name: students[index]?.first_name ?? this.texts.get('face_recognition.unknown'),
          left: box.Left,
          top: box.Top,
          width: box.Width,
          height: box.Height,
        })),
      );
      const found = students.flatMap((student) => student?.user_id ?? []);
      if (found.length) this.recognised.emit(found);
      else this.notes.toast(this.texts.get('face_recognition.no_match'));
    } finally {
      // Left there, they would in time crowd out the students' own faces. Nobody waits for it.
      this.collections.deleteFaces(collection, faces).catch(console.warn);
    }
  }

  private async studentOf(collection: string, face: Face) {
    const alike = await this.collections.findAlike(collection, face);
    return alike
      .map(({ ExternalImageId: id }) =>
        this.students().find(({ user_id }) => String(user_id) === id),
      )
      .find((student) => student);
  }

  private async importConfirm(collectionName: string) {
    const answer = await this.alerts.ask(
      this.texts.get('face_recognition.no_faces'),
      this.texts.get('face_recognition.ask_import'),
      [
        { text: this.texts.get('app.cancel'), role: 'cancel' },
        { text: this.texts.get('face_recognition.import'), role: 'import' },
      ],
    );
    if (answer !== 'import') return;
    const stulist = this.students().map((student) => ({
      id: String(student.user_id),
      name: student.first_name,
      file_name: student.file_name ?? '',
      file_link: student.file_link ?? '',
    }));
    await this.navigation.push('ImportedStudentListPage', { stulist, collectionName });
  }

  /** Shows that it takes a while, and tells when it fails. */
  private async work(work: () => Promise<void>) {
    const done = this.notes.wait(this.texts.get('showloder.loding'));
    try {
      await work();
    } catch (failure) {
      console.warn('The faces are not recognised:', failure);
      this.server.toastFailure();
    } finally {
      done();
    }
  }
}
