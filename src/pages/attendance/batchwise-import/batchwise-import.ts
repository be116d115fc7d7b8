import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { PageHeader } from '../../../components/page-header';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { TextPipe } from '../../../core/texts';
import { FaceCollections } from '../../../services/cloud/face-collections';
import type { ClassSectionItem } from '../../../services/course-provider';
import { SectionLists } from '../section-lists';

/** The sections of the employee. A tap enrols the faces of all students of one. */
@Component({
  selector: 'app-batchwise-import',
  imports: [IonContent, IonIcon, IonItem, IonLabel, IonList, PageHeader, TextPipe],
  templateUrl: './batchwise-import.html',
})
export class BatchwiseImportPage {
  private readonly collections = inject(FaceCollections);
  private readonly lists = inject(SectionLists);
  private readonly navigation = inject(Navigation);

  protected readonly classData = signal<readonly ClassSectionItem[]>([]);

  constructor() {
    this.navigation.onEnter(() => void this.getClass());
  }

  protected readonly selectBatch = once(async (batchId: string) => {
    const reply = await this.lists.getEmpStudentList(batchId, { failure: 'stay' });
    if (reply?.status !== '200') return;
    await this.navigation.push('ImportedStudentListPage', {
      stulist: reply.total_users ?? [],
      collectionName: await this.collections.collectionOf(batchId),
    });
  });

  private async getClass() {
    const reply = await this.lists.getClass();
    if (reply) this.classData.set(reply.data ?? []);
  }
}
