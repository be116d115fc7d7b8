import { Component, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { FileField } from '../../../components/file-field';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { FileStore } from '../../../services/cloud/file-store';
import { PlannerProvider } from '../../../services/planner-provider';

/** Where lesson videos lie in the cloud store. The file's name follows without a slash. */
const place = { start: 'uploadedfiles/livestream_docs' };

/** Uploads the video of a lesson and publishes it to the class. */
@Component({
  selector: 'app-lesson-video-field',
  imports: [FileField, IonButton, TextPipe],
  template: `
    <app-file-field accept="video/*" [label]="'newLessonPlan.video' | text" [(value)]="files" />
    @if (files().length) {
      <ion-button expand="block" (click)="upload()">
        {{ 'newLessonPlan.upload_video' | text }}
      </ion-button>
    }
  `,
  styles: `
    :host {
      display: block;
      margin-top: 10px;
    }
  `,
})
export class LessonVideoField {
  private readonly dplanner = inject(PlannerProvider);
  private readonly store = inject(FileStore);

  readonly lessonId = input.required<string | number>();
  protected readonly files = signal<readonly File[]>([]);

  protected readonly upload = submission({
    ask: async ({ uniqueid, access_token }) => {
      const [filename] = await this.store.send(this.files(), place);
      const lesson = { user_id: uniqueid, lesson_id: this.lessonId() };
      const recorded = await this.dplanner.uploadVideo({ ...lesson, filename }, access_token);
      if (recorded.status !== '200') return recorded;
      const published = await this.dplanner.publishTime(lesson, access_token);
      // The server's word on the video itself is the one to read, unless nobody can see it yet.
      return published.status === '200' ? recorded : published;
    },
    accepted: () => this.files.set([]),
  });
}
