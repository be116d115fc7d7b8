import { Component, computed, input, signal } from '@angular/core';
import { ListEnd, unroll } from '../../components/list-end';
import { RecordCard } from '../../components/record-card/record-card';
import type { MessageRecipient } from '../../services/admin-message-provider';
import { Attachments } from './attachments';

/**
 * A message of the administration: its files, and what each of its recipients got. That is mostly the
 * same, so a long text begins, and shows whole after a tap.
 */
@Component({
  selector: 'app-recipients',
  imports: [Attachments, ListEnd, RecordCard],
  template: `
    <app-attachments [files]="files()" />
    @for (recipient of recipients.shown(); track recipient) {
      <app-record-card
        [title]="recipient.receiver"
        [opens]="isLong(recipient)"
        (opened)="whole.set(whole() === recipient ? undefined : recipient)"
      >
        <p>{{ recipient.subject }}</p>
        <p [class.cut]="whole() !== recipient">{{ recipient.content }}</p>
      </app-record-card>
    }
    <app-list-end [list]="recipients" />
  `,
  styles: `
    p {
      white-space: pre-line;
    }

    p:first-of-type {
      color: var(--velo-ink);
    }

    .cut {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }
  `,
})
export class Recipients {
  readonly details = input.required<readonly MessageRecipient[] | undefined>();

  protected readonly recipients = unroll(() => this.details());
  /** Whose text shows whole. */
  protected readonly whole = signal<MessageRecipient | undefined>(undefined);

  /** They are the same for everybody. */
  protected readonly files = computed(() =>
    this.details()?.[0]?.file?.map(({ file_link: file, file_name }) => ({ file, file_name })),
  );

  /** It may need more than two lines, also on a small phone and in large type. */
  protected isLong({ content }: MessageRecipient) {
    return /\n|.{40}/.test(content);
  }
}
