import { Service, inject } from '@angular/core';
import { CapacitorHttp } from '@capacitor/core';
import { Navigation } from '../core/navigation';
import { NetworkCheckProvider } from '../core/network-check-provider';
import { Session } from '../core/session';
import { phone } from '../device/phone';
import { settings } from '../settings';

/** Asks users of the Android app to update when the store shows another version than theirs. */
@Service()
export class UpdateCheck {
  private readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  private readonly session = inject(Session);

  async run() {
    if (phone.platform() === 'web') return;
    const [packageName, version] = await Promise.all([
      phone.packageName(),
      phone.appVersion().catch(() => 'unknown'),
    ]);
    await this.session.write({ ourAppPackageName: packageName });
    if (!this.network.online() || phone.platform() !== 'android') return;

    const listed = await publishedVersion(packageName);
    if (listed === undefined || listed === version) return;
    await this.navigation.openPopover(
      'AppUpdatePopoverPage',
      {},
      { showBackdrop: false, backdropDismiss: false, cssClass: 'update', stays: true },
    );
  }
}

/** Reads the version off the store's public page; undefined when the page does not tell. */
async function publishedVersion(packageName: string) {
  const query = new URLSearchParams({ id: packageName, hl: 'en' });
  const address = `https://${settings.storeListingHost}/store/apps/details?${query}`;
  try {
    // Sent by the phone itself: the store does not let other pages read its own.
    const { data: page } = (await CapacitorHttp.get({ url: address })) as { data: string };
    const label = /<div[^>]*?>Current Version<\/div><span[^>]*?>(.*?)><\/div>/.exec(page);
    return label ? /htlgb">([^<]*)<\/s/.exec(label.join())?.[1] : undefined;
  } catch {
    return undefined;
  }
}
