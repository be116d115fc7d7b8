/*
 * Shows one notice with two buttons: one flips its status through the provider, the other opens
 * the form to change it. What is displayed comes from `posts`, which looks the notice up in the
 * list passed in, so a reloaded list also renews the text and the button's label. Both actions
 * take that same list as their `source` and go by the notice's id.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { Asked } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { changing } from '../../../core/record-now';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import {
  type AdminNoticeList,
  AdminNoticeProvider,
  type AdminNoticeRecord,
} from '../../../services/admin-notice-provider';
import { NoticeView } from '../notice-view';

/** A notice as administrators read it, to be changed, or switched on and off. */
@Component({
  selector: 'app-admin-notice-pop-over',
  imports: [IonButton, NoticeView, TextPipe],
  template: `
    <app-notice-view
      [labels]="labels"
      [title]="posts().notice_title"
      [description]="posts().notice_description"
      [date]="posts().created_at"
    >
      <p>
        @let isOut = toggle.isOut(data().notice_id);
        <ion-button fill="outline" [disabled]="isOut" (click)="toggle(isActive() ? 0 : 1)">
          {{ (isActive() ? 'adminnotice.switch_off' : 'adminnotice.switch_on') | text }}
        </ion-button>
        <ion-button [disabled]="isOut" (click)="edit(posts())">
          {{ 'adminnotice.change' | text }}
        </ion-button>
      </p>
    </app-notice-view>
  `,
  styles: `
    p {
      display: grid;
      grid-auto-columns: 1fr;
      grid-auto-flow: column;
      gap: 10px;
      margin: 0;
    }
  `,
})
export class AdminNoticePopOverPage {
  private readonly navigation = inject(Navigation);
  private readonly notice = inject(AdminNoticeProvider);

  readonly data = input.required<AdminNoticeRecord>();
  /** The list that it stands in, which loads again after each answer. */
  readonly list = input<Asked<AdminNoticeList>>();
  /** As the list has it by now. */
  protected readonly posts = computed(() => {
    // The record passed in stands in while there is no list, the list has no value yet, or the id
    // is not found in it. Ids are compared strictly: '7' would not match 7.
    const { notice_id } = this.data();
    const notices = this.list()?.value()?.data ?? [];
    return notices.find((notice) => notice.notice_id === notice_id) ?? this.data();
  });

  protected readonly labels = {
    heading: 'popoverstu.noticede',
    title: 'popoverstu.Title',
    description: 'popoverstu.Description',
    date: 'adminnotice.written',
  } as const;
  /**
   * The status may be a number or a text, so 1 and '1' both count as on. Any other value, also a
   * missing one, counts as off.
   */
  protected readonly isActive = computed(() => String(this.posts().is_status) === '1');

  /**
   * The caller passes the state to go to, not the present one: the template gives 0 for an active
   * notice and 1 for one that is off.
   */
  protected readonly toggle = submission({
    kind: 'notice',
    // The template asks `isOut` with this same id. The two must stay alike, or the buttons would
    // look up another notice than the one being sent.
    about: () => this.data().notice_id,
    source: this.list,
    // Despite its name, `deleteActivity` serves both directions here: it gets 0 to switch the
    // notice off and 1 to switch it on again.
    ask: ({ uniqueid: user_id, access_token }, is_status: 0 | 1) => {
      const { notice_id } = this.data();
      return this.notice.deleteActivity({ user_id, notice_id, is_status }, access_token);
    },
    told: 'silent',
    leadsTo: 'back',
  });

  protected readonly edit = changing({
    source: this.list,
    id: ({ notice_id }: AdminNoticeRecord) => notice_id,
    list: ({ data }) => data,
    // The flag has to go with the record: without `secondPassed: 1` the form ignores `firstPassed`
    // and starts a new notice.
    open: (firstPassed) =>
      this.navigation.push('AdminNoticeCreatePage', { firstPassed, secondPassed: 1 }),
  });
}
