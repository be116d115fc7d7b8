/*
 * Shows a parent two tabs: the child's place in the hostel and the child's out passes. The place
 * is asked for through `hostelList` as part of the page, while `outpassList` waits on
 * `showsPasses`, which `getHostelOutpassData` sets when the second tab opens. Both go by the child
 * in `active_studentuid`, not just by the parent's own id.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { HostelProvider } from '../../../services/hostel-provider';
import { OutPassCard } from '../out-pass-card';

/** Where a parent's child sleeps, and when the child may be out. */
@Component({
  selector: 'app-parent-hostel',
  imports: [Details, EmptyNote, IonContent, OutPassCard, PageHeader, Tabs, TextPipe, TryAgain],
  template: `
    <app-page-header ofChild [title]="'parent_hostel.title' | text" />

    <ion-content [scrollY]="false">
      <app-tabs
        [labels]="['hostel.details' | text, 'hostel.outpass' | text]"
        [newest]="1"
        (opened)="$event === 1 && getHostelOutpassData()"
      >
        <section>
          @if (hostelList.value(); as reply) {
            @if (reply.status === '400') {
              <app-empty-note [text]="reply.message" icon="md-contacts" />
            } @else {
              @for (place of reply.hostel_details; track $index) {
                <app-details
                  class="app-card"
                  [rows]="[
                    ['parent_hostel.Hostel_Name' | text, place.hostel_name],
                    ['parent_hostel.Floor_no' | text, place.floor],
                    ['parent_hostel.room_no' | text, place.room_number],
                    ['parent_hostel.Bed_no' | text, place.bed],
                    ['hostel.cupboard' | text, place.cupboard],
                    ['hostel.study_table' | text, place.study_table],
                  ]"
                />
              } @empty {
                <app-empty-note [text]="'parent_hostel.no_bed' | text" icon="md-contacts" />
              }
            }
          }
          <app-try-again [list]="hostelList" />
        </section>
        <section>
          @for (pass of outpassList.value()?.outpass_list; track $index) {
            <app-out-pass-card [pass]="pass" />
          }
          @if (outpassList.value()?.status === '400') {
            <app-empty-note [text]="'parent_hostel.no' | text" icon="md-log-out" />
          }
          <app-try-again [list]="outpassList" />
        </section>
      </app-tabs>
    </ion-content>
  `,
})
export class ParentHostelPage {
  private readonly dhostel = inject(HostelProvider);

  /**
   * The template tells three outcomes apart: status '400' shows the server's own message, any
   * other reply without places shows the note about no bed, and otherwise each place gets a block
   * of its own.
   */
  protected readonly hostelList = loaded({
    ask: ({ uniqueid, active_studentuid, access_token }) =>
      this.dhostel.getHostelParentData(uniqueid, active_studentuid, access_token),
    crash: ['error in parent hostel ', 'gethosteldata'],
  });

  /** The passes come with their tab. */
  private readonly showsPasses = signal<true | undefined>(undefined);
  protected readonly outpassList = loaded({
    params: this.showsPasses,
    // The detail page uses the same call for parents, so a pass tapped here can be found again
    // there.
    ask: ({ uniqueid, active_studentuid, access_token }) =>
      this.dhostel.getHostelParentOutpass(uniqueid, active_studentuid, access_token),
    // A pass that was opened tells how it stands by now.
    onEnter: true,
  });

  /**
   * Run by the tabs' `opened` event when its number is 1. For the first tab `$event === 1` is
   * false and nothing is asked.
   */
  protected getHostelOutpassData() {
    // Has to come before the reload, since the list gets its go-ahead from this signal. It stays
    // true from then on, so going back to the first tab doesn't undo it.
    this.showsPasses.set(true);
    // Setting a signal to the value it already holds tells nobody, so from the second opening of
    // the tab on, this line is what brings fresh passes.
    this.outpassList.reload();
  }
}
