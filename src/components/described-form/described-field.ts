import {
  Component,
  type OnInit,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { entriesOf } from '../../core/lists';
import type { Loaded } from '../../core/loaded';
import { dayIn } from '../../core/dates';
import { Notes } from '../../core/notes';
import { TextPipe, Texts } from '../../core/texts';
import {
  DynamicFieldProvider,
  type DynamicFormField,
  type DynamicOption,
  type DynamicOptions,
} from '../../services/dynamic-field-provider';
import { type Choice, choice, offered } from '../choice/choice';
import { CheckField } from '../check-field';
import { ChoiceField } from '../choice/choice-field';
import { DateField } from '../date-field';
import { FileField } from '../file-field';
import { TextField } from '../text-field';
import {
  type Entry,
  type FormRules,
  controlOf,
  dayToSend,
  hasElevenDigits,
  isMissing,
  isRequired,
} from './rules';

/** One field of a described form: what it asks for, and what it sends. */
@Component({
  selector: 'app-described-field',
  imports: [CheckField, ChoiceField, DateField, FileField, TextField, TextPipe],
  templateUrl: './described-field.html',
  styleUrl: './described-field.css',
  host: { '[attr.data-missing]': 'missing()' },
})
export class DescribedField implements OnInit {
  private readonly dynamicDropDownProvider = inject(DynamicFieldProvider);
  private readonly notes = inject(Notes);
  private readonly texts = inject(Texts);

  readonly field = input.required<DynamicFormField>();
  readonly rules = input.required<FormRules>();
  /** A list that the screen brings along, in place of the field's own. */
  readonly fixedChoice = input<Choice<unknown>>();

  protected readonly control = computed(() => controlOf(this.field(), this.rules()));
  private readonly options = computed(() => entriesOf(this.field().options));
  private readonly preset = computed(() => {
    const { name, value } = this.field();
    const { values } = this.rules();
    return String((values ? values[name] : value) ?? '');
  });

  /** What is typed, ticked or picked. Until the user changes it, it is sent as it came. */
  protected readonly text = linkedSignal(() => {
    const preset = this.preset();
    if (this.control() !== 'box') return preset;
    return (preset === 'Yes' && this.boxes()[0]) || idIn(this.options(), preset);
  });
  protected readonly day = computed(() => dayIn(this.text()));
  protected readonly files = signal<readonly File[]>([]);
  /** What a box sends, ticked and not. */
  protected readonly boxes = computed(
    () => this.rules().boxes ?? this.options().map(({ id }) => String(id)),
  );

  private readonly fetched = offered({
    params: () => {
      const isList = this.control() === 'choice' || this.control() === 'mobile';
      return (isList && !this.fixedChoice() && this.field().option_url) || '';
    },
    ask: (_, address) => this.dynamicDropDownProvider.getDynamicDropDownValues(address),
    offline: 'toast',
    failure: () => this.notes.toast(this.texts.get('alerterror.no_list')),
    expired: false,
    answered: ({ data }) => this.preselect(entriesOf(data)),
  });
  private readonly list: Loaded<DynamicOptions> = {
    ...this.fetched,
    value: computed(() =>
      this.field().option_url ? this.fetched.value() : { data: this.options() },
    ),
    state: computed(() => (this.field().option_url ? this.fetched.state() : 'answered')),
  };
  private readonly ownChoice = choice({
    from: this.list,
    list: ({ data }) => this.withPreset(entriesOf(data)),
    option: ({ id, name }) => ({ value: id, label: name }),
  });
  /** Of a mobile number it is the country. */
  protected readonly choice = computed<Choice<unknown>>(() => this.fixedChoice() ?? this.ownChoice);

  private readonly canBeFilled = computed(() => {
    const control = this.control();
    if (control === 'box') return this.boxes().length > 0;
    return control === 'choice' ? !this.choice().isEmpty() : !!control;
  });
  /** A number that was typed without a code gets that of its country, unless the list has none. */
  protected readonly needsCountry = computed(() => {
    const number = this.text();
    if (this.control() !== 'mobile' || !number || number.startsWith('+')) return false;
    return number !== this.preset() && !this.choice().isEmpty();
  });
  readonly entry = computed<Entry>(() => ({
    field: this.field(),
    value: this.value(),
    canBeFilled: this.canBeFilled(),
    isPartial: this.needsCountry() && !this.choice().id(),
  }));
  protected readonly isRequired = computed(() => isRequired(this.entry(), this.rules()));
  protected readonly keyboard = computed(() =>
    hasElevenDigits(this.field(), this.rules()) ? 'numeric' : undefined,
  );
  /** Its name while it must be filled in and is not. */
  protected readonly missing = computed(() =>
    isMissing(this.entry(), this.rules()) ? this.field().title : undefined,
  );

  ngOnInit() {
    if (this.control() === 'choice') this.ownChoice.id.set(this.preset());
    if (!this.field().option_url) this.preselect(this.options());
  }

  protected pickDay(day: string) {
    this.text.set(dayToSend(day, this.rules()));
  }

  private value() {
    const text = this.text();
    if (this.control() === 'choice') return this.choice().id();
    // A country alone is no number.
    if (this.control() === 'mobile') return text && this.choice().id() + text;
    return this.files()[0] ?? text;
  }

  /** What is sent must show, also where the list lacks it. */
  private withPreset(options: readonly DynamicOption[]) {
    const preset = this.preset();
    const isKnown =
      this.control() === 'mobile' ||
      ['', ...(this.rules().blanks ?? [])].includes(preset) ||
      options.some(({ id, name }) => String(id) === preset || name === preset);
    return isKnown ? options : [{ id: preset, name: preset }, ...options];
  }

  /** Chooses what the field starts with, once there is a list. */
  private preselect(options: readonly DynamicOption[]) {
    const { id } = this.ownChoice;
    if (this.control() === 'choice') id.update((preset) => idIn(options, preset));
    if (this.control() !== 'mobile') return;
    // The number may have been typed meanwhile: it stays.
    const text = this.text();
    const codes = options.map((country) => String(country.id));
    const code = codes.find((code) => text.startsWith(code));
    if (code) this.text.set(text.slice(code.length));
    id.set(code ?? codes.find((code) => code === '+91' && !this.preset()) ?? '');
  }
}

/** Servers name an option by its id or by its name. */
function idIn(options: readonly DynamicOption[], preset: string) {
  const option =
    options.find(({ id }) => String(id) === preset) ?? options.find(({ name }) => name === preset);
  return option ? String(option.id) : preset;
}
