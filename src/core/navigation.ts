import {
  InjectionToken,
  type InputSignal,
  type InputSignalWithTransform,
  Service,
  type Type,
  effect,
  inject,
  signal,
  untracked,
} from '@angular/core';
import type { PopoverOptions } from '@ionic/angular';
import { PopoverController } from '@ionic/angular/popover-controller';
import { Alerts } from './alerts';
import { Texts } from './texts';

/** Every screen by name, with its class. The screen registry fills it in. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- see above
export interface Screens {}
export type ScreenName = keyof Screens;

/** Loads a screen's class. The screen registry provides it. */
export const SCREEN_LOADER = new InjectionToken<(name: ScreenName) => Promise<Type<unknown>>>(
  'screen loader',
);

type ValueOf<Input> =
  Input extends InputSignal<infer Value>
    ? Value
    : Input extends InputSignalWithTransform<unknown, infer Value>
      ? Value
      : never;
type InputNames<Screen> = {
  [Name in keyof Screen]: ValueOf<Screen[Name]> extends never ? never : Name;
}[keyof Screen];
type Optional<Screen> = {
  [Name in InputNames<Screen>]: undefined extends ValueOf<Screen[Name]> ? Name : never;
}[InputNames<Screen>];
/** What a screen is given: its inputs. Those that may be undefined can be left out. */
export type InputsOf<Screen> = {
  [Name in Exclude<InputNames<Screen>, Optional<Screen>>]: ValueOf<Screen[Name]>;
} & { [Name in Optional<Screen>]?: ValueOf<Screen[Name]> };
/** The inputs may be left out where none is needed. */
type Given<Name extends ScreenName> =
  Partial<InputsOf<Screens[Name]>> extends InputsOf<Screens[Name]>
    ? [inputs?: InputsOf<Screens[Name]>]
    : [inputs: InputsOf<Screens[Name]>];

/** What a popover's screen answers with: it is given to the screen's own `close`. */
type AnswerOf<Screen> = Screen extends { close(answer?: infer Answer): unknown } ? Answer : unknown;

/** One opening of a screen. */
export interface Opened {
  readonly name: ScreenName;
}

/** The app's one stack of screens. Screens open each other by name; inputs are handed over as they are. */
@Service()
export class Navigation {
  private readonly alerts = inject(Alerts);
  private readonly load = inject(SCREEN_LOADER);
  private readonly popovers = inject(PopoverController);
  private readonly texts = inject(Texts);
  private readonly opened = signal<readonly Opened[]>([]);
  /** The screens that are open, the visible one last. */
  readonly stack = this.opened.asReadonly();

  private element!: HTMLIonNavElement;
  private last: Promise<unknown> = Promise.resolve();
  private pushing?: ScreenName;

  /** The root component hands over the element that shows the stack. */
  attach(element: HTMLIonNavElement) {
    this.element = element;
  }

  /** Opens a screen above the others. A second tap while it is still opening does nothing. */
  async push<Name extends ScreenName>(name: Name, ...[inputs]: Given<Name>) {
    if (this.pushing === name) return;
    this.pushing = name;
    try {
      await this.inTurn(async () => {
        const screen = await this.fetch(name);
        if (!screen) return;
        this.opened.update((stack) => [...stack, { name }]);
        await this.element.push(screen, inputs);
      });
    } finally {
      this.pushing = undefined;
    }
  }

  /** Replaces all open screens by one. */
  setRoot<Name extends ScreenName>(name: Name, ...[inputs]: Given<Name>) {
    return this.inTurn(async () => {
      const screen = await this.fetch(name);
      if (!screen) return;
      this.opened.set([{ name }]);
      await this.element.setRoot(screen, inputs);
    });
  }

  /** Goes back; on the last screen there is nothing to go back to. */
  pop(count = 1) {
    return this.inTurn(() => this.backTo(this.opened().length - 1 - count));
  }

  /** Goes back from this screen, unless the user has left it or opened another above it. */
  leave(screen: Opened | undefined) {
    return this.inTurn(() =>
      this.opened().at(-1) === screen ? this.backTo(this.opened().length - 2) : Promise.resolve(),
    );
  }

  /** Goes back to the latest screen of that name; without one, nothing happens. */
  popTo(name: ScreenName) {
    return this.inTurn(() =>
      this.backTo(this.opened().findLastIndex((open) => open.name === name)),
    );
  }

  popToRoot() {
    return this.inTurn(() => this.backTo(0));
  }

  /**
   * For the screen that is just being created, and what it is made of: runs `entered` now and each
   * time the user comes back to it.
   */
  onEnter(entered: () => void) {
    const screen = this.opened().at(-1);
    effect(() => {
      if (this.opened().at(-1) === screen) untracked(entered);
    });
  }

  /** Shows a screen as a popover. Ends when it is closed, with what it answered. */
  async openPopover<Name extends ScreenName>(
    name: Name,
    inputs: InputsOf<Screens[Name]>,
    options: Omit<PopoverOptions, 'component' | 'componentProps'> = {},
  ) {
    const component = await this.fetch(name);
    if (!component) return undefined;
    const popover = await this.popovers.create({ ...options, component, componentProps: inputs });
    await popover.present();
    return (await popover.onDidDismiss()).data as AnswerOf<Screens[Name]> | undefined;
  }

  /** For the popover that is just being created: it goes with the screen beneath it. */
  closeWithScreen(close: () => unknown) {
    const screen = this.opened().at(-1);
    effect(() => {
      if (this.opened().at(-1) !== screen) untracked(close);
    });
  }

  /** A browser fetches a screen when it is first opened, and may have no network then. */
  private async fetch(name: ScreenName) {
    try {
      return await this.load(name);
    } catch (failure) {
      console.warn(`${name} did not load:`, failure);
      void this.alerts.show(this.texts.get('network.title'), this.texts.get('network.//subTitle'));
      return undefined;
    }
  }

  private async backTo(index: number) {
    if (index < 0 || index >= this.opened().length - 1) return;
    this.opened.update((stack) => stack.slice(0, index + 1));
    await this.element.popTo(index);
  }

  /** One change of the stack after the other, in the order in which they were asked for. */
  private inTurn(change: () => Promise<void>) {
    const done = this.last.then(change);
    this.last = done.catch(() => undefined);
    return done;
  }
}
