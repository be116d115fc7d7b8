/*
 * Collects a file, a caption and the readers of a new post, then uploads the file and creates the
 * post with the path that comes back. chooseFile accepts a file or redraws it as a JPEG, and the
 * preview follows the file signal. Readers are either everybody or one section, which isPublic
 * decides for both the check before sending and the request itself.
 */
import { Component, computed, inject, resource, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { CheckField } from '../../../components/check-field';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { endsIn } from '../../../components/file-icon';
import { LazyImage } from '../../../components/lazy-image';
import { PageHeader } from '../../../components/page-header';
import { canBePosted } from '../../../components/post-media';
import { TextField } from '../../../components/text-field';
import { Alerts } from '../../../core/alerts';
import { classWords } from '../../../core/class-words';
import { entered } from '../../../core/entered';
import { Session } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { asJpeg, dataAddress } from '../../../device/camera';
import { ActivityProvider } from '../../../services/activity-provider';
import { FileStore } from '../../../services/cloud/file-store';
import { CourseProvider } from '../../../services/course-provider';
import { VideoCaptureProvider } from '../../../services/video-capture-provider';

/** An employee posts a photo or a video, for everybody or for a section. */
@Component({
  selector: 'app-create-activity',
  imports: [
    CheckField,
    ChoiceField,
    IonButton,
    IonContent,
    IonIcon,
    LazyImage,
    PageHeader,
    TextField,
    TextPipe,
  ],
  templateUrl: './create-activity.html',
  styleUrl: './create-activity.css',
})
export class CreateActivityPage {
  private readonly activityProvider = inject(ActivityProvider);
  private readonly alerts = inject(Alerts);
  private readonly dcourse = inject(CourseProvider);
  private readonly session = inject(Session);
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);
  private readonly videoService = inject(VideoCaptureProvider);

  protected readonly words = classWords();
  protected readonly user = resource({ loader: () => this.session.read('photo') });
  protected readonly caption = signal('');

  protected readonly file = signal<File | undefined>(undefined);
  protected readonly enterFile = entered(this.file);
  /**
   * Loads again for each new file and stays idle while there is none, because a resource doesn't
   * run its loader for undefined params.
   */
  protected readonly preview = resource({
    params: this.file,
    loader: async ({ params: file }) => {
      // The extension decides, not the MIME type: 'trip.mp4' gets a generated thumbnail,
      // 'trip.png' is shown as itself.
      const isVideo = endsIn(file.name, 'mp4|mov');
      return isVideo ? this.videoService.generateThumbnail(file) : dataAddress(file);
    },
  });

  private readonly classes = offered({
    ask: ({ uniqueid, access_token }) => this.dcourse.getCourseData(uniqueid, access_token),
    offline: 'silent',
    crash: ['error in ', ''],
  });
  protected readonly section = choice({
    from: this.classes,
    list: ({ active_class_details }) => active_class_details,
    // Course 'Class 8' with batch 'A' is offered as 'Class 8(A)'.
    option: ({ batch_id, course, batch }) => ({ value: batch_id, label: `${course}(${batch})` }),
  });
  private readonly isTicked = signal(false);
  /** Such an employee can only write to everybody. */
  protected readonly hasNoClass = computed(() => this.classes.value()?.status === '400');
  /**
   * Without a class the post is public whatever the box says, so the form can be sent though no
   * section can be chosen.
   */
  protected readonly isPublic = computed(() => this.isTicked() || this.hasNoClass());

  protected async chooseFile() {
    const file = await this.videoService.promptForVideo();
    // Nothing was picked: a file chosen earlier stays in place.
    if (!file) return undefined;
    // A file that can be posted is kept unchanged. Others go through redrawn, which gives
    // undefined for what can't be read as a picture, and the user is told so.
    const shown = canBePosted(file.name) ? file : await redrawn(file);
    if (shown) return this.enterFile(shown);
    return this.alerts.show(this.texts.get('admin_activity.wrong_file'));
  }

  protected onCheckboxClick(isTicked: boolean) {
    this.isTicked.set(isTicked);
    // Ticking and unticking both clear the section, so one chosen earlier doesn't come back
    // unseen.
    this.section.id.set('');
  }

  protected readonly uploadImage = submission({
    // The section counts only for a post that isn't public; its id is '' until one is chosen,
    // which fails the check.
    required: () => [this.file(), this.isPublic() || this.section.id()],
    // Names the first gap only: a missing file comes before missing readers.
    missing: () =>
      this.file()
        ? [this.texts.get('attendence.Status'), this.texts.get('admin_activity.choose_readers')]
        : [this.texts.get('alerterror.hi_user'), this.texts.get('admin_activity.no_image')],
    // The assertion relies on the file being among the required values. One file goes in, so ask
    // takes the first path of the list.
    files: () => this.store.sending([this.file()!], 'folder'),
    ask: ({ uniqueid: user_id, access_token, files: [post_path] }) => {
      // The field named public holds '0' for everybody and otherwise the id of the section.
      const activity = {
        post_path,
        caption: this.caption(),
        public: this.isPublic() ? '0' : this.section.id(),
        user_id,
      };
      return this.activityProvider.createActivity(activity, access_token);
    },
    leadsTo: 'back',
  });
}

/** Other kinds of pictures, such as those of an iPhone, as a kind that all devices show. */
async function redrawn(file: File) {
  try {
    // Only the last extension is replaced: 'a.b.heic' becomes 'a.b.jpg'. The empty alternative in
    // the pattern adds one where there is none, so 'photo' becomes 'photo.jpg'.
    const name = file.name.replace(/(\.[^.]*|)$/, '.jpg');
    return new File([await asJpeg(file)], name, { type: 'image/jpeg' });
  } catch {
    // A failed conversion ends here as undefined, which chooseFile turns into the alert about a
    // wrong file.
    return undefined;
  }
}
