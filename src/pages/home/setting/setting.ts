/*
 * Offers the configured languages in an alert, stores the chosen code in the session and switches
 * the app's texts to it. Offline, it shows a notice instead and changes nothing.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PageHeader } from '../../../components/page-header';
import { Alerts } from '../../../core/alerts';
import { NetworkCheckProvider } from '../../../core/network-check-provider';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { settings } from '../../../settings';

/** Lets the user choose the language of the app. */
@Component({
  selector: 'app-setting',
  imports: [IonContent, IonIcon, PageHeader, TextPipe],
  templateUrl: './setting.html',
  styleUrl: './setting.css',
})
export class SettingPage {
  private readonly alerts = inject(Alerts);
  private readonly network = inject(NetworkCheckProvider);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  protected readonly language = once(async () => {
    if (!this.network.online()) return this.server.showShortOffline('Network Status');
    const current = this.texts.language();
    // The current language is preselected if it is among those offered, otherwise the first one
    // is.
    const language = await this.alerts.pickOne(
      this.texts.get('app.language'),
      settings.languages.map((code) => ({ label: nameOf(code), value: code })),
      settings.languages.includes(current) ? current : settings.languages[0],
    );
    // Closing the alert without a choice keeps the current language.
    if (!language) return;
    void this.session.write({ language });
    await this.texts.use(language);
  });
}

/** A language in its own words. */
function nameOf(code: string) {
  // The code serves both as the language to write in and the one to be named: 'de' gives
  // 'Deutsch'. Without a name the code itself is the label.
  return new Intl.DisplayNames(code, { type: 'language' }).of(code) ?? code;
}
