/*
 * Lets an existing plan be edited and sends it back under its own id. The passed plan is copied
 * into the form's plan object on initialisation, the fields work on that object, and saving takes
 * a draft from it. Nothing here checks for completeness before the request.
 */
import { Component, type OnInit, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type PlannerEntry, PlannerProvider } from '../../../services/planner-provider';
import { PlanFields, WrittenPlan } from '../plan-fields';

/** Changes a plan as it stands: the institute judges what is missing. */
@Component({
  selector: 'app-emp-planner-update-form',
  imports: [IonButton, IonContent, PageHeader, PlanFields, TextPipe],
  templateUrl: './emp-planner-update-form.html',
  styleUrl: './emp-planner-update-form.css',
})
export class EmpPlannerUpdateFormPage implements OnInit {
  private readonly dplanner = inject(PlannerProvider);
  private readonly texts = inject(Texts);

  readonly firstPassed = input.required<PlannerEntry>();

  /**
   * Empty until ngOnInit fills it, since a required input cannot be read yet while fields are
   * initialised.
   */
  protected readonly plan = new WrittenPlan('silent');

  protected readonly update = submission({
    // The draft is taken at the moment of saving, so it holds the latest edits, while the id comes
    // from the plan that was passed in.
    ask: ({ uniqueid, access_token }) =>
      this.dplanner.updatePlanner(this.plan.draft(), uniqueid, this.firstPassed().id, access_token),
    title: this.texts.get('emp_planner_form.aler'),
    leadsTo: 'back',
  });

  ngOnInit() {
    this.plan.startWith(this.firstPassed());
  }
}
