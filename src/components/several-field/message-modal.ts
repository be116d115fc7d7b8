import {
  Component,
  ElementRef,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { Navigation } from '../../core/navigation';
import { TextPipe } from '../../core/texts';
import { LazyImage } from '../lazy-image';
import type { Option } from '../select-field';

/** With more options than these, a search is of use. */
const easyToSurvey = 12;

/** The list that a field opens to have several chosen, such as who gets a message, or one of many. */
@Component({
  selector: 'app-message-modal',
  imports: [IonButton, IonInput, LazyImage, TextPipe],
  templateUrl: './message-modal.html',
  styleUrl: './message-modal.css',
  host: { '[class.long]': 'isLong()', '(ionViewDidEnter)': 'showChosen()' },
})
export class MessageModalPage {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly navigation = inject(Navigation);
  private readonly screen = this.navigation.here();

  readonly title = input.required<string>();
  readonly options = input.required<readonly Option[]>();
  /** The ids chosen before. */
  readonly selected_options = input.required<readonly string[]>();
  /** Only one can be chosen. */
  readonly one = input(false);

  protected readonly isLong = computed(() => this.options().length > easyToSurvey);
  protected readonly hasPhotos = computed(() => this.options().some(({ photo }) => photo));
  protected readonly search = signal('');
  private readonly texts = computed(() =>
    this.options().map((option) => ({
      ...option,
      value: String(option.value),
      // A name may be missing, or be a number.
      label: String(option.label ?? ''),
    })),
  );
  protected readonly shown = computed(() => {
    const words = this.search().toLowerCase().split(' ');
    return this.texts().filter(({ label }) => {
      const name = label.toLowerCase();
      return words.every((word) => name.includes(word));
    });
  });

  protected readonly selected = linkedSignal<ReadonlySet<string>>(
    () => new Set(this.selected_options()),
  );
  protected readonly isAll = computed(() =>
    this.shown().every(({ value, disabled }) => disabled || this.selected().has(value)),
  );

  /** Only now does the list have its size. */
  protected showChosen() {
    if (this.one()) this.element.querySelector(':checked')?.scrollIntoView({ block: 'center' });
  }

  protected select(id: string, isSelected: boolean) {
    if (this.one()) this.selected.set(new Set([id]));
    else this.change([id], isSelected);
  }

  /** Those that the search leaves out stay as they are. */
  protected selectAll(areSelected: boolean) {
    const free = this.shown().filter(({ disabled }) => !disabled);
    this.change(
      free.map(({ value }) => value),
      areSelected,
    );
  }

  protected selectAndClose() {
    const ids = this.texts().map(({ value }) => value);
    return this.close(ids.filter((id) => this.selected().has(id)));
  }

  /** Without an answer all stays as it was. */
  close(chosen?: readonly string[]) {
    return this.navigation.leave(this.screen, chosen);
  }

  private change(ids: readonly string[], areSelected: boolean) {
    this.selected.update((selected) => {
      const changed = new Set(selected);
      for (const id of ids) {
        if (areSelected) changed.add(id);
        else changed.delete(id);
      }
      return changed;
    });
  }
}
