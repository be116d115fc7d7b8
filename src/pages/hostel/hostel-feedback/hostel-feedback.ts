/*
 * Lists the food feedback for a chosen date as cards, and a tap on a card opens that entry on its
 * own page. The date signal feeds the request, and the reply feeds the unrolled list that the
 * template draws. Students also get a button that leads to the form for writing feedback.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { signedIn } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import type { FoodFeedbackEntry } from '../../../services/hostel/food-feedback';
import { HostelProvider } from '../../../services/hostel-provider';
import { Stars } from '../stars';
import { letterPicture } from './letter-picture';

/** What residents say about the hostel's food. */
@Component({
  selector: 'app-hostel-feedback',
  imports: [
    DateField,
    EmptyNote,
    FloatingButton,
    IonContent,
    ListEnd,
    PageHeader,
    RecordCard,
    Stars,
    TextPipe,
    TryAgain,
  ],
  template: `
    <app-page-header [title]="'hostelfeedback.hostel' | text" />

    <ion-content>
      <div class="app-filters">
        <app-date-field [label]="'hostelfeedback.date' | text" [(value)]="date" />
      </div>
      @for (entry of entries.shown(); track $index) {
        <app-record-card
          [title]="entry.student_name"
          [aside]="entry.date"
          [photo]="letterPicture(entry.student_name)"
          (opened)="feedDetail(entry)"
        >
          <app-stars [value]="entry.ratings" />
          <p>{{ entry.dish_names }}</p>
          <strong>{{ entry.title }}</strong>
          <p class="app-line">{{ entry.feedback }}</p>
        </app-record-card>
      }
      <app-list-end [list]="entries" />
      @if (feedBack.value()?.status === '400') {
        <app-empty-note [text]="'hostelfeedback.nofeedfound' | text" icon="paper" />
      }
      <app-try-again [list]="feedBack" />
      @if (isStudent()) {
        <app-floating-button
          icon="create"
          [label]="'hostelfeedback.create' | text"
          (click)="createFeedBack()"
        />
      }
    </ion-content>
  `,
})
export class HostelFeedbackPage {
  private readonly dhostel = inject(HostelProvider);
  private readonly navigation = inject(Navigation);

  /**
   * A template reaches only members of its class, so the imported function has to be held in a
   * field to be called there.
   */
  protected readonly letterPicture = letterPicture;
  private readonly user = signedIn();
  /**
   * Compares the exact text 'Student'. With nobody signed in, the left side is undefined, the
   * result is false, and the button for writing stays away.
   */
  protected readonly isStudent = computed(() => this.user()?.user_type === 'Student');

  /** "" leaves it to the server. */
  protected readonly date = signal('');
  /**
   * The template also looks at this reply's status: the note that nothing was found appears for
   * the text '400', not for the number. A list that is merely empty does not bring it up.
   */
  protected readonly feedBack = loaded({
    params: () => this.date(),
    // The blank date is sent along as "" and not left out, so the request has the same two fields
    // with or without a chosen day.
    ask: ({ uniqueid: user_id, access_token }, date) =>
      this.dhostel.feedBack({ user_id, date }, access_token),
    onEnter: true,
    crash: ['error in hostel', 'gethostel'],
  });
  /**
   * Until a reply is there, "?." makes this undefined, so unroll has to be given a function that
   * may return no list.
   */
  protected readonly entries = unroll(() => this.feedBack.value()?.feedback_list);

  /**
   * Hands over the entry already loaded, so the detail page can draw it without asking the server
   * again. The key passData is the name of that page's input.
   */
  protected feedDetail(passData: FoodFeedbackEntry) {
    return this.navigation.push('HostelFeedbackDetailPage', { passData });
  }

  /**
   * Pushes no date along; the form begins with today, whatever day is chosen in this list.
   */
  protected createFeedBack() {
    return this.navigation.push('HostelFeedbackCreatePage');
  }
}
