/*
 * Lists the employee's sections and, on a tap, fetches the students of one and opens the import
 * screen with them. The enrolling itself does not happen here: the next screen receives the
 * students and the name of the section's face collection. Since the fetch takes time, the page
 * checks before going on that it is still in front.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { Alerts } from '../../../core/alerts';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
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
  private readonly alerts = inject(Alerts);
  private readonly collections = inject(FaceCollections);
  private readonly courses = inject(CourseProvider);
  private readonly messages = inject(MessageProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /**
   * Remembered at construction, to be compared with the current screen after the wait in
   * selectBatch.
   */
  private readonly screen = this.navigation.here();

  protected readonly classData = loaded({
    ask: ({ uniqueid, access_token }) => this.courses.getClassesData(uniqueid, access_token),
    onEnter: true,
    refused: 'back',
    title: this.texts.get('alerterror.error'),
  });

  protected readonly selectBatch = once(async (batch_id: string) => {
    const { uniqueid, access_token } = await this.session.user();
    // The result may be empty, so it is tested before its status is read.
    const reply = await this.server.call(() =>
      this.messages.EmpStudentList(uniqueid, { batch_id, user: '1' }, access_token),
    );
    // Who has left the list wants no import any more.
    if (!reply || this.navigation.here() !== this.screen) return;
    // A refusal shows the server's own message and stops before the collection's name is looked
    // up.
    if (reply.status !== '200') {
      return this.alerts.show(this.texts.get('alerterror.error'), reply.message);
    }
    const collectionName = await this.collections.collectionOf(batch_id);
    // A section without students still opens the next screen, with an empty list in place of a
    // missing one.
    const stulist = reply.total_users ?? [];
    await this.navigation.push('ImportedStudentListPage', { stulist, collectionName });
  });
}
