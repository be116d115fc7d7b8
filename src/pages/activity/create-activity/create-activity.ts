import { Component, computed, inject, resource, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { endsIn } from '../../../components/file-icon';
import { LazyImage } from '../../../components/lazy-image';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { Alerts } from '../../../core/alerts';
import { classWords } from '../../../core/class-words';
import { Session } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { dataAddress } from '../../../device/camera';
import { ActivityProvider } from '../../../services/activity-provider';
import { FileStore } from '../../../services/cloud/file-store';
import { CourseProvider } from '../../../services/course-provider';
import { VideoCaptureProvider } from '../../../services/video-capture-provider';

/** An employee posts a photo or a video, for everybody or for a section. */
@Component({
  selector: 'app-create-activity',
  imports: [
    ChoiceField,
    IonButton,
    IonCheckbox,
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
  protected readonly preview = resource({
    params: this.file,
    loader: async ({ params: file }) => {
      if (endsIn(file.name, 'mp4|mov')) return this.videoService.generateThumbnail(file);
      // Nothing keeps the user from choosing something else, which has no picture.
      return file.type.startsWith('image/') ? dataAddress(file) : undefined;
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
    option: ({ batch_id, course, batch }) => ({ value: batch_id, label: `${course}(${batch})` }),
  });
  private readonly isTicked = signal(false);
  /** Such an employee can only write to everybody. */
  protected readonly hasNoClass = computed(() => this.classes.value()?.status === '400');
  protected readonly isPublic = computed(() => this.isTicked() || this.hasNoClass());

  protected async chooseFile() {
    const file = await this.videoService.promptForVideo();
    if (file) this.file.set(file);
  }

  protected onCheckboxClick(isTicked: boolean) {
    this.isTicked.set(isTicked);
    this.section.id.set('');
  }

  protected uploadImage() {
    const file = this.file();
    if (!file) {
      return this.alerts.show(
        this.texts.get('alerterror.hi_user'),
        this.texts.get('admin_activity.no_image'),
      );
    }
    if (!this.isPublic() && !this.section.id()) {
      return this.alerts.show(
        this.texts.get('attendence.Status'),
        this.texts.get('admin_activity.choose_readers'),
      );
    }
    return this.callApi(file);
  }

  private readonly callApi = submission({
    ask: async ({ uniqueid: user_id, access_token }, file: File) => {
      const [post_path] = await this.store.send([file], 'folder');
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
