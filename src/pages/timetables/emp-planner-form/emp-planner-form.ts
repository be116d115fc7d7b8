import { Component, type OnInit, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PageHeader } from '../../../components/page-header';
import { classWords } from '../../../core/class-words';
import { today } from '../../../core/dates';
import { Navigation } from '../../../core/navigation';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type PlannerEntry, PlannerProvider } from '../../../services/planner-provider';
import { PlanFields, WrittenPlan } from '../plan-fields';

/** An employee writes a plan, or changes one. */
@Component({
  selector: 'app-emp-planner-form',
  imports: [ChoiceField, IonButton, IonContent, PageHeader, PlanFields, TextPipe],
  templateUrl: './emp-planner-form.html',
  styleUrl: './emp-planner-form.css',
})
export class EmpPlannerFormPage implements OnInit {
  private readonly dplanner = inject(PlannerProvider);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);

  /** The plan to change; without one a new plan is written. */
  readonly firstPassed = input<PlannerEntry>();

  protected readonly words = classWords();
  protected readonly plan = new WrittenPlan('tell');
  /** A plan that has begun keeps its start. */
  protected readonly earliest = computed(() => {
    const start = this.firstPassed()?.start_date;
    return start && start < today() ? start : today();
  });

  private readonly electives = offered({
    params: () => this.plan.subject.id(),
    ask: ({ uniqueid, access_token }, subject) =>
      this.dplanner.getEmployeePlannerElective(uniqueid, subject, access_token),
  });
  protected readonly elective = choice({
    from: this.electives,
    list: ({ subjects }) => subjects,
    option: ({ id, name }) => ({ value: id, label: name }),
  });
  /** When the list did not come, there may be some: its field asks again. */
  protected readonly mayHaveElectives = computed(
    () => !!this.elective.options().length || this.electives.state() === 'failed',
  );

  protected readonly isComplete = computed(() => {
    // Read in any case: another section clears it, also while its field is gone.
    const elective = this.elective.id();
    const keepsSubject = this.plan.subject.id() === String(this.firstPassed()?.subject_id);
    return (
      this.plan.isComplete() &&
      // Whoever changes something else need not wait for the electives.
      (keepsSubject || this.electives.state() !== 'waiting') &&
      (!this.mayHaveElectives() || !!this.firstPassed() || !!elective)
    );
  });

  protected readonly save = submission({
    ask: ({ uniqueid, access_token }) => {
      const [draft, elective_subject] = [this.plan.draft(), this.elective.id()];
      const changed = this.firstPassed();
      if (changed) {
        const plan = { ...draft, teacher: '', elective_subject };
        return this.dplanner.updatePlanner(plan, uniqueid, changed.id, access_token);
      }
      const plan = elective_subject ? { ...draft, elective_subject } : draft;
      return this.dplanner.createPlanner(plan, uniqueid, access_token);
    },
    title: this.texts.get('emp_planner_form.aler'),
    leadsTo: () => this.navigation.popTo('PlannerPage'),
  });

  ngOnInit() {
    const plan = this.firstPassed();
    if (plan) this.plan.startWith(plan);
  }
}
