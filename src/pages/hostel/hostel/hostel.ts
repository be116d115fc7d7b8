/*
 * Shows the start page of the hostel module as a grid of tiles, two in a row. The template draws
 * one button for each entry of `tiles`, and a tap hands the page name of that entry to `open`,
 * which goes there if the device is online. The element for switching the institute sits below the
 * content.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ModuleIcon } from '../../../components/module-icon';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { type TextKey, TextPipe } from '../../../core/texts';

/** What students and employees find about the hostel. */
@Component({
  selector: 'app-hostel',
  imports: [IonContent, ModuleIcon, PageHeader, SwitchInstituteComponent, TextPipe],
  template: `
    <app-page-header [title]="'general.hostel' | text" />

    <ion-content>
      <div class="tiles">
        @for (tile of tiles; track tile) {
          <button type="button" (click)="open(tile[2])">
            <app-module-icon [name]="tile[0]" module="Hostel" />
            {{ tile[1] | text }}
          </button>
        }
      </div>
    </ion-content>

    <app-switch-institute />
  `,
  styles: `
    .tiles {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: 12px;
      padding: var(--velo-space);
    }

    button {
      display: grid;
      gap: 12px;
      justify-items: center;
      align-content: start;
      min-height: 124px;
      padding: 22px 10px 14px;
      border-radius: var(--velo-radius);
      background: var(--velo-paper);
      color: var(--velo-ink);
      font: inherit;
      font-weight: 600;
      box-shadow: var(--velo-shadow);
    }
  `,
})
export class HostelPage {
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  /**
   * The template picks the parts by position: 0 is the icon, 1 the label and 2 the page, so their
   * order has to stay. `as const` keeps the page names as exact types for `open`, and `satisfies`
   * checks the labels against the known text keys without losing them.
   */
  protected readonly tiles = [
    ['paper', 'general.hostel Feedback', 'HostelFeedbackPage'],
    ['md-log-out', 'hostel.Out Pass', 'HostelOutPassPage'],
    ['construct', 'hostel.Maintenance', 'HostelMaintenancePage'],
  ] as const satisfies [icon: string, label: TextKey, opens: string][];

  /**
   * The type is the union of the third parts, such as 'HostelOutPassPage', so a new tile widens it
   * by itself and a misspelt name from elsewhere doesn't compile.
   */
  protected open(screen: HostelPage['tiles'][number][2]) {
    return this.server.whenOnline(() => this.navigation.push(screen));
  }
}
