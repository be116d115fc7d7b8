/*
 * Collects the fields of a memo and submits them, either as a new memo for several employees or as
 * a change to an existing one. The inputs `flag` and `data` decide which: `ngOnInit` copies an
 * existing memo into the field signals, and `Onsubmit` reads those signals again to build the
 * request. Both cases go through the same call and differ in status, memo id and employees.
 */
import { Component, type OnInit, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, choices, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { DateField } from '../../../components/date-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import type { EmployeeMemo, MemoEmployees } from '../../../services/admin-dashboard/memos';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';

type Employee = NonNullable<MemoEmployees['employee_ist']>[number];

/** Writes a memo about several employees, or changes one, whose employee is then chosen again. */
@Component({
  selector: 'app-admin-memo-create',
  imports: [ChoiceField, DateField, IonButton, IonContent, PageHeader, TextField, TextPipe],
  templateUrl: './admin-memo-create.html',
})
export class AdminMemoCreatePage implements OnInit {
  private readonly attsum = inject(AdminDashboardProvider);
  private readonly texts = inject(Texts);

  /** 0 for a new memo, 1 to change `data`. */
  readonly flag = input.required<0 | 1>();
  readonly data = input<EmployeeMemo>();

  /**
   * Both choices below are built from this one object, so they share a single loaded list of
   * employees while each keeps its own selection.
   */
  private readonly employees = {
    from: offered({ ask: ({ access_token }) => this.attsum.Uerlist(access_token) }),
    list: ({ employee_ist }: MemoEmployees) => employee_ist,
    option: ({ employee_id, employee_name }: Employee) => ({
      value: employee_id,
      label: employee_name,
    }),
  };
  protected readonly several = choices(this.employees);
  protected readonly one = choice(this.employees);
  protected readonly month_year = signal('');
  protected readonly no_of_memo_days = signal('');
  protected readonly amount = signal('');
  protected readonly reason = signal('');

  protected readonly Onsubmit = submission({
    ask: ({ access_token }) => {
      // Both the flag and a memo are needed for a change. Changing memo 7 sends status 2,
      // `memo_id` [7] and the one employee chosen; otherwise status 1 goes out with no memo id and
      // all the employees from `several`.
      const changed = this.flag() ? this.data() : undefined;
      const request = {
        status: changed ? 2 : 1,
        memo_id: changed ? [changed.memo_id] : [],
        employee_id: changed ? [this.one.id()] : this.several.ids(),
        month_year: this.month_year(),
        amount: this.amount(),
        no_of_memo_days: this.no_of_memo_days(),
        reason: this.reason(),
      } as const;
      return this.attsum.CreateMemo(request, access_token);
    },
    title: this.texts.get('alerterror.message_status'),
    leadsTo: 'back',
  });

  /**
   * Inputs are not yet set while the fields are initialised, and reading a required one then would
   * throw, so the memo is copied here. For a new memo the fields keep their initial values.
   */
  ngOnInit() {
    const memo = this.data();
    if (!this.flag() || !memo) return;
    this.month_year.set(memo.month_year);
    // The field's signal holds text, so the value is converted, for example 3 to '3'. The amount
    // is treated likewise.
    this.no_of_memo_days.set(String(memo.no_of_memo_days));
    this.amount.set(String(memo.amount));
    this.reason.set(memo.reason);
  }
}
