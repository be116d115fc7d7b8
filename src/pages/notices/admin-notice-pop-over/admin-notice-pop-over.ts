import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { Navigation } from '../../../core/navigation';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import {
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
      [title]="data().notice_title"
      [description]="data().notice_description"
      [date]="data().created_at"
    >
      <p>
        <ion-button fill="outline" (click)="toggle()">
          {{ (isActive() ? 'adminnotice.switch_off' : 'adminnotice.switch_on') | text }}
        </ion-button>
        <ion-button (click)="edit()">{{ 'adminnotice.change' | text }}</ion-button>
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
  private readonly screen = this.navigation.here();

  readonly data = input.required<AdminNoticeRecord>();

  protected readonly labels = {
    heading: 'popoverstu.noticede',
    title: 'popoverstu.Title',
    description: 'popoverstu.Description',
    date: 'popoverstu.Notice_Date',
  } as const;
  protected readonly isActive = computed(() => String(this.data().is_status) === '1');

  protected readonly toggle = submission({
    ask: ({ uniqueid: user_id, access_token }) => {
      const { notice_id } = this.data();
      const is_status = this.isActive() ? 0 : 1;
      return this.notice.deleteActivity({ user_id, notice_id, is_status }, access_token);
    },
    told: 'silent',
    leadsTo: () => this.close('changed'),
  });

  protected edit() {
    return this.navigation.push('AdminNoticeCreatePage', {
      firstPassed: this.data(),
      secondPassed: 1,
    });
  }

  close(answer?: 'changed') {
    return this.navigation.leave(this.screen, answer);
  }
}
