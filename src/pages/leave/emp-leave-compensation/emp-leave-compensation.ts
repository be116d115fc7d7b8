/*
 * Shows a form for compensatory leave and sends what was entered. The types on offer come from the
 * server through `type`, while the other entries live in one draft that the fields component
 * shares with this page. On submit both are read and joined into one application, and after that
 * the page goes back two screens if it is still the current one.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { PageHeader } from '../../../components/page-header';
import { Navigation } from '../../../core/navigation';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { LeaveProvider } from '../../../services/leave-provider';
import { LeaveDraft, LeaveFields } from '../leave-fields';

/** An employee asks for days off in return for others. The institute alone checks what is entered. */
@Component({
  selector: 'app-emp-leave-compensation',
  imports: [IonButton, IonContent, LeaveFields, PageHeader, TextPipe],
  template: `
    <app-page-header
      [title]="'emp_leave_form.title' | text"
      [about]="'Leave Create.compensation' | text"
    />

    <ion-content>
      <form class="app-card app-form" (submit)="onSubmit(); $event.preventDefault()">
        <app-leave-fields [type]="type" [leave]="leave" />
        <ion-button type="submit" expand="block">{{ 'Leave-apply.Sumbit' | text }}</ion-button>
      </form>
    </ion-content>
  `,
})
export class EmpLeaveCompensationPage {
  private readonly empLeave = inject(LeaveProvider);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);
  /**
   * Taken once, while the page is created, to be compared later with the screen that is current by
   * then.
   */
  private readonly screen = this.navigation.here();

  protected readonly leave = new LeaveDraft();
  protected readonly type = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) =>
        this.empLeave.getCompensationLeaveData(uniqueid, access_token),
    }),
    // The reply's list and the keys of its entries are named here, so a change in the reply's
    // shape is met in these two functions.
    list: ({ compensatory_leave_list }) => compensatory_leave_list,
    option: ({ leave_type_id, leave_type }) => ({ value: leave_type_id, label: leave_type }),
  });

  protected readonly onSubmit = submission({
    ask: ({ access_token }) => {
      // The draft's members are functions. They are called only while the application is built, so
      // it carries the entries as they stand at that moment.
      const { reason, start, end, isHalfDay, half } = this.leave;
      // The half-day flag goes as the text '1' or '0', and `type` holds which half, not the type
      // of leave, which is `leave_type_id`.
      const application = {
        leave_type_id: this.type.id(),
        reason: reason(),
        is_half_day: isHalfDay() ? '1' : '0',
        type: half(),
        start_date: start(),
        end_date: end(),
      } as const;
      return this.empLeave.applyCompensation(application, access_token);
    },
    title: this.texts.get('emp_leave_form.aler'),
    // Past the list of leave, too.
    leadsTo: async () => {
      // The user may have moved on before the answer came. Going back two screens from there would
      // close screens that have nothing to do with this form.
      if (this.navigation.here() === this.screen) await this.navigation.pop(2);
    },
  });
}
