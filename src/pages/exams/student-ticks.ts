/*
 * Draws a checkbox for each student and keeps the ticked ids in a two-way bound model. A change
 * builds a new list in onChange and hands it to the function that entered() made for the model.
 */
import { Component, input, model } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { entered } from '../../core/entered';
import { TextPipe } from '../../core/texts';

/** Students to tick. The value has their ids in the order in which they were ticked. */
@Component({
  selector: 'app-student-ticks',
  imports: [IonCheckbox, TextPipe],
  template: `
    <p>{{ 'Exam_Score_details.tick' | text }}</p>
    @for (student of students(); track student.id) {
      <ion-checkbox
        justify="space-between"
        [checked]="value().includes(student.id)"
        (ionChange)="onChange(student.id, $event.detail.checked)"
      >
        {{ student.student_name }}
      </ion-checkbox>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    p {
      margin: 0 0 12px;
      color: var(--velo-ink-soft);
    }

    ion-checkbox {
      --size: 24px;
      display: block;
      border-top: 1px solid var(--velo-line);
    }

    ion-checkbox::part(container) {
      margin-block: 14px;
    }

    ion-checkbox::part(label) {
      margin-block: 10px;
    }
  `,
})
export class StudentTicks {
  readonly students = input.required<readonly { id: string | number; student_name: string }[]>();
  readonly value = model.required<readonly (string | number)[]>();

  private readonly enter = entered(this.value);

  protected onChange(id: string | number, isTicked: boolean) {
    // Taking the id out first keeps it from being listed twice. With [3, 5, 8], unticking 3 and
    // ticking it again gives [5, 8, 3]. The filter makes a new array, so the bound one is not
    // changed in place.
    const others = this.value().filter((other) => other !== id);
    this.enter(isTicked ? [...others, id] : others);
  }
}
