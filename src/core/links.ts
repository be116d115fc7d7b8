import { Service, inject } from '@angular/core';
import { openInBrowser, visitInBrowser } from '../device/browser';
import { Alerts } from './alerts';
import { doubleTapOver } from './once';
import { Texts } from './texts';

/**
 * Opens web pages. Best in the tap itself: where the address comes later, some browsers want another
 * tap, and a link is shown for it.
 */
@Service()
export class Links {
  private readonly alerts = inject(Alerts);
  private readonly texts = inject(Texts);
  /** What was opened just now. */
  private latest?: string | null;

  /** Opens what is linked in a text: a web page, a telephone number or a mail address. */
  async openLinked(address: string | null) {
    // The device hands these to its telephone and its mail.
    if (/^(tel|mailto):/i.test(address ?? '')) location.assign(address!);
    else await this.open(address);
  }

  /** Opens an address that the server names. A double tap opens one page. */
  async open(address: string | null | undefined) {
    if (address && address === this.latest) return;
    this.latest = address;
    void doubleTapOver().then(() => (this.latest = undefined));
    await this.begin(address, openInBrowser);
  }

  /** Opens a page of the institute: `openPage(this.url.printreciptUrl(id))`. */
  openPage(address: string) {
    return this.open(pageOf(address));
  }

  /**
   * Opens a page of the institute over the app, such as a payment, and waits until the user has
   * closed it. False when it was never open:
   *
   *     if (await this.links.visitPage(address)) this.reload();
   */
  visitPage(address: string) {
    return this.visit(pageOf(address));
  }

  /** The same for an address that the server names. */
  async visit(address: string | null | undefined) {
    const visit = await this.begin(address, visitInBrowser);
    await visit?.closed;
    return !!visit;
  }

  /** Only web pages open. */
  private async begin<Opened>(
    address: string | null | undefined,
    open: (address: string) => Opened,
  ) {
    if (!isWebAddress(address)) {
      await this.alerts.show(this.texts.get('general.no_web_page'));
      return undefined;
    }
    let opened = open(address);
    if (opened) return opened;
    await this.alerts.ask(this.texts.get('general.page_ready'), '', [
      { text: this.texts.get('app.cancel'), role: 'cancel' },
      { text: this.texts.get('general.open'), handler: () => void (opened = open(address)) },
    ]);
    return opened;
  }
}

/** Other kinds of address could start anything on the device, or run as a part of the app. */
export function isWebAddress(address: string | null | undefined): address is string {
  return /^https?:\/\//i.test(address ?? '');
}

/** The institute's pages are on its web host; `UrlProvider` names the host of its requests. */
function pageOf(address: string) {
  return address.replace('-v1', '');
}
