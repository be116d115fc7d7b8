/*
 * Sets up the four tabs of online admission and gives them one common source of data. The first
 * three tabs read the AdmissionLists provided here, while the payments tab asks for its own report
 * and takes just groups and type names from that source. Opening a tab goes through selectTab,
 * which clears the filters of the source behind it. The two pending lists are handed to
 * placeOfNewest in the order of the first two tabs, so a place in that array is also a place among
 * the tabs.
 */
import { Component, computed, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { placeOfNewest } from '../../../components/tabs/place-of-newest';
import { Tabs } from '../../../components/tabs/tabs';
import { TextPipe } from '../../../core/texts';
import { readMark } from '../../../services/read-mark';
import { AdmissionLists } from './admission-lists';
import { AdmissionPayments } from './admission-payments';
import { AdmissionReport } from './admission-report';
import { ApplicantList } from './applicant-list';

/** What families have sent in online: enquiries, applicants, figures and payments. */
@Component({
  selector: 'app-admin-online-admission',
  imports: [
    AdmissionPayments,
    AdmissionReport,
    ApplicantList,
    IonContent,
    PageHeader,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
  ],
  providers: [AdmissionLists],
  template: `
    <app-page-header [title]="'app.admission' | text" />
    <ion-content [scrollY]="false">
      <app-tabs
        [labels]="[
          'online-registration-details.Enquiry' | text,
          'admission_details.Applicant' | text,
          'admin.report' | text,
          'admin_fees_dashboard.collection' | text,
        ]"
        [newest]="newest()"
        (opened)="selectTab($event)"
      >
        <section><app-applicant-list flag="Enquiry" [(list)]="lists.enquiries" /></section>
        <section><app-applicant-list flag="Applicant" [(list)]="lists.applicants" /></section>
        <section><app-admission-report /></section>
        <section><app-admission-payments /></section>
      </app-tabs>
    </ion-content>
    <app-switch-institute />
  `,
})
export class AdminOnlineAdmissionPage {
  /**
   * Provided by this component, so the tabs below inject this same instance and it ends with the
   * page.
   */
  protected readonly lists = inject(AdmissionLists);
  /** Where the newest waits for an answer. */
  protected readonly newest = computed(() =>
    placeOfNewest(
      (['pending_enquiries', 'pending_applicants'] as const).map((list) =>
        this.lists.entriesAt(list).map(({ online_applicant_id }) => ({ id: online_applicant_id })),
      ),
    ),
  );
  /**
   * A required query throws when read before the view exists, so it is read in selectTab and not
   * in the constructor.
   */
  private readonly payments = viewChild.required(AdmissionPayments);

  constructor() {
    void readMark('admissioncount', '103')();
  }

  /**
   * Places count from 0, so 3 is the payments tab; places 0, 1 and 2 share one summary and are
   * cleared together. Moving a tab in the template means changing this number too.
   */
  protected selectTab(place: number) {
    if (place === 3) this.payments().clear();
    else this.lists.clear();
  }
}
