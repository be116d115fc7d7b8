/*
 * Lists out passes, narrowed by a date field, and leads to the form for a new one. The path runs
 * from `date` to `outpassList`, which asks the server, and on to `passes`, from which the template
 * draws its cards. Status '400' shows the empty note, and the try-again element works on the same
 * `outpassList`.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { signedIn } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { HostelProvider } from '../../../services/hostel-provider';
import { OutPassCard } from '../out-pass-card';

/** Out passes of a day, or of all, and the way to ask for one. */
@Component({
  selector: 'app-hostel-out-pass',
  imports: [
    DateField,
    EmptyNote,
    FloatingButton,
    IonContent,
    ListEnd,
    OutPassCard,
    PageHeader,
    TextPipe,
    TryAgain,
  ],
  template: `
    <app-page-header [title]="'hostelfeedback.out' | text" />

    <ion-content>
      <div class="app-filters">
        <app-date-field [label]="'hostelfeedback.date' | text" [(value)]="date" />
      </div>
      @for (pass of passes.shown(); track $index) {
        <app-out-pass-card [ofMany]="isEmployee()" [pass]="pass" />
      }
      <app-list-end [list]="passes" />
      @if (outpassList.value()?.status === '400') {
        <app-empty-note [text]="'hostelfeedback.no' | text" icon="md-log-out" />
      }
      <app-try-again [list]="outpassList" />
      <app-floating-button
        icon="create"
        [label]="'hostelfeedback.outpass' | text"
        (click)="createOutPass()"
      />
    </ion-content>
  `,
})
export class HostelOutPassPage {
  private readonly dhostel = inject(HostelProvider);
  private readonly navigation = inject(Navigation);

  private readonly user = signedIn();
  /**
   * Sets the heading of the cards: employees see passes of several students, so the name leads
   * there, while for others the reason does.
   */
  protected readonly isEmployee = computed(() => this.user()?.user_type === 'Employee');

  /** "" leaves it to the server. */
  protected readonly date = signal('');
  protected readonly outpassList = loaded({
    // What this returns arrives as the second argument of `ask`. It reads the signal inside the
    // function, so a newly picked day leads to a new request without a search button.
    params: () => this.date(),
    // The filtering is left to the server; nothing here compares the date with the passes that
    // come.
    ask: ({ uniqueid: user_id, access_token }, date) =>
      this.dhostel.outPass({ user_id, date }, access_token),
    onEnter: true,
    crash: ['error in hostel', 'gethostel'],
  });
  /**
   * Follows each new reply, and gives undefined as long as there is none.
   */
  protected readonly passes = unroll(() => this.outpassList.value()?.outpass_list);

  /**
   * Hands nothing over, since the form begins empty. The new pass shows up on return because the
   * list has `onEnter`.
   */
  protected createOutPass() {
    return this.navigation.push('HostelOutPassCreatePage');
  }
}
