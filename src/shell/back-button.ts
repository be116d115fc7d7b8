import { Service, effect, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { Navigation } from '../core/navigation';
import { phone } from '../device/phone';

/** Makes the phone's back button, and the browser's, go back one screen. */
@Service()
export class BackButton {
  private readonly navigation = inject(Navigation);
  private readonly platform = inject(Platform);

  listen() {
    // An open menu, alert or popover comes first: the framework gives it a higher priority.
    this.platform.backButton.subscribeWithPriority(10, () => {
      if (this.navigation.stack().length > 1) void this.navigation.pop();
      else if (phone.platform() === 'android') void phone.moveToBackground();
    });
    if (phone.platform() === 'web') this.followBrowser();
  }

  /**
   * The app's address never changes, so a spare entry in the history catches the button as long as
   * there is a screen to go back to.
   */
  private followBrowser() {
    const { stack } = this.navigation;
    let hasSpare = false;
    effect(() => {
      if (stack().length < 2 || hasSpare) return;
      history.pushState(null, '');
      hasSpare = true;
    });
    addEventListener('popstate', () => {
      hasSpare = stack().length > 1;
      if (!hasSpare) return;
      history.pushState(null, '');
      document.dispatchEvent(new Event('backbutton'));
    });
  }
}
