import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { PageHeader } from '../../../components/page-header';
import { Picture } from '../../../components/picture';
import { TextPipe } from '../../../core/texts';
import type { VisitorEntry } from '../../../services/visitor-provider';

/** One visit in full, as its list has it. */
@Component({
  selector: 'page-individual-visitor',
  imports: [Details, IonContent, PageHeader, Picture, TextPipe],
  template: `
    <app-page-header [title]="'visitor.Visitor_Details' | text" />
    <ion-content>
      @let visit = details();
      <app-picture [address]="visit.visitor_image" placeholder="assets/imgs/default.png" />
      <app-details
        class="app-card"
        [rows]="[
          ['visitor.unique_visitor_no' | text, visit.unique_visitor_no],
          isThere(visit.visit_category_name) && [
            'visitor.category1' | text,
            visit.visit_category_name,
          ],
          ['visitor.visited1' | text, visit.visitor_name],
          ['visitor.person' | text, visit.visiting_person],
          ['visitor.mobile_no' | text, visit.mobile_no],
          ['visitor.from' | text, visit.from],
          ['visitor.purpose' | text, visit.purpose],
          ['visitor.gate_name1' | text, visit.gate_name],
          ['visitor.date' | text, visit.date],
          isThere(visit.in_time) && ['visitor.in_time' | text, visit.in_time],
          isThere(visit.out_time) && ['visitor.out_time' | text, visit.out_time],
          visit.vehicle_details !== '' &&
            visit.vehicle_details !== 0 && [
              'visitor.vehicle_details' | text,
              visit.vehicle_details,
            ],
          ['visitor.no_of_visitor' | text, visit.no_of_visitor],
        ]"
      />
    </ion-content>
  `,
  styles: `
    app-picture {
      display: block;
      width: 132px;
      margin: 24px auto 8px;
    }
  `,
})
export class IndividualVisitorPage {
  readonly details = input.required<VisitorEntry>();

  /** An empty text is there. */
  protected readonly isThere = (value: unknown) => value !== null && value !== undefined;
}
