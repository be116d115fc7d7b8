/*
 * Draws one class as a heading with a button for each section and reports the tapped section to
 * the parent, which does the navigating. A section counts as taken if isAny accepts its present or
 * its absent count; otherwise its button is disabled and a note replaces the two numbers.
 */
import { Component, input, output } from '@angular/core';
import { TextPipe } from '../../../core/texts';
import type { AdminAttendanceSummary } from '../../../services/admin-report/attendance';
import { isAny } from '../is-any';

/**
 * Derived from the service's reply, whose list may be missing, so that a change there shows up
 * here as a type error.
 */
export type Course = NonNullable<AdminAttendanceSummary['course_list']>[number];

/** The sections of a class, each with how many were present and absent. */
@Component({
  selector: 'app-class-summary',
  imports: [TextPipe],
  template: `
    <h2>{{ course().course_name }} ({{ course().hod_name }})</h2>
    @for (section of course().sections; track section.batch_id) {
      @let isTaken = isAny(section.present_students) || isAny(section.absent_students);
      <button type="button" [disabled]="!isTaken" (click)="opened.emit(section)">
        <span>
          <strong>{{ section.batch_name }}</strong>
          {{ section.employee_name }}
        </span>
        @if (isTaken) {
          <b class="present">{{ section.present_students }}</b>
          <b class="absent">{{ section.absent_students }}</b>
        } @else {
          {{ 'admin_attandence.NotTaken' | text }}
        }
      </button>
    }
  `,
  styleUrl: './class-summary.css',
})
export class ClassSummary {
  readonly course = input.required<Course>();
  readonly opened = output<Course['sections'][number]>();

  /**
   * Templates reach only members of the class, so the imported function needs this field.
   */
  protected readonly isAny = isAny;
}
