/*
 * Collects an application for leave in the advance mode: a draft, a type, two flags and the
 * substitutes named in a separate chooser. `Popover` opens the chooser with the dates and the
 * names confirmed so far, and stores its answer in `confirmed`. `substitutes` narrows that to the
 * present dates, and `onSubmit` sends the narrowed list. While nobody is confirmed, `nobody`
 * supplies the data instead, and its value depends on whether the chooser was opened or the
 * substitutes were dropped.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { CheckField } from '../../../components/check-field';
import { PageHeader } from '../../../components/page-header';
import { Alerts } from '../../../core/alerts';
import { Navigation } from '../../../core/navigation';
import { askBeforeLosing } from '../../../core/entered';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type AdvanceLeaveApplication, LeaveProvider } from '../../../services/leave-provider';
import { LeaveDraft, LeaveFields } from '../leave-fields';
import { daysOf } from '../moments';
import type { NamedSubstitute } from '../named-substitute';

/** An employee asks for leave, and names colleagues for the lessons that fall into it. */
@Component({
  selector: 'app-emp-leave-new-create',
  imports: [CheckField, IonButton, IonContent, LeaveFields, PageHeader, TextPipe],
  templateUrl: './emp-leave-new-create.html',
})
export class EmpLeaveNewCreatePage {
  private readonly alerts = inject(Alerts);
  private readonly empLeave = inject(LeaveProvider);
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);

  protected readonly leave = new LeaveDraft();
  protected readonly type = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) => this.empLeave.getEmpNewLeaveData(uniqueid, access_token),
    }),
    list: ({ leave_type_list }) => leave_type_list,
    option: ({ leave_type_id, leave_type }) => ({ value: leave_type_id, label: leave_type }),
  });
  protected readonly isCompensatory = signal(false);
  protected readonly isEmergency = signal(false);

  /** As confirmed in the chooser, whatever the dates were then. */
  private readonly confirmed = signal<readonly NamedSubstitute[]>([]);
  /** What goes to the institute as long as nobody was named. */
  private readonly nobody = signal<AdvanceLeaveApplication['data']>([{}]);
  /** Nobody is asked for a day outside the leave. */
  protected readonly substitutes = computed(() => {
    // With names for the 4th and 5th, ending the leave on the 4th leaves one of them. `confirmed`
    // is not touched, so moving the end back to the 5th brings the other back.
    const days = new Set(daysOf(this.leave.start(), this.leave.end()));
    return this.confirmed().filter(({ day }) => days.has(day));
  });

  protected readonly onSubmit = submission({
    required: this.leave.required,
    missing: [
      this.texts.get('message_create.titile1'),
      this.texts.get('message_create.//subTitle'),
    ],
    ask: ({ uniqueid, access_token }) => {
      const { reason, start, end, isHalfDay, half } = this.leave;
      // Flags go as the numbers 1 and 0 here, and `type` is the chosen half, or 0 without one. For
      // `data` the test is on `confirmed`: if names exist but all lie outside the dates, an empty
      // list goes, not `nobody`.
      const application: AdvanceLeaveApplication = {
        user_id: uniqueid,
        type: half() || 0,
        is_half_day: isHalfDay() ? 1 : 0,
        emergency_leave: this.isEmergency() ? 1 : 0,
        compensatory_leave: this.isCompensatory() ? 1 : 0,
        leave_type_id: this.type.value()?.leave_type_id ?? '',
        reason: reason(),
        start_date: start(),
        end_date: end(),
        data: this.confirmed().length
          ? this.substitutes().map(({ selection }) => selection)
          : this.nobody(),
      };
      return this.empLeave.ApplyLeave(application, access_token);
    },
    title: this.texts.get('message_create.aler'),
    // This empties `substitutes` as well, so the question set up in the constructor no longer
    // applies once the application is accepted.
    accepted: () => this.confirmed.set([]),
    leadsTo: 'back',
  });

  constructor() {
    askBeforeLosing(() => this.substitutes().length > 0);
  }

  /** Such a leave has no substitutes: whoever was named is dropped. */
  protected dropSubstitutes() {
    this.confirmed.set([]);
    // An empty list, unlike the start, where the list holds one empty entry.
    this.nobody.set([]);
  }

  protected async Popover() {
    const [Startdate, Enddate] = [this.leave.start(), this.leave.end()];
    // The chooser works out its days from both dates, so it is not opened without them.
    if (!Startdate || !Enddate) {
      await this.alerts.show(
        this.texts.get('message_create.titile2'),
        this.texts.get('message_create.//subTitle1'),
      );
      return;
    }
    // All confirmed names go along, even those outside the present dates. The chooser tests only
    // the days it loads, so the others come back unchanged with its answer.
    const chosen = await this.navigation.openModal('EmpLeaveNewCreatePopoverPage', {
      data: { Startdate, Enddate },
      confirmed: this.confirmed(),
    });
    // Without an answer, those confirmed before stay.
    if (chosen) this.confirmed.set(chosen);
    // Reached however the chooser was closed. From here on, an application with nobody confirmed
    // carries undefined as its `data`.
    this.nobody.set(undefined);
  }
}
