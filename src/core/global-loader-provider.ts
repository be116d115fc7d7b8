/*
 * Keeps one shared waiting indicator by holding the function that ends it, and hands messages on
 * to `Alerts` and the end of a session to `Server`.
 */
import { Service, inject } from '@angular/core';
import type { AlertButton } from '@ionic/angular';
import { Alerts } from './alerts';
import { Notes } from './notes';
import { Server } from './server';
import { Texts } from './texts';

/** The waiting indicator that several screens share, and messages with a fixed form. */
@Service()
export class GlobalLoaderProvider {
  private readonly alerts = inject(Alerts);
  private readonly notes = inject(Notes);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);
  private arrived?: () => void;

  /** Only `dismissLoader` closes it, not the user. */
  presentLoader() {
    // Calls are not counted: a second one replaces the indicator, and a single `dismissLoader`
    // then ends the waiting.
    this.arrived?.();
    this.arrived = this.notes.wait(this.texts.get('showloder.Wait'), { closable: false });
  }

  dismissLoader() {
    this.arrived?.();
    this.arrived = undefined;
  }

  /**
   * Resolves with the `role` of the chosen button. A tap beside the alert closes it only if a
   * button has the role "cancel".
   */
  showGeneralAlert(title: string, subTitle: string, buttons: AlertButton[]) {
    return this.alerts.ask(title, subTitle, buttons);
  }

  showServerSuccessAlert(title: string, subTitle: string, buttons: AlertButton[]) {
    return this.showGeneralAlert(title, subTitle, buttons);
  }

  showServerErrorAlert(title: string, subTitle: string, buttons: AlertButton[]) {
    return this.showGeneralAlert(title, subTitle, buttons);
  }

  /**
   * Unlike the alerts above, the same title and message asked for twice at once appear once.
   */
  showUserAlert(title: string, message: string) {
    return this.alerts.show(title, message);
  }

  showSessionExpiredAlert() {
    return this.server.endSession(this.texts.get('alerterror.session_expired'));
  }
}
