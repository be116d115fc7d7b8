import { Component, inject, signal } from '@angular/core';
import { DateField } from '../../../components/date-field';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { PostMedia } from '../../../components/post-media';
import { RecordCard } from '../../../components/record-card/record-card';
import { loaded } from '../../../core/loaded';
import { TextPipe } from '../../../core/texts';
import { AdminReportProvider } from '../../../services/admin-report-provider';

/** What was paid into the institute's bank account, with the bank's slips. */
@Component({
  selector: 'app-uploaded-challans',
  imports: [DateField, Details, EmptyNote, PostMedia, RecordCard, TextPipe],
  template: `
    <div class="app-filters">
      <app-date-field [label]="'hostelfeedback.date' | text" [(value)]="date" />
    </div>

    @for (challan of challans.value()?.challan_list; track $index) {
      <app-record-card [title]="challan.deposited_date">
        <app-post-media [address]="challan.challan_document" />
        <app-details
          [rows]="[
            ['hostelOutPass.from_date' | text, challan.from_data],
            ['hostelOutPass.to_date' | text, challan.to_date],
            ['general.payment_type' | text, challan.payment_mode],
            ['general.amount' | text, challan.amount],
          ]"
        />
      </app-record-card>
    }
    @if (challans.value()?.status === '400') {
      <app-empty-note [text]="'Exam_Score_details.No_Data_Found' | text" icon="cash" />
    }
  `,
})
export class UploadedChallans {
  private readonly attend = inject(AdminReportProvider);

  protected readonly date = signal('');
  protected readonly challans = loaded({
    params: () => ({ date: this.date() }),
    ask: ({ access_token }, request) => this.attend.Uploadedchallan(request, access_token),
    offline: 'ask',
    waiting: false,
  });
}
