import {
  InjectionToken,
  Injector,
  type InputSignal,
  type InputSignalWithTransform,
  Service,
  type Type,
  type WritableSignal,
  effect,
  inject,
  runInInjectionContext,
  signal,
  untracked,
} from '@angular/core';
import type { ModalOptions, PopoverOptions } from '@ionic/angular';
import { Alerts } from './alerts';
import { Leaving } from './leaving';
import { Notes } from './notes';
import { Texts } from './texts';
import { turns } from './turns';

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
export type Given<Name extends ScreenName> =
  Partial<InputsOf<Screens[Name]>> extends InputsOf<Screens[Name]>
    ? [inputs?: InputsOf<Screens[Name]>]
    : [inputs: InputsOf<Screens[Name]>];

/** What a popover or modal answers with: it is given to the screen's own `close`. */
type AnswerOf<Screen> = Screen extends { close(answer?: infer Answer): unknown } ? Answer : unknown;

/** So many milliseconds a screen may take to load, and so many until the user is told to wait. */
const patience = 15_000;
const briefly = 1000;

/** One opening of a screen. */
export interface Opened {
  readonly name: ScreenName;
  readonly inputs?: object;
  /** A notification has led here: it begins where the news stand. */
  readonly hasNews?: boolean;
  /** Its type, where several kinds lead to the same screen. */
  readonly newsType?: number;
}

/** A popover or modal over the screen. */
interface Overlay {
  opened: Opened;
  /** The screen beneath it. */
  over: Opened | undefined;
  /** Only a tap inside it leads on. */
  stays: boolean;
  /** Undefined while it is being made. */
  element?: OverlayElement;
}

interface OverlayController {
  create(options: { component: Type<unknown> }): Promise<OverlayElement>;
}

interface OverlayElement extends HTMLElement {
  present(): Promise<void>;
  dismiss(answer?: unknown): Promise<boolean>;
  onDidDismiss(): Promise<{ data?: unknown }>;
}

/** The app's one stack of screens. Screens open each other by name; inputs are handed over as they are. */
@Service()
export class Navigation {
  private readonly alerts = inject(Alerts);
  private readonly injector = inject(Injector);
  private readonly leaving = inject(Leaving);
  private readonly load = inject(SCREEN_LOADER);
  private readonly notes = inject(Notes);
  private readonly texts = inject(Texts);
  private readonly opened = signal<readonly Opened[]>([]);
  /** The screens that are open, the visible one last. */
  readonly stack = this.opened.asReadonly();
  /** What lies over the visible screen, the latest last. */
  private readonly overlays = signal<readonly Overlay[]>([]);

  /** What a screen has opened in its own place, the latest last. */
  private readonly within = new WeakMap<Opened, WritableSignal<boolean>[]>();

  /** Counts what was done too late for the screen that asked for it. */
  private readonly lateChanges = signal(0);

  private element!: HTMLIonNavElement;
  /** One change of the stack after the other, in the order in which they were asked for. */
  private readonly inTurn = turns();
  private pushing?: ScreenName;
  /** Ends the wait for a screen that is still loading. */
  private giveUp?: () => void;

  /** The root component hands over the element that shows the stack. */
  attach(element: HTMLIonNavElement) {
    this.element = element;
  }

  /** Opens a screen above the others. A second tap while it is still opening does nothing. */
  push<Name extends ScreenName>(name: Name, ...[inputs]: Given<Name>) {
    return this.open({ name, inputs });
  }

  /** The same from a notification, which tells only its type: tabs turn to where the news stand. */
  pushNews(name: ScreenName, newsType: number) {
    return this.open({ name, hasNews: true, newsType });
  }

  private async open(opened: Opened) {
    const { name, inputs } = opened;
    if (this.pushing === name) return;
    this.pushing = name;
    try {
      await this.inTurn(async () => {
        const screen = await this.fetch(name);
        if (!screen) return;
        this.opened.update((stack) => [...stack, opened]);
        await this.element.push(screen, inputs);
      });
    } finally {
      this.pushing = undefined;
    }
  }

  /** Puts a screen in the place of the visible one. */
  replace<Name extends ScreenName>(name: Name, ...[inputs]: Given<Name>) {
    return this.inTurn(async () => {
      const screen = await this.fetch(name);
      if (!screen) return;
      const last = this.opened().length - 1;
      this.opened.update((stack) => [...stack.slice(0, last), { name, inputs }]);
      await this.element.push(screen, inputs);
      await this.element.removeIndex(last);
    });
  }

  /**
   * Begins all open screens again: the visible one at once, those beneath it when the user comes
   * back to them. Nothing that they had loaded or that was chosen in them is left. So one that was
   * opened for a record goes, with what lies upon it.
   */
  startAnew() {
    return this.inTurn(async () => {
      const [root, ...others] = this.opened();
      const ofRecord = others.findIndex(({ inputs }) => inputs);
      const kept = ofRecord < 0 ? others : others.slice(0, ofRecord);
      const stack = [root, ...kept].map(({ name }) => ({ name }));
      const pages = await Promise.all(
        stack.map(async ({ name }) => ({ component: await this.load(name) })),
      );
      this.opened.set(stack);
      await this.element.setPages(pages, { animated: false });
    });
  }

  /** Replaces all open screens by one. */
  setRoot<Name extends ScreenName>(name: Name, ...[inputs]: Given<Name>) {
    return this.inTurn(async () => {
      const screen = await this.fetch(name, false);
      if (!screen) return;
      this.opened.set([{ name, inputs }]);
      await this.element.setRoot(screen, inputs);
    });
  }

  /** Whether the way back leads anywhere inside the app. */
  canGoBack() {
    return !!this.giveUp || this.here() !== this.opened().at(0);
  }

  /**
   * The way back that every phone has: gives up a screen that is still loading, closes what lies over
   * the screen, else leaves the screen.
   */
  async goBack() {
    if (this.giveUp) return this.giveUp();
    if (!this.overlays().at(-1)?.stays) await this.goBackFrom(this.here());
  }

  /** The user wants to leave this screen, popover or modal, or what it has opened in its own place. */
  async goBackFrom(screen: Opened | undefined) {
    if (!screen) return;
    const latest = this.within.get(screen)?.findLast((isOpen) => isOpen());
    if (latest) latest.set(false);
    else if (await this.leaving.mayLeave([screen])) await this.leave(screen);
  }

  /**
   * For the screen that is just being created: whether it shows something in its own place, such as a
   * filter over its list. While that is true, the way back only closes it:
   *
   *     protected readonly filterpage = this.navigation.opensWithin();
   */
  opensWithin() {
    const isOpen = signal(false);
    const screen = this.here();
    if (screen) this.within.set(screen, [...(this.within.get(screen) ?? []), isOpen]);
    return isOpen;
  }

  /** For what leads away from all that is open: asks first where something would be lost. */
  mayLeaveAll() {
    return this.leaving.mayLeave(this.allOpen());
  }

  /** Whether anything was entered on what is open that the server does not have. */
  hasUnsent() {
    return this.leaving.wouldLose(this.allOpen());
  }

  private allOpen() {
    return [...this.opened(), ...this.overlays().map(({ opened }) => opened)];
  }

  /** Goes back; on the last screen there is nothing to go back to. */
  pop(count = 1) {
    return this.inTurn(() => this.backTo(this.opened().length - 1 - count));
  }

  /** What the user has before them: the visible screen, or what lies over it. */
  here(): Opened | undefined {
    const screen = untracked(this.opened).at(-1);
    // One that led on to this screen may still be closing.
    const isAbove = ({ stays, over }: Overlay) => stays || over === screen;
    return untracked(this.overlays).findLast(isAbove)?.opened ?? screen;
  }

  /** What the user sees of a screen, popover or modal; undefined once it is left or covered. */
  elementOf(screen: Opened | undefined): Element | undefined {
    const overlay = this.overlays().find(({ opened }) => opened === screen);
    if (overlay) return overlay.element;
    return this.opened().at(-1) === screen
      ? (this.element.lastElementChild ?? undefined)
      : undefined;
  }

  /** Whether the user has not left it yet. */
  isOpen(opened: Opened) {
    return this.opened().includes(opened) || this.overlays().some((over) => over.opened === opened);
  }

  /**
   * Goes back from this screen, or closes this popover or modal, with its answer, unless the user has
   * left it or opened another above it.
   */
  async leave(opened: Opened | undefined, answer?: unknown) {
    if (this.here() !== opened) return;
    const overlay = this.overlays().find((over) => over.opened === opened);
    if (overlay) await overlay.element?.dismiss(answer);
    else {
      await this.inTurn(async () => {
        if (this.opened().at(-1) === opened) await this.backTo(this.opened().length - 2);
      });
    }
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
   * For the screen that is just being created, and what it is made of: runs `entered` now, and each
   * time the user comes back to it.
   */
  onEnter(entered: () => void) {
    const screen = this.opened().at(-1);
    effect(() => {
      if (this.opened().at(-1) === screen) untracked(entered);
    });
  }

  /**
   * The same for what only loads: runs also when a change that was sent before comes through late. What
   * the user has chosen here since must stay.
   */
  onNews(load: () => void) {
    const screen = this.opened().at(-1);
    effect(() => {
      this.lateChanges();
      if (this.opened().at(-1) === screen) untracked(load);
    });
  }

  /**
   * What was sent from a screen has been done, or may have been. Who has left it meanwhile may look at
   * what changed.
   */
  tellChange(from: Opened | undefined) {
    if (this.here() !== from) this.lateChanges.update((count) => count + 1);
  }

  /**
   * Shows a screen as a popover. Ends when it is closed, with what it answered. One that `stays` is
   * closed neither by the way back nor by another screen.
   */
  openPopover<Name extends ScreenName>(
    name: Name,
    inputs: InputsOf<Screens[Name]>,
    {
      stays = false,
      ...options
    }: Omit<PopoverOptions, 'component' | 'componentProps'> & { stays?: boolean } = {},
  ) {
    const load = async () => (await import('@ionic/angular/popover-controller')).PopoverController;
    return this.openOver(name, inputs, load, options, stays);
  }

  /** Shows a screen over all of the screen before it. Ends when it is closed, with its answer. */
  openModal<Name extends ScreenName>(
    name: Name,
    inputs: InputsOf<Screens[Name]>,
    options: Omit<ModalOptions, 'component' | 'componentProps'> = {},
  ) {
    const load = async () => (await import('@ionic/angular/modal-controller')).ModalController;
    return this.openOver(name, inputs, load, options);
  }

  private async openOver<Name extends ScreenName>(
    name: Name,
    inputs: object,
    loadController: () => Promise<new () => OverlayController>,
    options: { backdropDismiss?: boolean },
    stays = false,
  ) {
    const screen = this.opened().at(-1);
    const loading = Promise.all([this.load(name), loadController()]);
    const loaded = await this.fetch(name, true, loading);
    // A second tap may come before it shows.
    const isThere = this.overlays().some(({ opened }) => opened.name === name);
    if (!loaded || isThere) return undefined;
    const [component, Controller] = loaded;
    const controller = runInInjectionContext(this.injector, () => new Controller());
    // It stands there before it is made, since its own code asks where it is.
    const overlay: Overlay = { opened: { name, inputs }, over: screen, stays };
    this.overlays.update((overlays) => [...overlays, overlay]);
    try {
      const given = { ...options, ...closedHere, component, componentProps: inputs };
      const element = (overlay.element = await controller.create(given));
      if (options.backdropDismiss ?? !stays)
        onTapBeside(element, () => this.goBackFrom(overlay.opened));
      await element.present();
      // It belongs to the screen beneath it, and goes with it.
      const following = effect(
        () => {
          if (!stays && this.opened().at(-1) !== screen) untracked(() => void element.dismiss());
        },
        { injector: this.injector },
      );
      const { data } = await element.onDidDismiss();
      following.destroy();
      return data as AnswerOf<Screens[Name]> | undefined;
    } finally {
      this.overlays.update((overlays) => overlays.filter((other) => other !== overlay));
    }
  }

  /** A browser fetches a screen when it is first opened, and may have no network then. */
  private async fetch<Loaded = Type<unknown>>(
    name: ScreenName,
    canBeGivenUp = true,
    loading = this.load(name) as Promise<Loaded>,
  ) {
    let arrived: (() => void) | undefined;
    const telling = setTimeout(() => {
      arrived = this.notes.wait(this.texts.get('showloder.loding'));
    }, briefly);
    const givenUp = Promise.withResolvers<undefined>();
    if (canBeGivenUp) this.giveUp = () => givenUp.resolve(undefined);
    try {
      return await Promise.race([loading, givenUp.promise, tooLong()]);
    } catch (failure) {
      console.warn(`${name} did not load:`, failure);
      void this.alerts.show(this.texts.get('network.title'), this.texts.get('network.//subTitle'));
      return undefined;
    } finally {
      clearTimeout(telling);
      arrived?.();
      this.giveUp = undefined;
    }
  }

  private async backTo(index: number) {
    if (index < 0 || index >= this.opened().length - 1) return;
    this.opened.update((stack) => stack.slice(0, index + 1));
    await this.element.popTo(index);
  }
}

/** The framework would close it at once, with all that was entered. */
const closedHere = { backdropDismiss: false };

/** Runs `leave` when the user taps beside a popover or modal, or presses Escape in it. */
function onTapBeside(element: HTMLElement, leave: () => Promise<void>) {
  element.addEventListener(
    'click',
    (tap) => (tap.composedPath()[0] as Element).localName === 'ion-backdrop' && void leave(),
    { capture: true },
  );
  element.addEventListener('keydown', ({ key }) => key === 'Escape' && void leave());
}

/** A network may be there and yet bring nothing: other screens must not wait for it. */
function tooLong() {
  return new Promise<never>((_, reject) => {
    setTimeout(() => reject(new Error('It takes too long.')), patience);
  });
}
