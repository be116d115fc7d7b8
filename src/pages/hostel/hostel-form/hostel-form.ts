/*
 * Shows a form in which the signed-in person picks a food and sends it as the hostel registration.
 * The foods on offer come from the server through `food`, `preference` turns that reply into the
 * entries of the choice field, and `onSubmit` sends the id chosen there. A reply with status '400'
 * adds a note above the field, while the field and the button stay in place.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PageHeader } from '../../../components/page-header';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { HostelProvider } from '../../../services/hostel-provider';

/** Registers for the hostel, with the food that one prefers. */
@Component({
  selector: 'app-hostel-form',
  imports: [ChoiceField, IonButton, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'hostel_form.title' | text" />

    <ion-content>
      <form class="app-card app-form" (submit)="onSubmit(); $event.preventDefault()">
        @if (food.value()?.status === '400') {
          <p role="status">{{ 'hostel_form.no_hostel' | text }}</p>
        }
        <app-choice-field [label]="'hostel_form.food_preference' | text" [choice]="preference" />
        <ion-button type="submit" expand="block">{{ 'hostel_form.submit' | text }}</ion-button>
      </form>
    </ion-content>
  `,
  styles: `
    p {
      margin: 0;
    }
  `,
})
export class HostelFormPage {
  private readonly dhostel = inject(HostelProvider);
  private readonly texts = inject(Texts);

  protected readonly food = offered({
    ask: ({ uniqueid, access_token }) => this.dhostel.getHostelFoodData(uniqueid, access_token),
    crash: ['error in hostel form ', 'getHostelFood'],
  });
  protected readonly preference = choice({
    from: this.food,
    list: ({ food_preference }) => food_preference,
    // The id becomes the value and the name is what people read: `{ id: 4, name: 'Rice' }` turns
    // into `{ value: 4, label: 'Rice' }`, so `preference.id()` later stands for the 4.
    option: ({ id, name }) => ({ value: id, label: name }),
  });

  protected readonly onSubmit = submission({
    // The sender's id goes out twice, as `uid` in the body and as an argument of its own, hence
    // the renaming.
    ask: ({ uniqueid: uid, access_token }) =>
      this.dhostel.foodPerference(
        { food_preference: this.preference.id(), uid },
        uid,
        access_token,
      ),
    title: this.texts.get('hostel_form.title1'),
    leadsTo: 'back',
  });
}
