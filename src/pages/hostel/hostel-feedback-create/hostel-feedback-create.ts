/*
 * Lets a resident pick a day, choose a dish from that day's menu, and post a rating with a title,
 * text and attachment. The chosen day only decides which dishes are offered; the feedback itself
 * carries the day of writing. Files are handed to the file store, and what comes back from there
 * reaches ask next to the user's details.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { DateField } from '../../../components/date-field';
import { FileField } from '../../../components/file-field';
import { PageHeader } from '../../../components/page-header';
import { StarsField } from '../../../components/stars-field';
import { TextField } from '../../../components/text-field';
import { today } from '../../../core/dates';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { FileStore } from '../../../services/cloud/file-store';
import { HostelProvider } from '../../../services/hostel-provider';

/** A resident rates a dish. */
@Component({
  selector: 'app-hostel-feedback-create',
  imports: [
    ChoiceField,
    DateField,
    FileField,
    IonButton,
    IonContent,
    PageHeader,
    StarsField,
    TextField,
    TextPipe,
  ],
  template: `
    <app-page-header [title]="'hostelfeedback.create' | text" />

    <ion-content>
      <form class="app-card app-form" (submit)="upload(); $event.preventDefault()">
        <app-date-field [label]="'hostelfeedback.date' | text" [(value)]="menuDate" />
        <app-choice-field [label]="'HostelAttendance.selectfood' | text" [choice]="food" />
        <app-text-field [label]="'hostelfeedback.title' | text" [(value)]="title" />
        <app-stars-field [label]="'hostelfeedback.rating' | text" [(value)]="ratings" />
        <app-file-field [label]="'hostelfeedback.attachment' | text" [(value)]="files" />
        <app-text-field lines="3" [label]="'hostelfeedback.feedback' | text" [(value)]="feedback" />
        <ion-button type="submit" expand="block">{{ 'hostelfeedback.post' | text }}</ion-button>
      </form>
    </ion-content>
  `,
})
export class HostelFeedbackCreatePage {
  private readonly dhostel = inject(HostelProvider);
  private readonly store = inject(FileStore);

  /** The day on which it is written, whatever day's menu is chosen. */
  private readonly date = today();
  /**
   * Starts on today's menu and can be moved to another day without touching date above.
   */
  protected readonly menuDate = signal(this.date);
  protected readonly food = choice({
    from: offered({
      // Reads the signal inside the function, so the menu asked for is that of the day now chosen
      // and not the one at construction.
      params: () => ({ date: this.menuDate() }),
      ask: ({ uniqueid: user_id, access_token }, { date }) =>
        this.dhostel.getMenu({ user_id, date }, access_token),
    }),
    list: ({ food_menu_list }) => food_menu_list,
    option: ({ food_id, dish_names }) => ({ value: food_id, label: dish_names }),
  });
  protected readonly title = signal('');
  /**
   * Stays 0 until stars are given, and is sent as 0 if none are.
   */
  protected readonly ratings = signal(0);
  protected readonly feedback = signal('');
  protected readonly files = signal<readonly File[]>([]);

  protected readonly upload = submission({
    files: () => this.store.sending(this.files(), 'hostel_feedback_folder'),
    // Takes just the first entry of files. With nothing attached the array is empty, and the
    // default turns the missing entry into "", so attachments is still a defined value.
    ask: ({ uniqueid: user_id, access_token, files: [attachments = ''] }) => {
      // For a dish from the menu of the 3rd, rated on the 5th, date is the 5th; the 3rd is not
      // sent, and the dish is known by food_id alone. With no dish chosen, "||" turns the blank id
      // into 0.
      const feedback = {
        user_id,
        date: this.date,
        food_id: this.food.id() || 0,
        ratings: this.ratings(),
        title: this.title(),
        feedback: this.feedback(),
        attachments,
      };
      return this.dhostel.postFeedBack(feedback, access_token);
    },
    leadsTo: 'back',
  });
}
