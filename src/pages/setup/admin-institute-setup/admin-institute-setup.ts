/*
 * Edits the institute's settings by keeping what the user changes apart from what the server
 * stored. The loaded reply gives the stored details and sets the country and time zone choices.
 * Text, picture and format entries collect in one signal under their field names, while the two
 * choices are compared with the stored values when needed. Both sources meet in a single computed
 * set of changes, from which saving decides whether there is anything to send and builds the form.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonInput } from '@ionic/angular/ion-input';
import { IonInputPasswordToggle } from '@ionic/angular/ion-input-password-toggle';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { EmptyNote } from '../../../components/empty-note';
import { FileField } from '../../../components/file-field';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { TextField } from '../../../components/text-field';
import { TryAgain } from '../../../components/try-again';
import { askBeforeLosing } from '../../../core/entered';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { formOf } from '../../../core/requests';
import { submission } from '../../../core/submission';
import { type TextKey, TextPipe, Texts } from '../../../core/texts';
import {
  type InstituteDetails,
  InstituteSetupProvider,
} from '../../../services/institute-setup-provider';
import { OnlineRegistrationProvider } from '../../../services/online-registration-provider';
import { formatsAt } from './formats';
import { PhoneField } from './phone-field';

/**
 * Values by the field name under which they are sent; undefined means unchanged.
 */
type Changes = Readonly<Record<string, string | File | undefined>>;

/** Changed to nothing, they are not sent. */
const required = ['org_name', 'org_alias', 'org_address_line1'];

/**
 * Setting the choices and comparing them later both go through here, so an untouched choice
 * compares equal. A phone_code of 91 becomes '91', and a missing one becomes ''.
 */
const chosenIn = ({ phone_code, timezone }: InstituteDetails = {}) => ({
  country: String(phone_code ?? ''),
  timezone: String(timezone ?? ''),
});

/** The institute's name, address, pictures and formats. Only what was changed is sent. */
@Component({
  selector: 'app-admin-institute-setup',
  imports: [
    ChoiceField,
    EmptyNote,
    FileField,
    IonButton,
    IonContent,
    IonFooter,
    IonInput,
    IonInputPasswordToggle,
    PageHeader,
    PhoneField,
    SelectField,
    TextField,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-institute-setup.html',
})
export class AdminInstituteSetupPage {
  private readonly admprofile = inject(InstituteSetupProvider);
  private readonly navigation = inject(Navigation);
  private readonly registration = inject(OnlineRegistrationProvider);
  private readonly translation = inject(Texts);

  protected readonly texts = [
    ['org_name', 'admin_academicyear.Name', 'text'],
    ['org_alias', 'admin_academicyear.Alias', 'text'],
    ['org_address_line1', 'admin_academicyear.add1', 'text'],
    ['org_address_line2', 'admin_academicyear.add2', 'text'],
    ['org_email', 'admin_academicyear.email', 'email'],
    ['org_website', 'admin_academicyear.website', 'url'],
  ] as const satisfies [key: keyof InstituteDetails, label: TextKey, type: string][];
  protected readonly pictures = [
    ['user_image', 'admin_academicyear.useri'],
    ['logo', 'admin_academicyear.logo'],
    ['image', 'admin_academicyear.image'],
  ] as const satisfies [key: string, label: TextKey][];
  protected readonly formatFields = [
    ['datetimeformat', 'admin_academicyear.datetime'],
    ['dateformat', 'admin_academicyear.datefor'],
    ['timeformat', 'admin_academicyear.timfor'],
  ] as const satisfies [key: keyof InstituteDetails, label: TextKey][];
  /**
   * The clock is no signal, so the examples keep the moment at which they were computed and do not
   * tick.
   */
  protected readonly formats = computed(() => formatsAt(new Date(), this.translation));
  protected readonly required = required;

  protected readonly setUpDetails = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.admprofile.instituteSetupApiCall(uniqueid, access_token),
    failure: 'stay',
    // The choices must start from the stored values; left empty, they would differ from these and
    // be sent as changes.
    answered: ({ institution_details }) => {
      const { country, timezone } = chosenIn(institution_details);
      this.country.id.set(country);
      this.timezone.id.set(timezone);
    },
  });
  /**
   * Undefined means that no usable reply is there; an empty object means status '200' without
   * details. The two must stay distinct for whoever reads this.
   */
  protected readonly details = computed(() => {
    const reply = this.setUpDetails.value();
    return reply?.status === '200' ? (reply.institution_details ?? {}) : undefined;
  });

  protected readonly country = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) =>
        this.registration.getCountryCode1(uniqueid, access_token),
    }),
    list: ({ data }) => data,
    // The dialling code is the value, because the stored phone_code is what the choice is set to.
    option: ({ country_code, country_name }) => ({
      value: country_code,
      // The plus stays before the digits, whatever the script of the name.
      label: `${country_name} \u2066${country_code}\u2069`,
    }),
  });
  /** Before the countries are known, a number would lose its code. */
  protected readonly codes = computed(() =>
    this.country.from.state() === 'answered' ? this.country.options() : undefined,
  );
  protected readonly timezone = choice({
    from: offered({ ask: () => this.admprofile.timeZoneApiCall() }),
    list: ({ time_zone_list }) => time_zone_list,
    option: ({ id, timezone }) => ({ value: id, label: timezone }),
  });

  private readonly entered = signal<Changes>({});
  /**
   * With '+91' stored, picking '+44' gives country_code '+44', and picking '+91' again gives
   * undefined. The field is read as phone_code but sent as country_code.
   */
  private readonly changes = computed<Changes>(() => {
    const stored = chosenIn(this.details());
    const [country, timezone] = [this.country.id(), this.timezone.id()];
    return {
      ...this.entered(),
      country_code: country === stored.country ? undefined : country,
      timezone: timezone === stored.timezone ? undefined : timezone,
    };
  });

  constructor() {
    // The other fields see to it themselves.
    askBeforeLosing(() => {
      // With no new key entered, the default makes both sides equal and nothing is asked. A key
      // cleared to '' is not undefined, so it still differs from a stored one.
      const { api_access_key = this.details()?.api_access_key } = this.entered();
      return api_access_key !== this.details()?.api_access_key;
    });
  }

  /**
   * Entries are not compared with the stored values: a text typed back to its old state still
   * counts as changed, unless undefined is passed for it.
   */
  protected change(key: string, value: string | File | undefined) {
    this.entered.update((entered) => ({ ...entered, [key]: value }));
  }

  protected readonly onSubmit = submission({
    required: () =>
      required.map((key) => {
        // An untouched field gives the filler 'unchanged' so that it does not count as missing.
        // One overwritten with blanks trims to '' and does.
        const entry = this.entered()[key];
        return typeof entry === 'string' ? entry.trim() : 'unchanged';
      }),
    missing: this.translation.get('alerterror.required'),
    ask: ({ uniqueid, access_token }) =>
      this.admprofile.submitInstituteSetUpAPICall(uniqueid, formOf(this.changes()), access_token),
    offline: 'toast',
    failure: 'toast',
    told: 'toast',
    // Wrapped in a function, so that it runs when the page is left and not while the class is
    // being built.
    leadsTo: () => this.navigation.popToRoot(),
  });

  protected save() {
    // The required check would let an untouched form through, since its fields all give
    // 'unchanged'. This test keeps such a form from being submitted.
    const isChanged = Object.values(this.changes()).some((value) => value !== undefined);
    return isChanged ? this.onSubmit() : undefined;
  }
}
