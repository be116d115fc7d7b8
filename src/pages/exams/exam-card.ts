/*
 * Shows one exam as a card with its type, its weight if there is one, and up to two buttons. It
 * opens nothing itself: a tap emits scheduleOpened or marksOpened, and the page around it goes on
 * from there.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { Details } from '../../components/details';
import { RecordCard } from '../../components/record-card/record-card';
import { TextPipe } from '../../core/texts';

/**
 * An exam, with the way to its schedule and to its marks. A way is open for "Yes", closed for "No",
 * and left out for anything else. What is placed inside stands above them.
 */
@Component({
  selector: 'app-exam-card',
  imports: [Details, IonButton, RecordCard, TextPipe],
  template: `
    <app-record-card [title]="name()">
      <ng-content />
      <app-details
        [rows]="[
          hasWeight() && ['emp_exam_details.weight' | text, weightage()],
          ['emp_exam_details.exam_type' | text, examType()],
        ]"
      />
      <div class="ways">
        @if (schedule() === 'Yes' || schedule() === 'No') {
          <ion-button
            fill="outline"
            [disabled]="schedule() === 'No'"
            (click)="scheduleOpened.emit()"
          >
            {{ 'emp_exam_details.view_schedule' | text }}
          </ion-button>
        }
        @if (marks() === 'Yes' || marks() === 'No') {
          <ion-button [disabled]="marks() === 'No'" (click)="marksOpened.emit()">
            {{ 'emp_exam_details.mark_list' | text }}
          </ion-button>
        }
      </div>
    </app-record-card>
  `,
  styles: `
    .ways {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(8em, 1fr));
      gap: 12px;
      margin-top: 10px;
    }
  `,
})
export class ExamCard {
  readonly name = input.required<string>();
  readonly weightage = input<string | number | null>();
  readonly examType = input<string>();
  /**
   * Compared exactly, so "yes" in small letters leaves the button out.
   */
  readonly schedule = input<string>();
  readonly marks = input<string>();
  /**
   * Carries no value: the page has to know from the card's place in its own template which exam is
   * meant.
   */
  readonly scheduleOpened = output();
  readonly marksOpened = output();

  /**
   * A weight of 0 counts and is shown; null, undefined and "" leave the row out.
   */
  protected readonly hasWeight = computed(() => (this.weightage() ?? '') !== '');
}
