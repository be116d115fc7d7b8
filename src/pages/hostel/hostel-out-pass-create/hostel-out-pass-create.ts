/*
 * Collects the times, the reason and the return date of an out pass and sends them as a new
 * request. The fields write into signals, which `upload` reads when it sends, and success leads
 * back to the page before. Employees also get a field for the student, filled from a list on the
 * server; for others that field is left out.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { DateField } from '../../../components/date-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { signedIn } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { HostelProvider } from '../../../services/hostel-provider';

/** Asks for an out pass: residents for themselves, employees for a student. */
@Component({
  selector: 'app-hostel-out-pass-create',
  imports: [ChoiceField, DateField, IonButton, IonContent, PageHeader, TextField, TextPipe],
  template: `
    <app-page-header [title]="'hostelfeedback.outpass' | text" />

    <ion-content>
      <form class="app-card app-form" (submit)="upload(); $event.preventDefault()">
        <app-date-field
          type="datetime-local"
          [label]="'hostelfeedback.from' | text"
          [(value)]="from_date"
        />
        <app-date-field
          type="datetime-local"
          [label]="'hostelfeedback.to' | text"
          [(value)]="to_date"
        />
        @if (isEmployee()) {
          <app-choice-field
            [placeholder]="'hostelOutPass.select_student' | text"
            [label]="'hostelOutPass.student_name' | text"
            [choice]="student"
          />
        }
        <app-text-field [label]="'hostelfeedback.reason' | text" [(value)]="reason" />
        <app-date-field [label]="'hostelOutPass.return_date' | text" [(value)]="return_date" />
        <ion-button type="submit" expand="block">{{ 'hostelfeedback.post' | text }}</ion-button>
      </form>
    </ion-content>
  `,
})
export class HostelOutPassCreatePage {
  private readonly dhostel = inject(HostelProvider);

  private readonly user = signedIn();
  /**
   * While no user is known, `?.` gives undefined and the comparison is false, so the student field
   * stays away until the session tells of an employee.
   */
  protected readonly isEmployee = computed(() => this.user()?.user_type === 'Employee');
  /**
   * The list of students depends on the same signal that shows the field, so both follow a change
   * of user together.
   */
  protected readonly student = choice({
    from: offered({
      params: this.isEmployee,
      ask: ({ uniqueid, access_token }) => this.dhostel.getStuList(uniqueid, access_token),
    }),
    list: ({ student_list }) => student_list,
    // The id is what gets sent and the name is what is shown, so two students with the same name
    // remain distinct entries.
    option: ({ student_id, student_name }) => ({ value: student_id, label: student_name }),
  });
  /**
   * These four signals are bound both ways to their fields and hold the form's state; they start
   * as '' and last as long as the page does.
   */
  protected readonly from_date = signal('');
  protected readonly to_date = signal('');
  protected readonly reason = signal('');
  /**
   * Its field has no `type`, unlike the two above that ask for `datetime-local`, so it takes
   * whatever form the date field has by default.
   */
  protected readonly return_date = signal('');

  protected readonly upload = submission({
    ask: ({ uniqueid: user_id, access_token }) => {
      // `user_id` is whoever sends the request and `student_id` the student picked. Without an
      // employee there is no field to pick in, and `student.id()` is then what an untouched choice
      // holds. `as const` at the end keeps the types of `status` and `outpass_id` at exactly '1'
      // and 0; otherwise they would widen to string and number.
      const request = {
        user_id,
        student_id: this.student.id(),
        from_date: this.from_date(),
        to_date: this.to_date(),
        reason: this.reason(),
        return_date: this.return_date(),
        status: '1',
        outpass_id: 0,
      } as const;
      return this.dhostel.createOP(request, access_token);
    },
    leadsTo: 'back',
  });
}
