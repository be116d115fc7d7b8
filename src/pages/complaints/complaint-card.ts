import { Component, computed, input, output } from '@angular/core';
import { FileRow } from '../../components/file-row';
import { RecordCard } from '../../components/record-card/record-card';
import { Status, type Tone } from '../../components/status';

/** A complaint in a list, with its file. What else its list tells of it stands inside. */
@Component({
  selector: 'app-complaint-card',
  imports: [FileRow, RecordCard, Status],
  template: `
    <app-record-card [title]="complaint().subject" (opened)="opened.emit()">
      @if (tone(); as tone) {
        <app-status [text]="complaint().status || 'closed'" [tone]="tone" />
      }
      <span>{{ complaint().date }}</span>
      <ng-content />
      <app-file-row [address]="complaint().file_link" [name]="complaint().file_name" />
    </app-record-card>
  `,
})
export class ComplaintCard {
  readonly complaint = input.required<{
    subject: string;
    date: string;
    status: string;
    file_link?: string | null;
    file_name?: string;
  }>();
  /** Undefined where no mark tells its state. */
  readonly isOpen = input<boolean>();
  readonly opened = output();

  protected readonly tone = computed<Tone | undefined>(() => {
    const isOpen = this.isOpen();
    if (isOpen === undefined) return undefined;
    return isOpen ? 'good' : 'bad';
  });
}
