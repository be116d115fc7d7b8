/*
 * Shows the form for leave in the simple mode and sends it. The types on offer come from the
 * server, and the remaining entries sit in a draft shared with the fields component. On submit the
 * type and the draft's own list of required entries are checked together, then the application is
 * built from the current values and the page leads back.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { PageHeader } from '../../../components/page-header';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { LeaveProvider } from '../../../services/leave-provider';
import { LeaveDraft, LeaveFields } from '../leave-fields';

/** An employee asks for leave in the simple mode. */
@Component({
  selector: 'app-emp-leave-form',
  imports: [IonButton, IonContent, LeaveFields, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'emp_leave_form.title' | text" />

    <ion-content>
      <form class="app-card app-form" (submit)="onSubmit(); $event.preventDefault()">
        <app-leave-fields typed [type]="type" [leave]="leave" />
        <ion-button type="submit" expand="block">{{ 'Leave-apply.Sumbit' | text }}</ion-button>
      </form>
    </ion-content>
  `,
})
export class EmpLeaveFormPage {
  private readonly empLeave = inject(LeaveProvider);
  private readonly texts = inject(Texts);

  protected readonly leave = new LeaveDraft();
  /**
   * In this reply an entry's key is `id` and the list is `leave_types`; the compensation form
   * reads `leave_type_id` instead, so the two mappings cannot be exchanged.
   */
  protected readonly type = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) => this.empLeave.getLeaveData(uniqueid, access_token),
    }),
    list: ({ leave_types }) => leave_types,
    option: ({ id, leave_type }) => ({ value: id, label: leave_type }),
  });

  protected readonly onSubmit = submission({
    // A function and not a fixed list, so that the entries are read when they are checked and not
    // when the page is created. The draft decides which of its own entries belong to it.
    required: () => [this.type.id(), ...this.leave.required()],
    missing: [
      this.texts.get('message_create.titile1'),
      this.texts.get('message_create.//subTitle'),
    ],
    ask: ({ uniqueid, access_token }) => {
      const { reason, start, end, isHalfDay, half } = this.leave;
      // Close to the application for compensation, but with other keys: the type goes as
      // `employee_leave_types_id` and the chosen half as `half`, not as `type`.
      const application = {
        employee_leave_types_id: this.type.id(),
        reason: reason(),
        is_half_day: isHalfDay() ? '1' : '0',
        half: half(),
        start_date: start(),
        end_date: end(),
      } as const;
      // The user's id travels beside the application, not inside it.
      return this.empLeave.leaveRequest(application, uniqueid, access_token);
    },
    title: this.texts.get('emp_leave_form.aler'),
    leadsTo: 'back',
  });
}
