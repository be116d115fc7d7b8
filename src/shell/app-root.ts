import {
  type AfterViewInit,
  Component,
  ElementRef,
  Injector,
  ViewContainerRef,
  effect,
  inject,
  viewChild,
} from '@angular/core';
import { SplashScreen } from '@capacitor/splash-screen';
import { IonApp } from '@ionic/angular/ion-app';
import { IonNav } from '@ionic/angular/ion-nav';
import { Platform } from '@ionic/angular/platform';
import { Navigation } from '../core/navigation';
import { Server } from '../core/server';
import { Session } from '../core/session';
import { SideMenus } from '../core/side-menus';
import { Texts } from '../core/texts';
import { keepAwake } from '../device/awake';
import { phone } from '../device/phone';
import { settings } from '../settings';
import { BackButton } from './back-button';
import { writeLatinDigits } from './latin-digits';
import { MenuState } from './menu-state';
import { NotesView } from './notes-view/notes-view';
import { PushNotifications } from './push-notifications';
import { ignoreSecondTaps } from './second-taps';
import { StartUp } from './start-up';
import { UpdateCheck } from './update-check';

/** The frame of the app: the stack of screens, the side menu over it, and what starts with them. */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonNav, NotesView],
  templateUrl: './app-root.html',
  styleUrl: './app-root.css',
})
export class AppRootComponent implements AfterViewInit {
  private readonly injector = inject(Injector);
  protected readonly navigation = inject(Navigation);
  private readonly platform = inject(Platform);
  private readonly pushNotifications = inject(PushNotifications);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly sideMenus = inject(SideMenus);
  private readonly startUp = inject(StartUp);
  private readonly texts = inject(Texts);
  private readonly updateCheck = inject(UpdateCheck);

  private readonly sideMenu = viewChild.required('sideMenu', { read: ViewContainerRef });
  private readonly screens = viewChild.required<unknown, ElementRef<HTMLIonNavElement>>('screens', {
    read: ElementRef,
  });

  constructor() {
    // Created here so that it hears the first home.
    inject(MenuState);
    inject(BackButton).listen();
    ignoreSecondTaps();
    writeLatinDigits();
    // For the whole run: no screen needs to ask again.
    void keepAwake();
    if (settings.testDoor) {
      void import('./test-door').then((door) => door.openTestDoor(this.navigation));
    }
    // It comes with the first home. Where it did not, each tap on its button asks for it again.
    effect(() => {
      const openings = this.sideMenus.openings();
      if (this.sideMenus.enabled()) void this.loadSideMenu(openings > 0);
    });
  }

  ngAfterViewInit() {
    this.navigation.attach(this.screens().nativeElement);
    const started = this.startUp.openFirstScreen();
    void this.preparePhone(started);
  }

  private async loadSideMenu(isAskedFor: boolean) {
    try {
      const { SideMenu } = await import('./side-menu/side-menu');
      if (!this.sideMenu().length) this.sideMenu().createComponent(SideMenu);
    } catch {
      if (isAskedFor) await this.server.showOffline();
    }
  }

  private async preparePhone(started: Promise<void>) {
    await this.platform.ready();
    void phone.model().then((device_model) => this.session.write({ device_model }));
    void this.updateCheck.run();
    void this.pushNotifications.listen(started);
    void SplashScreen.hide();
    await started;
    await this.sendAttendance();
    await this.warmUp();
  }

  /** What was taken without a network is sent from now on, whichever screen is open. */
  private async sendAttendance() {
    const { AttendanceQueue } = await import('../services/attendance/attendance-queue');
    this.injector.get(AttendanceQueue);
  }

  /** What takes long the first time, done while no screen waits for it. */
  private async warmUp() {
    // Browsers read a language's calendar for the first date that they write in it.
    this.texts.month(1);
    // Without a network, what lies over a screen must open, too: the files that show it come along.
    await Promise.all([
      import('./shared-parts'),
      import('@ionic/angular/modal-controller'),
      import('@ionic/angular/popover-controller'),
    ]);
  }
}
