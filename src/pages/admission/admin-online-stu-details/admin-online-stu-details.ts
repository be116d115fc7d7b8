/*
 * Loads one enquiry or applicant by id and spreads the reply over two tabs, the profile in parts
 * and the status as one set of rows. Both tabs are computed from the same request, which is why
 * each carries a retry for that one loader. The flag handed over by the previous page decides
 * which call is made.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { TextPipe, Texts } from '../../../core/texts';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';

/** What is known of somebody who asks for a place, and how far the application has come. */
@Component({
  selector: 'app-admin-online-stu-details',
  imports: [Details, EmptyNote, IonContent, PageHeader, Tabs, TextPipe, TryAgain],
  template: `
    <app-page-header [title]="'Exam_Score_details.title1' | text" />
    <ion-content [scrollY]="false">
      <app-tabs [labels]="['profile.title' | text, 'emp_create_attendance.status' | text]">
        <section>
          @for (part of profile(); track $index) {
            <app-details class="app-card" [heading]="part.heading" [rows]="part.rows" />
          } @empty {
            @if (profile()) {
              <app-empty-note
                [text]="'admission.no_information_available' | text"
                icon="document"
              />
            }
          }
          <app-try-again [list]="getrepportdata" />
        </section>
        <section>
          @if (status().length) {
            <app-details class="app-card" [rows]="status()" />
          }
          <app-try-again [list]="getrepportdata" />
        </section>
      </app-tabs>
    </ion-content>
  `,
})
export class AdminOnlineStuDetailsPage {
  private readonly attend = inject(AdminDashboardProvider);
  private readonly texts = inject(Texts);

  readonly id = input.required<string>();
  readonly flag = input<string>();

  /**
   * The inputs are read inside ask and not while the field is set up, because a required input
   * throws when read before Angular has set it. Any flag other than 'Enquiry', a missing one
   * included, asks for an applicant.
   */
  protected readonly getrepportdata = loaded({
    ask: ({ access_token }) => {
      const request = { online_applicant_id: this.id() };
      return this.flag() === 'Enquiry'
        ? this.attend.Profileenquiry(request, access_token)
        : this.attend.Profileapplicant(request, access_token);
    },
    waiting: false,
  });
  /** Undefined until the server has answered. */
  protected readonly profile = computed(() => {
    // includes compares without converting: of the values 'A', '', 0 and '0', the rows of 'A' and
    // '0' remain. A part whose values are all empty keeps its heading with no rows under it. While
    // there is no reply the result stays undefined, so the template can hold back the note that
    // nothing is there.
    const reply = this.getrepportdata.value();
    return (
      reply &&
      entriesOf(reply.profile).map(({ heading, data }) => ({
        heading: this.texts.lookUp(heading),
        rows: entriesOf(data)
          // What was left empty comes as "" or as the number 0.
          .filter(({ value }) => ![0, ''].includes(value))
          .map(({ title, value }) => [title, value] as const),
      }))
    );
  });
  /**
   * Unlike profile, this does not tell waiting from empty: either way there are no rows, and the
   * template leaves out the card.
   */
  protected readonly status = computed(() =>
    entriesOf(this.getrepportdata.value()?.status).map(
      ({ title, value }) => [this.texts.lookUp(title), value] as const,
    ),
  );
}
