/*
 * Gathers receivers, subject, content and files from an employee and hands them over as a message
 * or a draft. `way` decides where the receivers come from: a fixed id for the administration,
 * otherwise the people chosen from a list that depends on section and kind. `onSubmit` reads all
 * these signals only when it runs, so it takes what stands in the form at that moment. Afterwards
 * the mailbox opens on the folder that fits the status.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { choice, choices, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { SelectField } from '../../../components/select-field';
import { classWords } from '../../../core/class-words';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { FileStore } from '../../../services/cloud/file-store';
import {
  type EmployeeSectionList,
  MessageProvider,
  type SectionwiseClassList,
  type SendStatus,
} from '../../../services/message-provider';
import { Composer } from '../composer';
import { toItsFolder } from '../latest-message';
import { oneOf } from '../one-of-lists';

/** An employee writes to people of a section, or to the administration. */
@Component({
  selector: 'app-emp-message-create',
  imports: [ChoiceField, Composer, SelectField, TextPipe],
  templateUrl: './emp-message-create.html',
})
export class EmpMessageCreatePage {
  private readonly dmessage = inject(MessageProvider);
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);

  protected readonly words = classWords();

  /** "individual", which also counts before anything is chosen, "admin" or "sectionwise". */
  protected readonly way = signal('');

  private readonly courseList = offered({
    ask: ({ uniqueid, access_token }) => this.dmessage.getCourseList(uniqueid, access_token),
  });
  private readonly activeclass = offered({
    ask: ({ uniqueid, access_token }) => this.dmessage.getSectionwise(uniqueid, access_token),
  });
  /** Each way offers sections of its own. What is chosen stays when the way changes. */
  protected readonly section = choice({
    from: oneOf<Partial<EmployeeSectionList & SectionwiseClassList>>(
      () => (this.way() === 'sectionwise' ? this.activeclass : this.courseList),
      signal('always'),
    ),
    // The two replies name things differently: rows of `active_class_details` have `batch_id`
    // where `option` expects `id`. A row with `batch_id` 7, course name "Maths" and batch "A"
    // becomes value 7 with the label "Maths(A)".
    list: ({ batches, active_class_details }) =>
      batches ?? active_class_details?.map((one) => ({ ...one, id: one.batch_id })),
    option: ({ id, course_name, batch }) => ({ value: id, label: `${course_name}(${batch})` }),
  });
  /**
   * Independent of section and way: the kinds of people are asked for with the user alone.
   */
  protected readonly kind = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) => this.dmessage.getUserList(uniqueid, access_token),
    }),
    list: ({ user_list }) => user_list,
    option: ({ value, title }) => ({ value, label: title }),
  });
  protected readonly people = choices({
    from: offered({
      // People are asked for only once both section and kind are chosen; with either one empty the
      // result is undefined and the request is held back. Both ids are part of the request, so
      // another section or kind means another list.
      params: () =>
        this.section.id() && this.kind.id()
          ? { batch_id: this.section.id(), user: this.kind.id() }
          : undefined,
      ask: ({ uniqueid, access_token }, wanted) =>
        this.dmessage.EmpStudentList(uniqueid, wanted, access_token),
    }),
    list: ({ total_users }) => total_users,
    option: ({ id, name }) => ({ value: id, label: name }),
  });
  /** "1" is the administration. */
  private readonly receiver = computed(() => (this.way() === 'admin' ? ['1'] : this.people.ids()));

  protected readonly subject = signal('');
  protected readonly content = signal('');
  protected readonly files = signal<readonly File[]>([]);

  /**
   * Has to be created along with the page, because `toItsFolder` calls `inject` and notes the
   * current screen. The status is used twice: `ask` puts it in the message, and the function from
   * `toItsFolder` stores it for the mailbox, where "1" opens the sent messages and "0" the drafts.
   */
  protected readonly onSubmit = submission({
    required: () => [this.receiver(), this.subject(), this.content()],
    missing: [
      this.texts.get('message_create.titile1'),
      this.texts.get('message_create.//subTitle'),
    ],
    // What comes of this reaches `ask` as `files`. There it is renamed to `file`, the field the
    // message uses.
    files: () => this.store.sending(this.files(), 'mail_folder'),
    ask: ({ uniqueid, access_token, files: file }, status: SendStatus) => {
      const message = {
        receiver: this.receiver(),
        subject: this.subject(),
        content: this.content(),
        status,
        file,
      };
      return this.dmessage.EmpcreateMessage(uniqueid, message, access_token);
    },
    title: this.texts.get('message_create.aler'),
    leadsTo: toItsFolder(),
  });
}
