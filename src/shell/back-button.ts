import { Service, inject } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { Platform } from '@ionic/angular/platform';
import { Navigation } from '../core/navigation';
import { Session } from '../core/session';
import { phone } from '../device/phone';

/** What may lie over a screen. */
const covers = 'ion-menu.show-menu, ion-alert, ion-action-sheet, ion-modal, ion-popover';

/** Makes the phone's back button, and the browser's, go back one screen. */
@Service()
export class BackButton {
  private readonly alerts = inject(AlertController);
  private readonly navigation = inject(Navigation);
  private readonly platform = inject(Platform);
  private readonly session = inject(Session);

  listen() {
    // An open menu, or what a tap beside it closes, comes first: the framework sees to that.
    this.platform.backButton.subscribeWithPriority(10, () => void this.goBack());
    if (phone.platform() === 'web') this.followBrowser();
  }

  private async goBack() {
    // A message waits for one of its buttons.
    if (await this.alerts.getTop()) return;
    const { navigation } = this;
    if (navigation.canGoBack()) await navigation.goBack();
    else if (phone.platform() === 'android') await phone.moveToBackground();
  }

  /**
   * The app's address never changes: spare entries in the history, which are numbered, catch the
   * button. Browsers pass over those that were made without a tap, so each tap that may lead on
   * leaves one behind.
   */
  private followBrowser() {
    const place = () => Number(history.state ?? 0);
    let spares = place();
    const addSpare = () => history.pushState(++spares, '');
    const leadsOn = () => spares < this.navigation.stack().length;
    addEventListener('click', () => leadsOn() && addSpare(), { capture: true });
    addEventListener('popstate', () => {
      const isForward = place() > spares;
      spares = place();
      if (isForward) return;
      const leadsOut = !this.navigation.canGoBack() && !document.querySelector(covers);
      if (leadsOut) return history.go(-1 - spares);
      if (!spares) addSpare();
      document.dispatchEvent(new Event('backbutton'));
    });
    // Whoever closes or reloads the page leaves the form, too.
    addEventListener('beforeunload', (event) => {
      if (this.session.isHeld && this.navigation.hasUnsent()) event.preventDefault();
    });
  }
}
