import { Service, effect, inject } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { Platform } from '@ionic/angular/platform';
import { PopoverController } from '@ionic/angular/popover-controller';
import { Navigation } from '../core/navigation';
import { phone } from '../device/phone';

/** Makes the phone's back button, and the browser's, go back one screen. */
@Service()
export class BackButton {
  private readonly alerts = inject(AlertController);
  private readonly navigation = inject(Navigation);
  private readonly platform = inject(Platform);
  private readonly popovers = inject(PopoverController);

  listen() {
    // An open menu, or what a tap beside it closes, comes first: the framework sees to that.
    this.platform.backButton.subscribeWithPriority(10, () => void this.goBack());
    if (phone.platform() === 'web') this.followBrowser();
  }

  private async goBack() {
    // A message waits for one of its buttons.
    if (await this.alerts.getTop()) return;
    const popover = await this.popovers.getTop();
    if (popover) await popover.dismiss();
    else if (this.navigation.stack().length > 1) await this.navigation.pop();
    else if (phone.platform() === 'android') await phone.moveToBackground();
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
