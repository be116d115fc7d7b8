/*
 * Takes one photo, a section and a student, and turns them into an enrolled face. A tap runs
 * detectFaceCall, which checks the three entries and then starts save; save puts the face into the
 * section's collection, uploads the photo and last posts an entry that ties both to the student.
 * The order matters, since the entry needs the id of the face and the key of the file. Failures of
 * the face service come back as NotEnrolled, whose text is shown in an alert, while other failures
 * become a toast.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PageHeader } from '../../../components/page-header';
import { Alerts } from '../../../core/alerts';
import { askBeforeLosing } from '../../../core/entered';
import { loaded } from '../../../core/loaded';
import { showMissingFields } from '../../../core/missing-fields';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Photos } from '../../../core/photos';
import { NotSent, Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { dataAddress } from '../../../device/camera';
import { phone } from '../../../device/phone';
import { type Face, FaceCollections } from '../../../services/cloud/face-collections';
import { FileStore } from '../../../services/cloud/file-store';
import { CourseProvider } from '../../../services/course-provider';
import { FaceRecognitionProvider } from '../../../services/face-recognition-provider';
import { MessageProvider } from '../../../services/message-provider';

/** Why the face service has no new face. Its message is for the user. */
class NotEnrolled extends NotSent {}

/** Enrols the face of one student, who is then found in photos of the class. */
@Component({
  selector: 'app-add-students-into-attendance',
  imports: [ChoiceField, IonButton, IonContent, IonIcon, PageHeader, TextPipe],
  templateUrl: './add-students-into-attendance.html',
  styleUrl: './add-students-into-attendance.css',
})
export class AddStudentsIntoAttendancePage {
  private readonly alerts = inject(Alerts);
  private readonly collections = inject(FaceCollections);
  private readonly courses = inject(CourseProvider);
  private readonly files = inject(FileStore);
  private readonly messages = inject(MessageProvider);
  private readonly navigation = inject(Navigation);
  private readonly photos = inject(Photos);
  private readonly recog = inject(FaceRecognitionProvider);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  private readonly screen = this.navigation.here();
  protected readonly hasCheckmark = phone.platform() !== 'ios';

  /**
   * Keeps the file for the upload and its data address for the face service, set together so that
   * both come from the same picture.
   */
  protected readonly photo = signal<{ file: File; address: string } | undefined>(undefined);
  protected readonly section = choice({
    from: loaded({
      ask: ({ uniqueid, access_token }) => this.courses.getClassesData(uniqueid, access_token),
      refused: 'back',
      title: this.texts.get('alerterror.error'),
    }),
    list: ({ data }) => data,
    option: ({ batch_id, course_name, batch_name }) => ({
      value: batch_id,
      label: `${course_name}-${batch_name}`,
    }),
  });
  /**
   * Depends on the section: its id is the parameter of the request, so another section asks for
   * its own students.
   */
  protected readonly student = choice({
    from: offered({
      params: () => this.section.id(),
      ask: ({ uniqueid, access_token }, batch_id) =>
        this.messages.EmpStudentList(uniqueid, { batch_id, user: '1' }, access_token),
    }),
    list: ({ total_users }) => total_users,
    option: ({ id, name }) => ({ value: id, label: name }),
  });

  constructor() {
    // Only a photo counts as something to lose; a chosen section or student alone does not.
    askBeforeLosing(() => !!this.photo());
  }

  protected readonly presentActionSheet = once(async () => {
    const file = await this.photos.pick();
    // Without a file from the picker, the photo chosen before stays.
    if (file) this.photo.set({ file, address: await dataAddress(file) });
  });

  /**
   * Relies on the checks in detectFaceCall: the photo is taken as present and both ids as filled,
   * so it must not be started in another way.
   */
  private readonly save = submission({
    ask: async ({ access_token, at }) => {
      const { file, address } = this.photo()!;
      const [batchId, stuId] = [this.section.id(), this.student.id()];
      // Comes first, so that a photo the face service refuses is neither uploaded nor posted.
      const { FaceId } = await this.AddStudent(address, batchId, stuId);
      // The name depends on section and student alone: section 12 and student 345 give
      // 12_batch_stuId_345.jpeg. A later photo of the same student gets the same name, which is
      // why the upload is told to replace.
      const photo = new File([file], `${batchId}_batch_stuId_${stuId}.jpeg`);
      const { key } = await this.files.upload(photo, 'face_id_folder', { replace: true });
      const entry = {
        face_image: key,
        user_id: stuId,
        face_data: FaceId,
        imported_image_folder: '2',
      } as const;
      return at(() => this.recog.postingFaceData({ user_data: [entry] }, access_token));
    },
    offline: 'toast',
    // NotEnrolled has to be tested first, because it is a NotSent too and would otherwise end in
    // the toast without its own message.
    failure: (failure) =>
      failure instanceof NotEnrolled
        ? this.refuse(failure.message)
        : this.server.toastFailure(!(failure instanceof NotSent)),
    told: 'toast',
    leadsTo: 'back',
  });

  /**
   * Stops at the first gap, in the order photo, section, student, so the user is told one reason
   * at a time.
   */
  protected detectFaceCall() {
    if (!this.photo()) return this.refuse(this.texts.get('face_recognition.choose_image'));
    if (!this.section.id()) return this.refuse(this.texts.get('face_recognition.choose_batch'));
    if (!this.student.id()) return this.refuse(this.texts.get('face_recognition.choose_student'));
    return this.save();
  }

  /**
   * Serves both the checks before sending and the refusals of the face service, so each reason
   * appears under the same title.
   */
  private refuse(reason: string) {
    showMissingFields(this.navigation.elementOf(this.screen));
    return this.alerts.show(this.texts.get('face_recognition.hi_user'), reason);
  }

  /** Returns the student's new face at the face service. */
  private async AddStudent(address: string, batchId: string, stuId: string) {
    // Cuts off the head of the data address, up to and including the first comma:
    // 'data:image/jpeg;base64,AAAA' becomes 'AAAA'. Without a comma indexOf gives -1, and the text
    // stays whole.
    const picture = { Bytes: address.slice(address.indexOf(',') + 1) };
    try {
      // Counted before anything is created or added, so a picture with no face or with several
      // leaves the collection as it was.
      if ((await this.collections.countFaces(picture)) !== 1) {
        throw new NotEnrolled(this.texts.get('face_recognition.single_face'));
      }
      const collection = await this.collections.collectionOf(batchId);
      // The first student enrolled in a section finds no collection yet, and adding faces needs
      // one.
      if (!(await this.collections.exists(collection))) await this.collections.create(collection);
      // The student's id goes along with the face; deleteOlder later finds the student's faces by
      // it as ExternalImageId.
      const face = (await this.collections.addFaces(collection, picture, stuId)).at(0);
      // Caught just below, so the user reads the general text of a failed enrolment, and this
      // message remains only as its cause.
      if (!face) throw new Error('The face service kept no face.');
      // Runs after the new face is known, so a failed addition does not cost the student the old
      // one.
      await this.deleteOlder(collection, face, stuId);
      return face;
    } catch (failure) {
      // Already carries a text for the user, such as the one about a single face; wrapping it
      // again would replace that with the general one.
      if (failure instanceof NotEnrolled) throw failure;
      throw new NotEnrolled(this.texts.get('face_recognition.failed'), { cause: failure });
    }
  }

  private async deleteOlder(collection: string, { FaceId }: Face, stuId: string) {
    const faces = await this.collections.facesIn(collection);
    // Picks the faces of this student except the new one. With A and B of student 345, C of
    // student 346 and B just added, only A is deleted.
    const older = faces.filter(
      // A photo that the service knows already gives the same face again.
      (face) => face.ExternalImageId === stuId && face.FaceId !== FaceId,
    );
    await this.collections.deleteFaces(collection, older);
  }
}
