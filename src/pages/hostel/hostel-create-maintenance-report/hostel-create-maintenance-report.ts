/*
 * Takes a subject and a description of the fault and posts them under the signed-in user's id. The
 * two text fields write straight into signals, which are read when the request is built. The form
 * calls upload itself and cancels the browser's own submit, which would otherwise reload the app.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { HostelProvider } from '../../../services/hostel-provider';

/** Reports something broken. */
@Component({
  selector: 'app-hostel-create-maintenance-report',
  imports: [IonButton, IonContent, PageHeader, TextField, TextPipe],
  template: `
    <app-page-header [title]="'hostel.Create Report' | text" />

    <ion-content>
      <form class="app-card app-form" (submit)="upload(); $event.preventDefault()">
        <app-text-field required [label]="'hostel.subject' | text" [(value)]="subject" />
        <app-text-field
          required
          lines="3"
          [placeholder]="'general.your_message' | text"
          [label]="'hostel.Issue' | text"
          [(value)]="issue"
        />
        <ion-button type="submit" expand="block">{{ 'hostelfeedback.post' | text }}</ion-button>
      </form>
    </ion-content>
  `,
})
export class HostelCreateMaintenanceReportPage {
  private readonly dhostel = inject(HostelProvider);

  protected readonly subject = signal('');
  protected readonly issue = signal('');

  /** The institute judges whether it is complete. */
  protected readonly upload = submission({
    ask: ({ uniqueid: user_id, access_token }) => {
      // Built inside ask, so it holds the text as it is at sending. An untouched form yields ""
      // for both subject and issue, and the answer to that is left to the server.
      const report = { user_id, subject: this.subject(), issue: this.issue() };
      return this.dhostel.postHostelMaintenance(report, access_token);
    },
    leadsTo: 'back',
  });
}
