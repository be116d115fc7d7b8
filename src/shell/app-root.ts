import {
  type AfterViewInit,
  Component,
  ElementRef,
  Injector,
  inject,
  viewChild,
} from '@angular/core';
import { SplashScreen } from '@capacitor/splash-screen';
import { IonApp } from '@ionic/angular/ion-app';
import { IonNav } from '@ionic/angular/ion-nav';
import { Platform } from '@ionic/angular/platform';
import { Navigation } from '../core/navigation';
import { Session } from '../core/session';
import { SideMenus } from '../core/side-menus';
import { keepAwake } from '../device/awake';
import { phone } from '../device/phone';
import { BackButton } from './back-button';
import { MenuState } from './menu-state';
import { NotesView } from './notes-view/notes-view';
import { PushNotifications } from './push-notifications';
import { SideMenu } from './side-menu/side-menu';
import { StartUp } from './start-up';
import { UpdateCheck } from './update-check';

/** The frame of the app: the stack of screens, the side menu over it, and what starts with them. */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonNav, NotesView, SideMenu],
  templateUrl: './app-root.html',
  styleUrl: './app-root.css',
})
export class AppRootComponent implements AfterViewInit {
  private readonly injector = inject(Injector);
  protected readonly navigation = inject(Navigation);
  private readonly platform = inject(Platform);
  private readonly pushNotifications = inject(PushNotifications);
  private readonly session = inject(Session);
  protected readonly sideMenus = inject(SideMenus);
  private readonly startUp = inject(StartUp);
  private readonly updateCheck = inject(UpdateCheck);

  private readonly screens = viewChild.required<unknown, ElementRef<HTMLIonNavElement>>('screens', {
    read: ElementRef,
  });

  constructor() {
    // Created here so that it hears the first home.
    inject(MenuState);
    inject(BackButton).listen();
    // For the whole run: no screen needs to ask again.
    void keepAwake();
  }

  ngAfterViewInit() {
    this.navigation.attach(this.screens().nativeElement);
    const started = this.startUp.openFirstScreen();
    void this.preparePhone(started);
  }

  private async preparePhone(started: Promise<void>) {
    await this.platform.ready();
    void phone.model().then((device_model) => this.session.write({ device_model }));
    void this.updateCheck.run();
    void this.pushNotifications.listen(started);
    void SplashScreen.hide();
    await started;
    await this.sendAttendance();
  }

  /** What was taken without a network is sent from now on, whichever screen is open. */
  private async sendAttendance() {
    const { AttendanceQueue } = await import('../services/attendance/attendance-queue');
    this.injector.get(AttendanceQueue);
  }
}
