/*
 * Builds a role's home from the menu it is given and from what the session has stored. On start
 * the stored menu details are read once and turned into tiles, and a tap on a tile leads to a
 * message, a web link or a screen. Apart from that, each time the screen is entered, the side menu
 * and the user's picture and name are brought up to date and the badge counts are read again. Two
 * app events also refresh the counts, so the session stays the one source of the numbers and this
 * class merely mirrors them in a signal.
 */
import {
  Component,
  DestroyRef,
  type OnInit,
  booleanAttribute,
  inject,
  input,
  signal,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Alerts } from '../../core/alerts';
import { crashGuard } from '../../core/crash-guard';
import { type DynamicMenuDetails, maySwitchInstitute } from '../../core/dynamic-menu-details';
import { apiBase } from '../../core/endpoint-config';
import { Events } from '../../core/events';
import { homes } from '../../core/homes';
import { Links } from '../../core/links';
import type { Module } from '../../core/menus/modules';
import { type MenuEntry, type RoleMenu, webLink } from '../../core/menus/role-menu';
import { Navigation } from '../../core/navigation';
import { NetworkCheckProvider } from '../../core/network-check-provider';
import { Notes } from '../../core/notes';
import { Ongoing } from '../../core/ongoing';
import { Server } from '../../core/server';
import { Session, type StoredSession } from '../../core/session';
import { SideMenus } from '../../core/side-menus';
import { TextPipe, Texts } from '../../core/texts';
import { UrlProvider } from '../../core/url-provider';
import { reportCrash } from '../../device/crash-reports';
import { CountBadge } from '../count-badge';
import { LazyImage } from '../lazy-image';
import { ModuleIcon } from '../module-icon';
import { SwitchInstituteComponent } from '../switch-institute/switch-institute';

/**
 * Key under which a count lies in the session, taken from the options in an entry's fifth place.
 */
type Badge = NonNullable<NonNullable<MenuEntry[4]>['badge']>;

interface Tile {
  /**
   * Kept whole, because the first item of the entry decides in buildTiles whether the tile is
   * shown.
   */
  entry: MenuEntry;
  module: Module;
  icon: string;
  title: string;
  badge?: Badge;
}

/**
 * What every role's home is made of: a tile for each module that the institute shows to the role.
 * Buttons placed inside stand at the end of the title bar, and what is marked `below` beneath it.
 */
@Component({
  selector: 'app-role-home',
  imports: [
    CountBadge,
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonIcon,
    IonToolbar,
    LazyImage,
    ModuleIcon,
    SwitchInstituteComponent,
    TextPipe,
  ],
  templateUrl: './role-home.html',
  styleUrl: './role-home.css',
})
export class RoleHome implements OnInit {
  private readonly alerts = inject(Alerts);
  private readonly events = inject(Events);
  private readonly links = inject(Links);
  private readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  private readonly notes = inject(Notes);
  protected readonly ongoing = inject(Ongoing);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  protected readonly sideMenus = inject(SideMenus);
  private readonly texts = inject(Texts);
  private readonly url = inject(UrlProvider);

  /**
   * Besides the entries it carries the role, the name of the event that tells which entries are
   * shown, and in `person` two session keys, whose order matters: the picture first, then the
   * name.
   */
  readonly menu = input.required<RoleMenu>();
  /** "true" right after sign-in: the institute then greets the user. */
  readonly flag = input<string>();
  /** Whether the role may move between the institutes of a group. */
  readonly switchesInstitutes = input(false, { transform: booleanAttribute });
  readonly logo = input(true);
  readonly placeholder = input('assets/imgs/image.png');

  protected readonly picture = signal<string | null>(null);
  /**
   * Empty until the first read, so a badge may have no number yet.
   */
  readonly counts = signal<Partial<Record<Badge, number>>>({});
  /** Undefined until it has been read. */
  readonly details = signal<DynamicMenuDetails | null | undefined>(undefined);
  /**
   * Holds just the shown tiles, in the order of the menu, and stays empty if buildTiles throws.
   */
  protected readonly tiles = signal<Tile[]>([]);
  /** Most may not: what switches would only hold up the start. */
  protected readonly maySwitch = () => maySwitchInstitute(this.details() ?? null);

  constructor() {
    this.navigation.onEnter(() => void this.enter());
    // What subscribe returns is handed to onDestroy, so a home that is gone no longer reads
    // counts. The inject call inside the loop works because the constructor is an injection
    // context.
    for (const event of ['notify', 'attendance:waiting'] as const) {
      inject(DestroyRef).onDestroy(this.events.subscribe(event, () => void this.readCounts()));
    }
  }

  async ngOnInit() {
    const stored = await this.session.read('domain_name', 'header_image', 'dynamic_menu_details');
    this.url.setEndpoint(apiBase(stored.domain_name));
    this.picture.set(stored.header_image);
    const details = stored.dynamic_menu_details;
    const greeting = details?.welcome_meesage?.welcome_message;
    // The flag arrives as text, so it is compared with 'true'. The alert is not awaited, which
    // lets the tiles appear behind the greeting.
    if (this.flag() === 'true' && greeting != null) {
      void this.alerts.show(this.texts.get('general.Welcome Message'), greeting);
    }
    // buildTiles throws on an incomplete menu, so it runs inside the guard, which gets the crash
    // details along with it.
    await crashGuard(this.crashDetails, () => this.buildTiles(details));
    this.details.set(details);
  }

  /** Badges follow what is stored: whoever reads messages or notifications lowers it there. */
  async readCounts() {
    // Entries without a badge yield an empty list, which flatMap drops. 'totalcount' is read in
    // any case, even if no entry asks for it.
    const keys = this.menu().entries.flatMap(([, , , , options]) => options?.badge ?? []);
    const counts = await this.session.read('totalcount', ...keys);
    this.counts.set(
      Object.fromEntries(Object.entries(counts).map(([key, count]) => [key, Number(count)])),
    );
  }

  /**
   * The order of the checks matters: being offline is told first, even for an entry that opens
   * nothing. An entry marked 'ask' passes on to its screen without a network, and one with no mark
   * counts as 'alert'.
   */
  protected async open([, , , opens, options]: MenuEntry) {
    const offline = options?.offline ?? 'alert';
    if (!this.network.online() && offline !== 'ask') {
      await this.server.showOffline(offline === 'short alert' ? offline : 'alert');
    } else if (!opens) {
      this.notes.toast(this.texts.get('admission.no_information_available'));
    } else if (opens === webLink) {
      await this.links.open(this.details()?.web_link?.web_url);
    } else {
      // Some entries choose their screen from the details. The assertion rests on tiles existing
      // only where buildTiles found headers in those details.
      const screen = typeof opens === 'function' ? opens(this.details()!) : opens;
      await this.navigation.push(screen);
    }
  }

  private async enter() {
    const { person, role } = this.menu();
    this.sideMenus.enabled.set(role);
    // Nothing here waits for ngOnInit, since the menu input and the session are enough. A missing
    // picture or name is published as null, so that listeners hear of it too.
    const stored: Partial<StoredSession> = await this.session.read(...person);
    this.events.publish('user:image', stored[person[0]] ?? null);
    this.events.publish('user:name', stored[person[1]] ?? null);
    await this.readCounts();
  }

  private buildTiles(details: DynamicMenuDetails | null) {
    const { entries, event } = this.menu();
    const { menus, module_headers } = details ?? {};
    // An entry without a switch is always shown. The `menus` part is therefore required only if at
    // least one entry names a switch, while the headers are required in every case.
    const isSwitched = entries.some(([shownBy]) => shownBy);
    if (!module_headers || (isSwitched && !menus))
      throw new Error('The menu configuration is incomplete.');

    const isShown = ([shownBy]: MenuEntry) => !shownBy || menus?.[shownBy] === 'enabled';
    // Titles are settled for all entries, hidden ones included, so a missing title is reported
    // even for a module that the institute has switched off.
    const tiles = entries.map((entry): Tile => {
      const [, module, icon, , options] = entry;
      const title = module_headers[module] ?? this.missingTitle(module);
      return { entry, module, icon, title, badge: options?.badge };
    });
    // Listeners get one number per entry, by position and before hidden ones are filtered out.
    // With three entries of which the second is disabled, they get [1, 0, 1] while two tiles
    // remain.
    this.events.publish(
      event,
      entries.map((entry) => (isShown(entry) ? 1 : 0)),
    );
    this.tiles.set(tiles.filter(({ entry }) => isShown(entry)));
  }

  /** The institute's own title. One in English gives way to the user's language. */
  protected labelOf({ module, title }: Tile) {
    // A title made up solely of plain ASCII characters counts as English. With the language 'hi',
    // "Library" is replaced by the app's own text for the module, whereas a title in Devanagari is
    // kept and looked up in capitals.
    const isForeign = this.texts.language() !== 'en' && /^[ -~]*$/.test(title);
    return isForeign ? this.texts.get(`modules.${module}`) : this.texts.lookUp(title.toUpperCase());
  }

  /** One that the server forgot must not cost the user the whole home. */
  private missingTitle(module: Module) {
    void reportCrash(new Error(`The menu has no title for ${module}.`), ...this.crashDetails);
    return this.texts.get(`modules.${module}`);
  }

  private get crashDetails(): [string, string] {
    // Each replace changes the first match only: a name like 'StudentHomePage' would become
    // 'Studenthome'.
    const home = homes[this.menu().role].replace('Page', '').replace('H', 'h');
    return [`error in  ${home}`, 'updatemenuitem'];
  }
}
