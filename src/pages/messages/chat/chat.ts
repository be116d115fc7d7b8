/*
 * Lets the user pick a kind of person, and where needed a section, and lists the matching contacts
 * beside the conversations so far. The signals form a chain: the user's own type leads to the
 * settings, the settings to the types on offer, and type and section to the request for contacts.
 * The search term only filters the reply that is already here. The conversations load apart from
 * this chain.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { choice } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { EmptyNote } from '../../../components/empty-note';
import { FormattedText } from '../../../components/formatted-text/formatted-text';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { Person } from '../../../components/person';
import { RecordCard } from '../../../components/record-card/record-card';
import { SearchField, hasText } from '../../../components/search-field';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { classWords } from '../../../core/class-words';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { type User, type UserType, signedIn } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import {
  type ChatBatchList,
  type ChatContact,
  type ChatConversation,
  ChatProvider,
  type PersonType,
} from '../../../services/chat-provider';
import { CourseProvider, type EmployeeClasses } from '../../../services/course-provider';
import { readMark } from '../../../services/read-mark';
import { oneOf } from '../one-of-lists';

/** Applicants are none of them: they can't begin a chat. */
const personTypes: Partial<Record<UserType, PersonType>> = {
  Student: 'S',
  Parent: 'P',
  Employee: 'T',
  Admin: 'A',
};

/** Whom the user can chat with, and the chats so far. */
@Component({
  selector: 'app-chat',
  imports: [
    ChoiceField,
    EmptyNote,
    FormattedText,
    IonContent,
    IonItem,
    IonList,
    ListEnd,
    PageHeader,
    Person,
    RecordCard,
    SearchField,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './chat.html',
  styles: `
    ion-list {
      margin-top: var(--velo-space);
    }
  `,
})
export class ChatPage {
  private readonly chat = inject(ChatProvider);
  private readonly dcourse = inject(CourseProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  protected readonly words = classWords();
  private readonly user = signedIn();
  /**
   * Undefined while nobody is signed in, and for a user type that `personTypes` lacks. The
   * requests that use it as `params` are held back by that.
   */
  private readonly from_type = computed(() => {
    const user = this.user();
    return user && personTypes[user.user_type];
  });
  /**
   * Stays empty rather than false while there is no user, so "not signed in" can be told from "may
   * not begin a chat", which is false.
   */
  protected readonly canBegin = computed(() => this.user() && !!this.from_type());

  private readonly config = loaded({
    params: this.from_type,
    // `student_id` is the user's own id for "S", the active child's for "P", and '' for "T" and
    // "A".
    ask: (user, type) => {
      const student_id = type === 'S' ? user.uniqueid : childOf(user);
      return this.chat.getChatConfig({ student_id }, user.access_token);
    },
    waiting: false,
  });
  /**
   * The reply lists settings for several user types; only the entry for the user's own type
   * counts. Without a reply or a matching entry this is undefined, and the type choice and
   * `showAll` both have to cope with that.
   */
  private readonly chatConfig = computed(() =>
    this.config.value()?.config_list?.find(({ user_type }) => user_type === this.user()?.user_type),
  );
  protected readonly type = choice({
    from: this.config,
    // A type the settings name but do not mark as "enabled" is left out of the choice.
    list: () => this.chatConfig()?.types?.filter(({ status }) => status === 'enabled'),
    option: ({ value, name }) => ({ value, label: name }),
  });

  private readonly batches = loaded({
    params: this.from_type,
    ask: ({ uniqueid, access_token }) => this.chat.getBatchList(uniqueid, access_token),
    refused: 'back',
    title: this.texts.get('alerterror.message_status'),
  });
  /**
   * Only employees have sections of their own to ask for. For everyone else `params` is undefined
   * and no request goes out.
   */
  private readonly courses = loaded({
    params: () => (this.from_type() === 'T' ? true : undefined),
    ask: ({ uniqueid, access_token }) => this.dcourse.getCourseData(uniqueid, access_token),
    waiting: false,
  });
  /** The section comes first, from all that there are. */
  protected readonly showAll = computed(() => {
    const { student_all_batches, parent_all_batches } = this.chatConfig() ?? {};
    // Only "S" and "P" have such a setting. With "P" chosen and `parent_all_batches` at "enabled"
    // the result is true; with "T", "A" or nothing chosen the lookup gives undefined, and so
    // false.
    const setting = { S: student_all_batches, P: parent_all_batches }[this.type.id()];
    return setting === 'enabled';
  });
  /** Employees may turn to another of their own sections. */
  protected readonly empShow = computed(
    () => this.from_type() === 'T' && ['S', 'P'].includes(this.type.id()),
  );
  /**
   * One choice serves two requests: all sections while `showAll` holds, the employee's own
   * otherwise.
   */
  protected readonly batch = choice({
    from: oneOf<Partial<ChatBatchList & EmployeeClasses>>(
      () => (this.showAll() ? this.batches : this.courses),
      this.type.id,
    ),
    // The two replies differ in shape. Rows of `active_class_details` carry their id as
    // `batch_id`, so it is copied to `id`, which `option` reads for both. A row with `batch_id` 7,
    // course "Maths" and batch "A" ends as value 7 with the label "Maths(A)".
    list: ({ batches, active_class_details }) =>
      batches ?? active_class_details?.map((one) => ({ ...one, id: one.batch_id })),
    option: ({ id, course, batch }) => ({ value: id, label: `${course}(${batch})` }),
  });

  protected readonly contacts = loaded({
    // Without a type nothing is asked. With `showAll` the request also waits for a section;
    // without it, the section may stay unchosen and the one from the settings is sent. So "S" with
    // no section gives undefined when `showAll` is true, and `{ user_type: 'S', batch_id }` with
    // the configured id when it is false.
    params: () => {
      const user_type = this.type.id();
      if (!user_type || (this.showAll() && !this.batch.id())) return undefined;
      return { user_type, batch_id: this.batch.id() || this.config.value()?.batch_id };
    },
    // The types to choose from come out of `config`, which is asked only once `from_type` is set;
    // the assertion rests on that. Unlike in `config`, a student's own id does not go into
    // `student_id` here, only a parent's child does.
    ask: (user, wanted) =>
      this.chat.stuChat(
        { from_type: this.from_type()!, ...wanted, student_id: childOf(user) },
        user.uniqueid,
        user.access_token,
      ),
    crash: ['error in getchat ', 'chat'],
  });
  protected readonly searchTerm = signal('');
  /** Undefined until the server has answered. */
  protected readonly items = computed(() => {
    // A missing reply is passed on as undefined, while a reply without `user_details` becomes an
    // empty list. The screen can thus tell waiting from having no contacts.
    const reply = this.contacts.value();
    return (
      reply && (reply.user_details ?? []).filter(({ name }) => hasText(name, this.searchTerm()))
    );
  });
  protected readonly people = unroll(() => this.items());

  protected readonly chatHistoryData = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.chat.chatHistory({ user_id: uniqueid }, uniqueid, access_token),
    onEnter: true,
    offline: 'ask',
    waiting: false,
    crash: ['error in ', ''],
  });
  protected readonly talks = unroll(() => this.chatHistoryData.value()?.chat_history);

  constructor() {
    // `readMark` returns a function, which is called at once. Nothing here waits for its result.
    void readMark('chatcount', '19')();
  }

  /**
   * Names the other side of a conversation, with the type in brackets. The sender's id is turned
   * into a string first, as a number would never strictly equal `uniqueid`. If the user "42" wrote
   * to the student Asha Rao, `sender_id` 42 matches and the result is "Asha Rao (Student)".
   * Without a type only the name is left, and without both an empty string.
   */
  protected partnerIn(talk: ChatConversation) {
    const [name, type] =
      String(talk.sender_id) === this.user()?.uniqueid
        ? [talk.receiver_name, talk.receiver_user_type]
        : [talk.sender_name, talk.sender_user_type];
    return [name, type && `(${type})`].filter(Boolean).join(' ');
  }

  protected detail(secondPassed: ChatContact) {
    // The variable names are also the keys handed to `ChatPersonlPage`. Renaming one here changes
    // what that page receives.
    const firstPassed = this.user()!.uniqueid;
    return this.server.whenOnline(
      () => this.navigation.push('ChatPersonlPage', { firstPassed, secondPassed }),
      'short alert',
    );
  }
}

/** A parent's active child. */
function childOf({ user_type, active_studentuid }: User) {
  // Everyone but a parent gets '', so a request can include the result without asking who the user
  // is.
  return user_type === 'Parent' ? active_studentuid : '';
}
