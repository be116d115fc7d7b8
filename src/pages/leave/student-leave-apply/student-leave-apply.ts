/*
 * Lets a student fill in and send an application for leave. `LeaveFields` writes what is entered
 * into the shared `leave` draft, and `type` holds the choice among the leave types that the server
 * offers. On submit, `onSubmit` reads both and sends them, then leads back.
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

/** A student asks for leave. */
@Component({
  selector: 'app-student-leave-apply',
  imports: [IonButton, IonContent, LeaveFields, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'emp_leaves.apply' | text" />

    <ion-content>
      <form class="app-card app-form" (submit)="onSubmit(); $event.preventDefault()">
        <app-leave-fields wholeDays [type]="type" [leave]="leave" />
        <ion-button type="submit" expand="block">{{ 'Leave-apply.Sumbit' | text }}</ion-button>
      </form>
    </ion-content>
  `,
})
export class StudentLeaveApplyPage {
  private readonly empLeave = inject(LeaveProvider);
  private readonly texts = inject(Texts);

  /**
   * Has to be created before `onSubmit`, which takes `leave.required` while the page is being
   * constructed. The draft's half-day signals stay untouched, as `wholeDays` hides that field.
   */
  protected readonly leave = new LeaveDraft();
  protected readonly type = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) =>
        this.empLeave.stuLeaveTypes({ user_id: uniqueid }, access_token),
      refused: 'tell',
    }),
    list: ({ stu_leave_types }) => stu_leave_types,
    option: ({ id, leave_type_name }) => ({ value: id, label: leave_type_name }),
  });

  protected readonly onSubmit = submission({
    required: this.leave.required,
    missing: [this.texts.get('Leave-apply.Warning'), ''],
    // The signals are read only when the request is made, so it carries what the form holds at
    // that moment.
    ask: ({ uniqueid, access_token }) => {
      const data = {
        user_id: uniqueid,
        leave_type_id: this.type.id(),
        reason: this.leave.reason(),
        start_date: this.leave.start(),
        end_date: this.leave.end(),
      };
      // The application goes nested under `data`, unlike the request for the leave types, which
      // has `user_id` at the top.
      return this.empLeave.stuApplyLeave({ data }, access_token);
    },
    leadsTo: 'back',
  });
}
