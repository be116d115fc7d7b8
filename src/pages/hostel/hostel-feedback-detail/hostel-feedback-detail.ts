/*
 * Shows one feedback entry in full, using only the object it is given, so it makes no request of
 * its own. The text keeps the line breaks the resident typed, through white-space: pre-line, and
 * overflow-wrap breaks long words that would not fit the card.
 */
import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { FileRow } from '../../../components/file-row';
import { PageHeader } from '../../../components/page-header';
import type { FoodFeedbackEntry } from '../../../services/hostel/food-feedback';
import { Stars } from '../stars';

/** What a resident says about a meal, in full. */
@Component({
  selector: 'app-hostel-feedback-detail',
  imports: [FileRow, IonContent, PageHeader, Stars],
  template: `
    <app-page-header [title]="passData().student_name" />

    <ion-content>
      <article class="app-card">
        <h2>{{ passData().title }}</h2>
        <div>
          <app-stars [value]="passData().ratings" />
          <span>{{ passData().date }}</span>
        </div>
        <strong>{{ passData().dish_names }}</strong>
        <app-file-row [address]="passData().attachments" />
        <p>{{ passData().feedback }}</p>
      </article>
    </ion-content>
  `,
  styles: `
    article {
      display: grid;
      gap: 12px;
      overflow-wrap: anywhere;
    }

    h2 {
      margin: 0;
      font-size: var(--velo-text-large);
      font-weight: 650;
    }

    div {
      display: flex;
      flex-wrap: wrap;
      gap: 4px 12px;
      justify-content: space-between;
      color: var(--velo-ink-soft);
    }

    p {
      margin: 0;
      padding-top: 12px;
      border-top: 1px solid var(--velo-line);
      white-space: pre-line;
    }
  `,
})
export class HostelFeedbackDetailPage {
  /**
   * HostelFeedbackPage pushes the entry under this same name, so the two must be renamed together.
   * A required input has no default, and reading it before it is set throws; it is therefore read
   * in the template, not in a constructor.
   */
  readonly passData = input.required<FoodFeedbackEntry>();
}
