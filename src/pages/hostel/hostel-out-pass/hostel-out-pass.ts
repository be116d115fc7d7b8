import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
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
      @for (pass of outpassList.value()?.outpass_list; track $index) {
        <app-out-pass-card [pass]="pass" />
      }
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

  /** "" leaves it to the server. */
  protected readonly date = signal('');
  protected readonly outpassList = loaded({
    params: () => this.date(),
    ask: ({ uniqueid: user_id, access_token }, date) =>
      this.dhostel.outPass({ user_id, date }, access_token),
    onEnter: true,
    crash: ['error in hostel', 'gethostel'],
  });

  protected createOutPass() {
    return this.navigation.push('HostelOutPassCreatePage');
  }
}
