/*
 * Shows one holiday's data and lets its status be switched from the same card. The rows and the
 * switch read the same input, so the page loads nothing itself. A tap on the switch hands the
 * holiday and the wanted state to the shared status action, and the switch is disabled while that
 * action reports this holiday's id as out.
 */
import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Detail, Details } from '../../../components/details';
import { OnOff } from '../../../components/on-off';
import { PageHeader } from '../../../components/page-header';
import { TextPipe } from '../../../core/texts';
import type { NationalHoliday } from '../../../services/institute-setup-provider';
import { holidaySwitch } from '../holiday-switch';

/** A holiday, and whether it counts. */
@Component({
  selector: 'app-admin-national-holidate-update-details',
  imports: [Detail, Details, IonContent, OnOff, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'admin_academicmanagent.title3' | text" />

    <ion-content>
      <app-details
        class="app-card"
        [rows]="[
          ['admin_academicmanagent.name' | text, detail().national_holiday_name],
          ['admin_academicmanagent.date' | text, detail().national_holiday_date],
          ['admin_academicmanagent.remarks' | text, detail().national_holiday_remarks],
          ['admin_academicmanagent.created' | text, detail().created_at],
          ['admin_academicmanagent.createdby' | text, detail().created_by],
          ['admin_academicmanagent.updatedat' | text, detail().updated_at],
          ['admin_academicmanagent.updateby' | text, detail().updated_by],
        ]"
      >
        <div [appDetail]="'admin_academicmanagent.status' | text">
          <app-on-off
            [label]="'admin_academicmanagent.status' | text"
            [state]="detail().active"
            [disabled]="changeStatus.isOut(detail().national_holiday_id)"
            (asked)="changeStatus(detail(), $event)"
          />
        </div>
      </app-details>
    </ion-content>
  `,
})
export class AdminNationalHolidateUpdateDetailsPage {
  /**
   * Required, because the template reads its fields and its id without a check.
   */
  readonly detail = input.required<NationalHoliday>();

  /**
   * The list of holidays gives the same helper its list as source; this page has none and names
   * only the way back.
   */
  protected readonly changeStatus = holidaySwitch({ leadsTo: 'back' });
}
