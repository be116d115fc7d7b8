import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { EmptyNote } from '../../../components/empty-note';
import { Figures } from '../../../components/figures';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { TextPipe, Texts } from '../../../core/texts';
import {
  InstituteSetupProvider,
  type SmsCounterRequest,
} from '../../../services/institute-setup-provider';

const days = { date: '', date_from: '', date_to: '' };

/** How many SMS the institute has sent, in all and in a period. */
@Component({
  selector: 'app-admin-sms-counters',
  imports: [DateField, EmptyNote, Figures, IonContent, PageHeader, SelectField, TextPipe, TryAgain],
  templateUrl: './admin-sms-counters.html',
  styleUrl: './admin-sms-counters.css',
})
export class AdminSmsCountersPage {
  private readonly admprofile = inject(InstituteSetupProvider);
  private readonly texts = inject(Texts);

  protected readonly kinds = computed(() => [
    { value: 'date', label: this.texts.get('message_create.date') },
    { value: 'month', label: this.texts.get('message_create.month') },
    { value: 'date_range', label: this.texts.get('message_create.date_range') },
  ]);
  protected readonly months = computed(() =>
    this.texts.months('long').map(({ value, label }) => ({ value: value.padStart(2, '0'), label })),
  );

  /** The kind of period that can be entered. */
  protected readonly selectedType = signal('');
  protected readonly period = signal<Omit<SmsCounterRequest, 'user_id'>>({
    type: '',
    ...days,
    month: '',
  });
  /** Without an answer the last figures stay. */
  protected readonly report = loaded({
    ask: ({ uniqueid: user_id, access_token }) =>
      this.admprofile.smsCounteUpdateAPICall({ user_id, ...this.period() }, access_token),
    failure: 'stay',
    refused: 'tell',
  });

  protected changeDate(date: string) {
    if (date) this.ask({ type: 'date', ...days, date });
  }

  protected changeMonth(month: string) {
    this.ask({ type: 'month', ...days, month });
  }

  /** Without a first day it counts all up to the last. */
  protected changeRange(change: { date_from: string } | { date_to: string }) {
    this.period.update((period) => ({ ...period, ...change }));
    if (this.period().date_to) this.ask({ type: 'date_range', date: '' });
  }

  private ask(period: Partial<SmsCounterRequest>) {
    this.period.update((last) => ({ ...last, ...period }));
    this.report.askAnew();
  }
}
