import { Component, computed, input } from '@angular/core';
import { RecordCard } from '../../components/record-card/record-card';
import type { MessageRecipient } from '../../services/admin-message-provider';
import { Attachments } from './attachments';

/** A message of the administration as each of its recipients got it, and its files. */
@Component({
  selector: 'app-recipients',
  imports: [Attachments, RecordCard],
  template: `
    @for (recipient of details(); track $index) {
      <app-record-card [title]="recipient.receiver">
        <p>{{ recipient.subject }}</p>
        <p>{{ recipient.content }}</p>
      </app-record-card>
    }
    <app-attachments [files]="files()" />
  `,
  styles: `
    /* A whole role has hundreds. */
    app-record-card {
      content-visibility: auto;
      contain-intrinsic-height: auto 120px;
    }

    p {
      white-space: pre-line;
    }

    p:first-of-type {
      color: var(--velo-ink);
    }
  `,
})
export class Recipients {
  readonly details = input.required<readonly MessageRecipient[] | undefined>();

  /** They are the same for everybody. */
  protected readonly files = computed(() =>
    this.details()?.[0]?.file?.map(({ file_link: file, file_name }) => ({ file, file_name })),
  );
}
