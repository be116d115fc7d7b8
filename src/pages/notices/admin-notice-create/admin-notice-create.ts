/*
 * Holds the state of a form that sends a notice through `createNotice`, either as a new one or as
 * a change to the record passed in. Most fields are linked signals: they start from that record,
 * take what the user enters, and start over when another record comes in. `save` reads them at the
 * time of sending, names those that must be filled, and leads back afterwards.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { CheckField } from '../../../components/check-field';
import { DateField } from '../../../components/date-field';
import { FileField } from '../../../components/file-field';
import { PageHeader } from '../../../components/page-header';
import { RadioField } from '../../../components/radio-field';
import { TextField } from '../../../components/text-field';
import { dayOf } from '../../../core/dates';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  AdminNoticeProvider,
  type AdminNoticeRecord,
} from '../../../services/admin-notice-provider';
import { audiences } from '../audiences';

/** Writes a notice, or changes one. */
@Component({
  selector: 'app-admin-notice-create',
  imports: [
    CheckField,
    DateField,
    FileField,
    IonButton,
    IonContent,
    PageHeader,
    RadioField,
    TextField,
    TextPipe,
  ],
  templateUrl: './admin-notice-create.html',
})
export class AdminNoticeCreatePage {
  private readonly notice = inject(AdminNoticeProvider);
  private readonly texts = inject(Texts);

  /** The notice to change, if `secondPassed` is 1. */
  readonly firstPassed = input<AdminNoticeRecord>();
  readonly secondPassed = input<number | string>();
  /**
   * Compared as text, so that 1 and '1' both count. With another flag or none, a record passed
   * along is ignored; with the flag but no record, the result is undefined too. In both cases the
   * form is for a new notice.
   */
  private readonly changed = computed(() =>
    String(this.secondPassed()) === '1' ? this.firstPassed() : undefined,
  );
  protected readonly isNew = computed(() => !this.changed());

  protected readonly notice_date = linkedSignal(() => dayOf(this.changed()?.notice_date));
  protected readonly notice_title = linkedSignal(() => this.changed()?.notice_title ?? '');
  protected readonly notice_description = linkedSignal(
    () => this.changed()?.notice_description ?? '',
  );
  protected readonly notice_user_type = linkedSignal<string>(
    () => this.changed()?.notice_user_type ?? '',
  );
  /**
   * Pairs of code and label: `S` comes with the text of `adminnotice.student`.
   */
  protected readonly audiences = computed(() =>
    Object.entries(audiences).map(([value, key]) => [value, this.texts.get(key)] as const),
  );
  protected readonly files = signal<readonly File[]>([]);
  /** What is written is to be read: a new notice stands on its boards unless the user takes it off. */
  protected readonly isActive = linkedSignal(
    () => this.isNew() || String(this.changed()?.is_status) === '1',
  );

  /** As long as nobody picks another day, it goes back as it came. */
  private readonly sentDate = computed(() => {
    // Days are compared, not raw texts: if the field still shows the day of the stored date, the
    // stored text itself is sent, with whatever `dayOf` leaves out. Picking another day and then
    // the first one again also sends the original.
    const before = this.changed()?.notice_date ?? '';
    return this.notice_date() === dayOf(before) ? before : this.notice_date();
  });

  protected readonly save = submission({
    // The file and the switch are not listed, so a notice can go out without a file.
    required: () => [
      this.sentDate(),
      this.notice_title(),
      this.notice_description(),
      this.notice_user_type(),
    ],
    missing: [
      this.texts.get('message_create.titile1'),
      this.texts.get('message_create.//subTitle'),
    ],
    // `is_status` has three outcomes: '1' when active, '0' when a changed notice is off, and an
    // empty text when a new one is off. `notice_id` is undefined for a new notice. Of the files,
    // the first alone is sent.
    ask: ({ uniqueid: user_id, access_token }) =>
      this.notice.createNotice(
        {
          user_id,
          notice_date: this.sentDate(),
          notice_description: this.notice_description(),
          notice_title: this.notice_title(),
          notice_user_type: this.notice_user_type(),
          notice_file_path: this.files()[0] ?? '',
          is_status: this.isActive() ? '1' : this.isNew() ? '' : '0',
          notice_id: this.changed()?.notice_id,
        },
        access_token,
      ),
    leadsTo: 'back',
  });
}
