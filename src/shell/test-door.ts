import type { InputsOf, Navigation, ScreenName, Screens } from '../core/navigation';

interface Wish<Name extends ScreenName> {
  name: Name;
  inputs: InputsOf<Screens[Name]>;
  popover: boolean;
}

/**
 * Lets tests open a screen that nothing leads to:
 * `dispatchEvent(new CustomEvent('open-screen', { detail: { name, inputs } }))`.
 */
export function openTestDoor(navigation: Navigation) {
  addEventListener('open-screen', (event) => {
    // Whoever sends the event has checked that the inputs are those of the screen.
    const { name, inputs, popover } = (event as CustomEvent<Wish<'SettingPage'>>).detail;
    void (popover ? navigation.openPopover(name, inputs) : navigation.push(name, inputs));
  });
}
