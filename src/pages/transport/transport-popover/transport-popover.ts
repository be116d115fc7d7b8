/*
 * Records remarks about one student on the bus: any number of remark types from a loaded list, and
 * a free text. The student and the vehicle come in as inputs, the user's id and token from the
 * submission. All of it is put together only on submit, and a remark that was sent leads back to
 * the page beneath.
 */
import { Component, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { choices } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PopoverFrame } from '../../../components/popover-frame';
import { TextField } from '../../../components/text-field';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { TransportProvider, type TripStudent } from '../../../services/transport-provider';

/** The attendant notes something about a student on the bus. */
@Component({
  selector: 'app-transport-popover',
  imports: [ChoiceField, IonButton, PopoverFrame, TextField, TextPipe],
  template: `
    <app-popover-frame [title]="'transport.remark' | text">
      <strong>{{ data().student_name }}</strong>
      <form class="app-form" (submit)="create(); $event.preventDefault()">
        <app-choice-field
          [label]="'transport.remark_types' | text"
          [placeholder]="'transport.selectOptions' | text"
          [choice]="types"
        />
        <app-text-field [label]="'newLessonPlan.remarks' | text" [(value)]="remarks" />
        <ion-button type="submit" expand="block">{{ 'newLessonPlan.create' | text }}</ion-button>
      </form>
    </app-popover-frame>
  `,
})
export class TransportPopoverPage {
  private readonly transport = inject(TransportProvider);

  /**
   * TransportPage hands over this student and bus_id under exactly these names when it opens the
   * popover.
   */
  readonly data = input.required<TripStudent>();
  /** The attendant's vehicle, if there is one. */
  readonly bus_id = input<string | number>();

  protected readonly types = choices({
    from: loaded({
      ask: ({ access_token }) => this.transport.getRemarkType(access_token),
      refused: 'back',
    }),
    list: ({ RemarkTypes }) => RemarkTypes,
    option: ({ id, name }) => ({ value: id, label: name }),
  });
  /**
   * Bound both ways to the text field, so it holds the current text at the moment of submit.
   */
  protected readonly remarks = signal('');

  protected readonly create = submission({
    ask: ({ uniqueid: user_id, access_token }) => {
      // The ids go out as a list, so two chosen types give two ids. With none chosen an empty text
      // takes the place of an empty list, and the const assertion keeps its type at that literal
      // instead of any string.
      const remark = {
        student_id: this.data().student_id,
        user_id,
        vehicle_id: this.bus_id(),
        id_remark: this.types.ids().length ? this.types.ids() : ('' as const),
        remarks: this.remarks(),
      };
      return this.transport.postRemark(remark, access_token);
    },
    leadsTo: 'back',
  });
}
