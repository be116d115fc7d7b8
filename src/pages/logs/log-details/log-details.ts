/*
 * Shows one student log entry: author, category and date as rows, then the complaint as formatted
 * text. It loads nothing itself and depends wholly on the entry passed in when the page is opened.
 */
import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Detail, Details } from '../../../components/details';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { PageHeader } from '../../../components/page-header';
import { TextPipe } from '../../../core/texts';
import type { StudentLogEntry } from '../../../services/log-provider';

/** A note about a student in full, for the student and the guardians. */
@Component({
  selector: 'app-log-details',
  imports: [Detail, Details, FormattedText, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header ofChild [title]="'log.log_details' | text" />
    <ion-content>
      <app-details
        small
        class="app-card"
        [rows]="[
          ['parentcomplaintdetail.created_by' | text, log().created_by],
          ['log.cat_name' | text, log().category],
          ['message_create.date' | text, log().date],
        ]"
      >
        <div plain [appDetail]="'log.complaint' | text">
          <app-formatted-text [html]="log().complaint" />
        </div>
      </app-details>
    </ion-content>
  `,
  styles: `
    [plain] {
      margin-block: 6px;
    }
  `,
})
export class LogDEtailsPage {
  /**
   * The template reads this for every row without a fallback. Angular throws when a required input
   * is read before it is set, so whoever opens the page has to pass the entry.
   */
  readonly log = input.required<StudentLogEntry>();
}
