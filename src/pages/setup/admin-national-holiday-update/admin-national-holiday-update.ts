/*
 * One form both adds and changes a holiday. A holiday counts as changed only if the type says so;
 * it then fills the text and date fields through linked signals, while the holiday type is set
 * once at the start, because its choice is built without the input. Submitting checks the four
 * entries and sends them with the id of the changed holiday, or an empty id for a new one.
 */
import { Component, type OnInit, computed, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { DateField } from '../../../components/date-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { Notes } from '../../../core/notes';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  InstituteSetupProvider,
  type NationalHoliday,
} from '../../../services/institute-setup-provider';

/** Adds a holiday, or changes one. */
@Component({
  selector: 'app-admin-national-holiday-update',
  imports: [ChoiceField, DateField, IonButton, IonContent, PageHeader, TextField, TextPipe],
  template: `
    <app-page-header [title]="'admin_academicmanagent.national' | text" />

    <ion-content>
      <form class="app-card app-form" (submit)="onSubmit(); $event.preventDefault()">
        <app-text-field required [label]="'admin_academicmanagent.name' | text" [(value)]="name" />
        <app-date-field
          required
          max="2080-10-31"
          [label]="'admin_academicmanagent.date' | text"
          [(value)]="date"
        />
        <app-text-field
          required
          [label]="'admin_academicmanagent.remarks' | text"
          [(value)]="remarks"
        />
        <app-choice-field
          [required]="!eventType.isEmpty()"
          [placeholder]="'message_create.choose' | text"
          [label]="'admin_academicmanagent.holiday_type' | text"
          [choice]="eventType"
        />
        <ion-button type="submit" expand="block">
          {{ 'admin_academicmanagent.update' | text }}
        </ion-button>
      </form>
    </ion-content>
  `,
})
export class AdminNationalHolidayUpdatePage implements OnInit {
  private readonly admprofile = inject(InstituteSetupProvider);
  private readonly notes = inject(Notes);
  private readonly texts = inject(Texts);

  readonly detail = input<NationalHoliday>();
  /** "true": the holiday is changed. */
  readonly type = input<string>();

  /**
   * A holiday that comes without type 'true' is ignored, and the form starts empty.
   */
  private readonly changed = computed(() => (this.type() === 'true' ? this.detail() : undefined));
  /**
   * Typing overwrites the value until another holiday comes in, which sets it anew.
   */
  protected readonly name = linkedSignal(() => String(this.changed()?.national_holiday_name ?? ''));
  protected readonly date = linkedSignal(() => this.changed()?.national_holiday_date ?? '');
  protected readonly remarks = linkedSignal(() =>
    String(this.changed()?.national_holiday_remarks ?? ''),
  );
  /**
   * The types offered come from the server, and the id is kept as the value, so it can be matched
   * with the holiday's event_type.
   */
  protected readonly eventType = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) => this.admprofile.holidayTypeCall(uniqueid, access_token),
    }),
    list: ({ events_type_list }) => events_type_list,
    option: ({ id, name }) => ({ value: id, label: name }),
  });

  /**
   * Inputs have no value yet while the fields are initialised, so the stored type can be read here
   * at the earliest. This runs once: unlike the linked fields, the choice does not follow a later
   * change of the input.
   */
  ngOnInit() {
    this.eventType.id.set(String(this.changed()?.event_type ?? ''));
  }

  protected readonly onSubmit = submission({
    // If there are no types to choose from, isEmpty gives true and stands in for an entry, so the
    // form can still be sent. Otherwise the id counts, and '' is missing. The template drops its
    // required mark by the same test.
    required: () => [
      this.name().trim(),
      this.date(),
      this.remarks().trim(),
      this.eventType.isEmpty() || this.eventType.id(),
    ],
    missing: this.texts.get('alerterror.fill_required'),
    // Name and remarks go out as typed; the trimming above serves only the check.
    ask: ({ uniqueid, access_token }) =>
      this.admprofile.holidaylistUpdateAPICall(
        {
          user_id: uniqueid,
          national_holiday_id: this.changed()?.national_holiday_id ?? '',
          national_holiday_name: this.name(),
          national_holiday_date: this.date(),
          event_type: this.eventType.id(),
          national_holiday_remarks: this.remarks(),
        },
        access_token,
      ),
    title: this.texts.get('alerterror.not_saved'),
    told: 'silent',
    // With the submission told to be silent, the server's message is shown from here.
    accepted: ({ message }) => this.notes.toast(message),
    leadsTo: 'back',
  });
}
