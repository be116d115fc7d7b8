/*
 * Shows one document category with its name, its creation and its last update, for reading only.
 * The category comes in whole as an input, so the page makes no request, and a new input value
 * redraws the rows.
 */
import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { TextPipe } from '../../../core/texts';
import type { DocumentCategory } from '../../../services/institute-setup-provider';

/** A document category, and who wrote it. */
@Component({
  selector: 'app-admin-document-update-details',
  imports: [Details, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'document.view' | text" />

    <ion-content>
      <app-details
        class="app-card"
        [rows]="[
          ['document.cat' | text, detail().doc_category_name],
          ['document.cre_at' | text, detail().created_at],
          ['document.cre_by' | text, detail().created_by],
          ['document.upd_at' | text, detail().updated_at],
          ['document.upd_by' | text, detail().updated_by],
        ]"
      />
    </ion-content>
  `,
})
export class AdminDocumentUpdateDetailsPage {
  /**
   * Required, because the rows read its fields without a check.
   */
  readonly detail = input.required<DocumentCategory>();
}
