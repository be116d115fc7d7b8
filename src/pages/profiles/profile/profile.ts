import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { PageHeader } from '../../../components/page-header';
import { SwitchInstitute } from '../../../components/switch-institute/switch-institute';
import { Alerts } from '../../../core/alerts';
import { Navigation, type ScreenName } from '../../../core/navigation';
import { NetworkCheckProvider } from '../../../core/network-check-provider';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session, type StoredSession } from '../../../core/session';
import { type TextKey, TextPipe, Texts } from '../../../core/texts';
import { ProfileProvider } from '../../../services/profile-provider';
import { ProfileHead } from '../profile-head';
import { ChildPhoto } from './child-photo';

type Link = [label: TextKey, icon: string, opens: ScreenName];

const studentLinks: Link[] = [
  ['profile.my_profile', 'contact', 'MyprofilePage'],
  ['personal.persnol_detail', 'person', 'PersonalPage'],
  ['general.class', 'school', 'ClassPage'],
  ['profile.Subject Details', 'ios-book', 'SubjectDetailsPage'],
  ['app.achievements', 'trophy', 'AchievementPage'],
  ['studocs.title', 'document', 'StudocPage'],
];

const employeeLinks: Link[] = [
  ['profile.my_profile', 'contact', 'MyprofilePage'],
  ['profile.Personal Details', 'person', 'PersonalPage'],
  ['profile.Subject Association', 'school', 'SubjectPage'],
  ['app.achievements', 'trophy', 'AchievementPage'],
  ['app.documents', 'document', 'StudocPage'],
];

/**
 * The way to all that the institute knows of the user, or of a parent's active child. The profile is
 * stored when it arrives: some of the screens behind the links show parts of it.
 */
@Component({
  selector: 'app-profile',
  imports: [
    IonContent,
    IonIcon,
    IonItem,
    IonLabel,
    IonList,
    PageHeader,
    ProfileHead,
    SwitchInstitute,
    TextPipe,
  ],
  templateUrl: './profile.html',
  styleUrl: './profile.css',
})
export class ProfilePage {
  private readonly alerts = inject(Alerts);
  private readonly childPhoto = inject(ChildPhoto);
  private readonly dprofile = inject(ProfileProvider);
  private readonly navigation = inject(Navigation);
  private readonly network = inject(NetworkCheckProvider);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  private readonly screen = this.navigation.stack().at(-1)!;
  private loads = 0;

  /** Undefined until it is read. */
  private readonly user = signal<Pick<StoredSession, 'user_type' | 'uniqueid'> | undefined>(
    undefined,
  );
  protected readonly role = computed(() => this.user()?.user_type);
  protected readonly links = computed(() =>
    this.role() === 'Employee' ? employeeLinks : studentLinks,
  );
  protected readonly title = computed<TextKey>(() => {
    if (this.role() === 'Parent') return 'profile.student_profile';
    return this.role() === 'Employee' ? 'profile.employee_profile' : 'profile.title';
  });
  protected readonly person = signal<Partial<Pick<StoredSession, 'name' | 'photo'>>>({});

  constructor() {
    void this.refreshPage();
  }

  protected async open(screen: ScreenName) {
    const { user_type: userType, uniqueid: stuid } = this.user()!;
    if (!this.network.online()) await this.server.showOffline();
    else if (screen === 'StudocPage') await this.navigation.push(screen, { userType, stuid });
    else await this.navigation.push(screen);
  }

  protected readonly changePhoto = once(async () => {
    if ((await this.childPhoto.change()) && this.isOpen()) await this.refreshPage();
  });

  protected async refreshPage() {
    const load = ++this.loads;
    // Nobody may find an earlier user's or another child's profile there.
    await this.session.write({ profile_details: '' });
    const user = await this.session.read(
      'photo',
      'name',
      'user_type',
      'uniqueid',
      'access_token',
      'active_studentuid',
    );
    this.user.set(user);
    if (user.user_type === 'Employee') this.person.set(user);

    const { uniqueid, user_type, access_token } = user;
    const childId = user_type === 'Parent' ? user.active_studentuid : '';
    const reply = await this.server.load(
      () => this.dprofile.getProfileData(uniqueid, user_type, access_token, childId, user_type),
      { offline: () => this.server.showOffline().then(() => this.leave()) },
    );
    // After a switch, the former institute may answer last.
    if (!reply || load !== this.loads || !this.isOpen()) return;
    if (reply.mstatus === '400') {
      await this.alerts.show(this.texts.get('alerterror.title'), reply.message);
      await this.leave();
    } else if (reply.mstatus === '200') {
      const { student_details: student, photo } = reply;
      const person = {
        name: student?.student_name ?? user.name,
        photo: student?.photo ?? photo?.[0]?.value ?? user.photo,
      };
      this.person.set(person);
      await this.session.write({ ...person, profile_details: reply });
    }
  }

  private isOpen() {
    return this.navigation.stack().includes(this.screen);
  }

  private leave() {
    return this.navigation.leave(this.screen);
  }
}
