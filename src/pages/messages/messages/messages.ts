/*
 * Shows four mail folders and up to two buttons for writing. Each folder joins a request, the list
 * to read from its reply and the screen that opens a message with the fields it needs as
 * parameters. On entering, the user is read from the session into a signal, and the two computed
 * rights that decide about the buttons follow from it.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { FloatingButton } from '../../../components/floating-button';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { maySwitchInstitute } from '../../../core/dynamic-menu-details';
import { Navigation, type ScreenName } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { Session, type User } from '../../../core/session';
import { TextPipe } from '../../../core/texts';
import { MessageProvider } from '../../../services/message-provider';
import { mailFolders } from '../folders';
import { type Deletion, Mailbox } from '../mailbox';
import { userFolder } from '../user-folder';

/** The mailbox of a student or an employee. */
@Component({
  selector: 'app-messages',
  imports: [FloatingButton, Mailbox, SwitchInstituteComponent, TextPipe],
  template: `
    <app-mailbox [folders]="folders" [deletion]="deletion">
      @if (canStudentMsg()) {
        <app-floating-button
          icon="create"
          [label]="'message_create.to_office' | text"
          (click)="create('MessageCreatePage')"
        />
      }
      @if (canMsg()) {
        <app-floating-button
          [icon]="canStudentMsg() ? 'people' : 'create'"
          [label]="'message_create.new' | text"
          (click)="create('EmpMessageCreatePage')"
        />
      }
    </app-mailbox>

    <app-switch-institute />
  `,
})
export class MessagesPage {
  private readonly dmessage = inject(MessageProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);

  /**
   * The name given to userFolder has to be the one under which the reply holds its list; it also
   * decides whose name a row shows, the sender's for 'inbox' and the receiver's otherwise. The
   * trash reads 'inbox' as well. Its request takes user_type before uniqueid, unlike the three
   * above it.
   */
  protected readonly folders = mailFolders([
    userFolder(
      (user) => this.dmessage.getMessageData(user.uniqueid, user.user_type, user.access_token),
      'inbox',
      ({ id, subject, filelink }) =>
        this.navigation.push('MessageReplayPage', { id, subject, filelink }),
    ),
    userFolder(
      (user) => this.dmessage.getMessageSentData(user.uniqueid, user.user_type, user.access_token),
      'sent',
      ({ subject, content, receiver, filelink }) =>
        this.navigation.push('MessagedetailPage', { subject, content, receiver, filelink }),
    ),
    {
      ...userFolder(
        (user) =>
          this.dmessage.getMessageDraftData(user.uniqueid, user.user_type, user.access_token),
        'draft_mail',
        (draft) => this.navigation.push('MessageDraftDetailPage', draft),
      ),
      expired: '',
    },
    userFolder(
      (user) => this.dmessage.getMessageTrashData(user.user_type, user.uniqueid, user.access_token),
      'inbox',
      ({ subject, content, filelink }) =>
        this.navigation.push('MessageTrashPage', { subject, content, filelink }),
    ),
  ]);

  /**
   * The fields of `place` are spread last, so one named user_id or mailbox_id would win over those
   * set here.
   */
  protected readonly deletion: Deletion = ({ uniqueid, access_token }, mailbox_id, place) =>
    this.dmessage.deleteMessage({ user_id: uniqueid, mailbox_id, ...place }, access_token);

  /**
   * Undefined until the session has answered; canStudentMsg is false that long.
   */
  private readonly user = signal<User | undefined>(undefined);
  /** Students write to the administration. */
  protected readonly canStudentMsg = computed(
    () =>
      this.user()?.user_type === 'Student' &&
      this.mayWrite(
        'msg_to_admin',
        'message_to_student',
        'message_to_parent',
        'message_to_employee',
      ),
  );
  /** Employees write to people of a section, and so does whoever may switch institutes. */
  protected readonly canMsg = computed(() => {
    const user = this.user();
    // Whoever may not switch is judged by type alone: an Employee gets the button whatever the
    // configuration says about rights.
    if (!maySwitchInstitute(user?.dynamic_menu_details ?? null)) {
      return user?.user_type === 'Employee';
    }
    // One of the four is enough: with only msg_to_parent 'enabled' this is true.
    return this.mayWrite('msg_to_student', 'msg_to_admin', 'msg_to_employee', 'msg_to_parent');
  });

  constructor() {
    // Nothing waits for the promise, so the screen can be drawn before the user is there; setting
    // the signal then has both rights worked out again.
    this.navigation.onEnter(() => {
      void this.session.user().then((user) => this.user.set(user));
    });
  }

  /**
   * The push is handed over as a function, so whenOnline decides whether it runs.
   */
  protected create(screen: Extract<ScreenName, 'MessageCreatePage' | 'EmpMessageCreatePage'>) {
    return this.server.whenOnline(() => this.navigation.push(screen));
  }

  /** Where the institute has set nothing, everybody may. */
  private mayWrite(...rights: string[]) {
    // No configuration at all gives true, but an empty one gives false, as nothing in it is
    // 'enabled'. Reading the user here also makes each computed right that calls this depend on
    // the signal.
    const set = this.user()?.dynamic_menu_details?.configuration;
    return !set || rights.some((right) => set[right] === 'enabled');
  }
}
