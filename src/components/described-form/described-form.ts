import {
  Component,
  ElementRef,
  computed,
  effect,
  inject,
  input,
  output,
  viewChildren,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { Alerts } from '../../core/alerts';
import { aboutMissing, forgetMissingFields, nameMissingFields } from '../../core/missing-fields';
import { Notes } from '../../core/notes';
import { TextPipe, Texts } from '../../core/texts';
import type { DynamicFormDescriptor } from '../../services/dynamic-field-provider';
import type { Choice } from '../choice/choice';
import { EmptyNote } from '../empty-note';
import { DescribedField } from './described-field';
import { type FormRules, faultIn, isMissing, partsOf, screensOf } from './rules';

/** What a screen of the form sends. */
export interface SentScreen {
  /** Nothing follows: the form is complete. */
  isLast: boolean;
  parts: Record<string, string | File>;
}

/**
 * A form that the server describes, with its button:
 *
 *     <app-described-form
 *       [description]="description.value()"
 *       [rules]="detailsEdit"
 *       [submitText]="'agree.submit' | text"
 *       (submitted)="send($event)"
 *     />
 *
 * What the screen asks for besides stands inside, above the button. `submitted` comes once all that the `rules` ask for is filled in. The input stays until the form is
 * gone, or shows another `screen`.
 */
@Component({
  selector: 'app-described-form',
  imports: [DescribedField, EmptyNote, IonButton, TextPipe],
  templateUrl: './described-form.html',
  styleUrl: './described-form.css',
})
export class DescribedForm {
  private readonly alerts = inject(Alerts);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly notes = inject(Notes);
  private readonly texts = inject(Texts);

  /** Undefined until the server has answered. */
  readonly description = input.required<DynamicFormDescriptor | undefined>();
  /** `registration`, `detailsEdit` or `admission`. */
  readonly rules = input.required<FormRules>();
  /** Which screen shows, of a form that goes in steps. */
  readonly screen = input(0);
  /** Lists that the screen brings along, by the names of their fields. */
  readonly choices = input<Partial<Record<string, Choice<unknown>>>>({});
  readonly submitText = input.required<string>();
  readonly submitted = output<SentScreen>();

  private readonly fields = viewChildren(DescribedField);
  private readonly screens = computed(() => {
    const { status, field_info } = this.description() ?? {};
    return status === '200' ? screensOf(field_info ?? [], this.rules()) : [];
  });
  protected readonly groups = computed(() => this.screens()[this.screen()]);

  /** "2 of 4", where others follow. */
  protected readonly step = computed(() => {
    const { length } = this.screens();
    if (length < 2) return '';
    return this.texts.get('agree.step', this.screen() + 1).replace('{}', String(length));
  });

  constructor() {
    effect(() => {
      this.screen();
      forgetMissingFields(this.element.nativeElement);
    });
  }

  protected async submit() {
    const entries = this.fields().map((field) => field.entry());
    const fault = faultIn(entries, this.rules(), this.texts);
    if (!fault) {
      const isLast = this.screen() === this.screens().length - 1;
      return this.submitted.emit({ isLast, parts: partsOf(entries, this.rules()) });
    }
    const { entry, message } = fault;
    const form = this.element.nativeElement;
    const named = nameMissingFields(form, typeof message === 'string' ? message : '');
    const fields = form.querySelectorAll('app-described-field');
    fields[entries.indexOf(entry)].scrollIntoView({ block: 'center', behavior: 'smooth' });
    if (typeof message !== 'string') return this.alerts.show(...message);
    return this.notes.toast(isMissing(entry, this.rules()) ? named : message, aboutMissing);
  }
}
