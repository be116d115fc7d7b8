import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { FaceCollections } from '../../../services/cloud/face-collections';
import { CourseProvider } from '../../../services/course-provider';
import { MessageProvider } from '../../../services/message-provider';

/** The sections of the employee. A tap enrols the faces of all students of one. */
@Component({
  selector: 'app-batchwise-import',
  imports: [IonContent, PageHeader, RecordCard, TextPipe],
  templateUrl: './batchwise-import.html',
})
export class BatchwiseImportPage {
  private readonly collections = inject(FaceCollections);
  private readonly courses = inject(CourseProvider);
  private readonly messages = inject(MessageProvider);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);

  protected readonly classData = loaded({
    ask: ({ uniqueid, access_token }) => this.courses.getClassesData(uniqueid, access_token),
    onEnter: true,
    refused: 'back',
    title: this.texts.get('alerterror.error'),
  });

  protected readonly selectBatch = submission({
    ask: ({ uniqueid, access_token }, batch_id: string) =>
      this.messages.EmpStudentList(uniqueid, { batch_id, user: '1' }, access_token),
    title: this.texts.get('alerterror.error'),
    told: 'silent',
    leadsTo: async ({ total_users: stulist = [] }, batchId) => {
      const collectionName = await this.collections.collectionOf(batchId);
      await this.navigation.push('ImportedStudentListPage', { stulist, collectionName });
    },
  });
}
