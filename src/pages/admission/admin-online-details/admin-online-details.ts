/*
 * Shows the names from one of two lists that the caller hands over, without asking the server. The
 * flag picks the list, and unroll feeds it to the template.
 */
import { Component, computed, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { TextPipe } from '../../../core/texts';

/**
 * The name is all this page reads of an applicant, so entries with more fields fit as well.
 */
type Applicants = readonly { applicant_name: string }[];

/** The names of those who wait ("PE") or who have a place ("AC"). */
@Component({
  selector: 'app-admin-online-details',
  imports: [IonContent, ListEnd, PageHeader, RecordCard, TextPipe],
  template: `
    <app-page-header [title]="'admin_student_dashboard.header1' | text" />
    <ion-content>
      @for (applicant of rows.shown(); track $index) {
        <app-record-card [title]="applicant.applicant_name" />
      }
      <app-list-end [list]="rows" />
    </ion-content>
  `,
})
export class AdminOnlineDetailsPage {
  readonly flag = input<string>();
  readonly approved = input<Applicants>();
  readonly pendinglist = input<Applicants>();

  /**
   * 'AC' gives the approved and 'PE' the pending. Any other flag, or none, gives undefined, even
   * if lists were passed.
   */
  private readonly data = computed(() => {
    if (this.flag() === 'AC') return this.approved();
    return this.flag() === 'PE' ? this.pendinglist() : undefined;
  });
  protected readonly rows = unroll(() => this.data());
}
