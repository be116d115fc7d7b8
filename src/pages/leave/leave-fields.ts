import { Component, booleanAttribute, input, signal } from '@angular/core';
import type { Choice } from '../../components/choice/choice';
import { ChoiceField } from '../../components/choice/choice-field';
import { DateField } from '../../components/date-field';
import { HalfDayField } from '../../components/half-day-field';
import { TextField } from '../../components/text-field';
import { today } from '../../core/dates';
import { TextPipe } from '../../core/texts';

/** An application for leave as it is being filled in. Whether it makes sense, the institute judges. */
export class LeaveDraft {
  readonly reason = signal('');
  readonly start = signal('');
  readonly end = signal('');
  readonly isHalfDay = signal(false);
  /** "1" morning, "2" afternoon. It stays when the half day is taken back. */
  readonly half = signal('');

  readonly required = () => [this.reason(), this.start(), this.end()];

  /** As `app-half-day-field` tells it. */
  chooseHalf(half: string) {
    this.isHalfDay.set(half !== '0');
    if (half && half !== '0') this.half.set(half);
  }
}

/**
 * What every application for leave asks for, whoever applies. What is placed inside stands below the
 * dates, or with `beforeDates` above them:
 *
 *     <app-leave-fields [type]="type" [leave]="leave" />
 */
@Component({
  selector: 'app-leave-fields',
  imports: [ChoiceField, DateField, HalfDayField, TextField, TextPipe],
  template: `
    <app-choice-field
      [label]="'emp_leave_form.Leave_Type' | text"
      [placeholder]="'emp_leave_form.placeholder' | text"
      [required]="typed()"
      [choice]="type()"
    />
    <app-text-field
      lines="2"
      required
      [label]="'emp_leave_form.Reason' | text"
      [(value)]="leave().reason"
    />
    <ng-content select="[beforeDates]" />
    <app-date-field
      required
      [label]="'emp_leave_form.Start_Date' | text"
      [min]="today"
      [(value)]="leave().start"
    />
    <app-date-field
      required
      [label]="'emp_leave_form.End_Date' | text"
      [min]="earliestEnd()"
      [(value)]="leave().end"
    />
    <ng-content />
    @if (!wholeDays()) {
      <app-half-day-field
        [label]="'emp_create_attendance_popover.Is_Half_Day' | text"
        [value]="leave().isHalfDay() ? leave().half() : '0'"
        (valueChange)="leave().chooseHalf($event)"
      />
    }
  `,
  styles: `
    /* The fields belong to the form. */
    :host {
      display: contents;
    }
  `,
})
export class LeaveFields {
  readonly type = input.required<Choice<unknown>>();
  readonly leave = input.required<LeaveDraft>();
  /** Marks the leave type as required. */
  readonly typed = input(false, { transform: booleanAttribute });
  /** Half a day can't be had. */
  readonly wholeDays = input(false, { transform: booleanAttribute });

  protected readonly today = today();
  readonly earliestEnd = input(this.today);
}
