import { Service, inject } from '@angular/core';
import { openInBrowser } from '../device/browser';
import { Alerts } from './alerts';
import { Texts } from './texts';

/** Opens addresses that the server names. */
@Service()
export class Links {
  private readonly alerts = inject(Alerts);
  private readonly texts = inject(Texts);

  /** Only web pages open: other kinds of address could start anything on the device. */
  open(address: string | undefined) {
    if (address && /^https?:\/\//i.test(address)) openInBrowser(address);
    else void this.alerts.show(this.texts.get('general.no_web_page'));
  }
}
