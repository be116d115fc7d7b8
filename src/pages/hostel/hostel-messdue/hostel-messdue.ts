/*
 * Shows a table of what is owed for the mess, one numbered row for each entry. `messList` asks the
 * server on behalf of the signed-in person, and the table, heading included, appears once there is
 * a reply. `nameOf` puts together the name in each row. Nothing is changed or sent from here.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { loaded } from '../../../core/loaded';
import { TextPipe, Texts } from '../../../core/texts';
import type { MessDueEntry } from '../../../services/hostel/records';
import { HostelProvider } from '../../../services/hostel-provider';

/** What is to be paid for the food. */
@Component({
  selector: 'app-hostel-messdue',
  imports: [IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'hostel_messdue.title' | text" />

    <ion-content>
      @if (messList.value(); as reply) {
        <table class="app-table">
          <thead>
            <tr>
              <th scope="col">#</th>
              <th scope="col">{{ 'hostel_messdue.student_Name' | text }}</th>
              <th scope="col">{{ 'hostel_messdue.amount' | text }}</th>
            </tr>
          </thead>
          <tbody>
            @for (due of reply.mess_due; track $index) {
              <tr>
                <td>{{ $index + 1 }}</td>
                <th scope="row">{{ nameOf(due) }}</th>
                <td>{{ due.amount }}</td>
              </tr>
            }
          </tbody>
        </table>
      }
    </ion-content>
  `,
})
export class HostelMessduePage {
  private readonly dhostel = inject(HostelProvider);
  private readonly texts = inject(Texts);

  /**
   * A refusal leads back to the page before, under a title that is looked up once, while the page
   * is being created.
   */
  protected readonly messList = loaded({
    ask: ({ uniqueid, access_token }) => this.dhostel.getMessData(uniqueid, access_token),
    waiting: false,
    refused: 'back',
    title: this.texts.get('alerterror.refused'),
    crash: ['error in hostel mess', 'getMessbill'],
  });

  protected nameOf(due: MessDueEntry) {
    const names = [due.student_first_name, due.student_middle_name, due.student_last_name];
    // Empty and absent parts are dropped before joining, so no double space is left: 'Asha', ''
    // and 'Rao' give 'Asha Rao', where a plain join would give two spaces. If all three are
    // missing the result is ''.
    return names.filter(Boolean).join(' ');
  }
}
