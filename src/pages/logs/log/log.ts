/*
 * Loads the notes about the signed-in student and lists each as a card with author, date and
 * category. Tapping a card passes that entry on to the details page, so it is not fetched again.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { LogProvider, type StudentLogEntry } from '../../../services/log-provider';

/** What teachers have noted about a student, for the student. */
@Component({
  selector: 'app-log',
  imports: [EmptyNote, IonContent, PageHeader, RecordCard, TextPipe],
  template: `
    <app-page-header [title]="'log.title' | text" />
    <ion-content>
      @for (log of logList.value()?.log_list; track $index) {
        <app-record-card [title]="log.created_by" [aside]="log.date" (opened)="logDetails(log)">
          <span>{{ log.category }}</span>
        </app-record-card>
      }
      @if (logList.value()?.status === '400') {
        <app-empty-note [text]="'log.no_logs' | text" icon="ios-chatbubbles" />
      }
    </ion-content>
  `,
})
export class LogPage {
  private readonly dlog = inject(LogProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  /**
   * The template tells "no notes" by the status "400" in the reply, not by the length of
   * `log_list`. A reply with another status and an empty list shows neither cards nor the empty
   * note.
   */
  protected readonly logList = loaded({
    ask: ({ uniqueid, access_token }) => this.dlog.getLogData(uniqueid, access_token),
    offline: () => this.server.showOffline(),
    crash: ['error in log', 'getlog'],
  });

  /**
   * `log` is the very object from the loaded list, and it has to be complete, because the details
   * page reads its fields directly.
   */
  protected logDetails(log: StudentLogEntry) {
    return this.server.whenOnline(() => this.navigation.push('LogDEtailsPage', { log }));
  }
}
