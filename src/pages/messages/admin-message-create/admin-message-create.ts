/*
 * Lets an administrator compose a message in one of four modes and sends it through the provider
 * call that belongs to the mode. The mode selects both the pair of text signals being edited and
 * the submission that posts them, while the attached files are shared by all modes. Switching goes
 * through `choose`, which carries text over and loads the lists that a mode needs. Every
 * submission is built by the same helper, which gathers text, files and status and leaves only the
 * recipients to the mode.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { SelectField } from '../../../components/select-field';
import { SeveralField } from '../../../components/several-field/several-field';
import { classWords } from '../../../core/class-words';
import { askBeforeLosing } from '../../../core/entered';
import type { ApiResponse } from '../../../core/requests';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { AdminMessageProvider } from '../../../services/admin-message-provider';
import { FileStore } from '../../../services/cloud/file-store';
import type { SendStatus } from '../../../services/message-provider';
import { Composer } from '../composer';
import { toItsFolder } from '../latest-message';
import { refusal } from '../refusal';
import { groupwise, individual, sectionwise, toAll } from './recipients';

/**
 * These names are also the keys of `written` and `submit`, so a new mode needs an entry in both.
 */
type Mode = 'isIndividual' | 'isSectionwise' | 'isGroupWise' | 'isToAll';

/** What every message has, whoever gets it. */
interface Written {
  user_id: string;
  text: { subject: string; content: string };
  status: SendStatus;
  /** Names of the files. */
  file: readonly string[];
}

/**
 * Returns new signals on each call; one shared object would make the modes overwrite each other's
 * text.
 */
const emptyText = () => ({ subject: signal(''), content: signal('') });

/** An administrator writes to one person, to a section, to a contact group or to whole roles. */
@Component({
  selector: 'app-admin-message-create',
  imports: [ChoiceField, Composer, SelectField, SeveralField, TextPipe],
  templateUrl: './admin-message-create.html',
})
export class AdminMessageCreatePage {
  private readonly dmessage = inject(AdminMessageProvider);
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);

  protected readonly words = classWords();
  protected readonly categories = computed(() => [
    { value: '1', label: this.texts.get('message_create.par') },
    { value: '2', label: this.texts.get('message_create.stu') },
    { value: '3', label: this.texts.get('message_create.emp') },
  ]);

  /**
   * Stays empty until `choose` is called; meanwhile `mode` falls back to "isIndividual", so there
   * is always a key to look up.
   */
  protected readonly chosenMode = signal<Mode | ''>('');
  protected readonly mode = computed(() => this.chosenMode() || 'isIndividual');

  /**
   * One list serves both `individual` and `sectionwise`, so a reload in `Callclass` refreshes the
   * courses for both.
   */
  private readonly courseList = offered({
    ask: ({ uniqueid, access_token }) => this.dmessage.getBatchSections(uniqueid, access_token),
  });
  // Each way to write keeps what was chosen and written in it.
  protected readonly one = individual(this.courseList);
  protected readonly section = sectionwise(this.courseList);
  protected readonly group = groupwise();
  protected readonly all = toAll();
  private readonly written: Record<Mode, ReturnType<typeof emptyText>> = {
    isIndividual: emptyText(),
    isSectionwise: emptyText(),
    isGroupWise: emptyText(),
    isToAll: emptyText(),
  };
  protected readonly text = computed(() => this.written[this.mode()]);
  /**
   * Unlike the text, the files are held once, so they stay attached when the mode changes.
   */
  protected readonly files = signal<readonly File[]>([]);

  /**
   * Has to come after `one`, `section`, `group` and `all`: the last two submissions read
   * `contacts.ids` and `roles.ids` while this object is being built. The callbacks read their
   * choices only when a message is sent.
   */
  protected readonly submit: Record<Mode, (status: SendStatus) => Promise<void>> = {
    isIndividual: this.submission(
      this.texts.get('alerterror.required'),
      ({ user_id, text, status, file }, token) => {
        const [course_id, batch_id] = [this.one.course.id(), this.one.section.id()];
        const category = this.one.category();
        const receivers = [this.one.receiver()] as const;
        return this.dmessage.submitIndividualMsg(
          { user_id, course_id, batch_id, ...text, category, status, receivers, file },
          token,
        );
      },
    ),
    isSectionwise: this.submission(
      this.texts.get('message_create.fill_required'),
      ({ user_id, text, status, file }, token) => {
        const [course_id, batch_id] = [this.section.course.id(), this.section.section.id()];
        const category = this.section.categories();
        // This call takes the file names in separate fields. With no files, `file` is "" and both
        // indexed fields are undefined; with one file, `file` is "0" and only "file[0]" has a
        // name.
        const files = {
          file: file.length ? '0' : '',
          'file[0]': file[0],
          'file[1]': file[1],
        } as const;
        return this.dmessage.submitSectionWiseMsg(
          { user_id, course_id, batch_id, ...text, category, status, ...files },
          token,
        );
      },
    ),
    isGroupWise: this.submission(
      this.texts.get('message_create.fill_required'),
      ({ user_id, text, status, file }, token) => {
        const [contact_group_id, contact_id] = [this.group.group.id(), this.group.contacts.ids()];
        return this.dmessage.submitGroupwiseMsg(
          { user_id, contact_group_id, contact_id, ...text, status, file },
          token,
        );
      },
      this.group.contacts.ids,
    ),
    isToAll: this.submission(
      this.texts.get('message_create.fill_required'),
      ({ user_id, text, status, file }, token) => {
        const recipients = this.all.roles.ids();
        return this.dmessage.submitRoleWiseMsg(
          { user_id, ...text, recipients, status, file },
          token,
        );
      },
      this.all.roles.ids,
    ),
  };

  /**
   * Text of any mode counts here, even one that is not on screen. Blanks count as well, although
   * `required` trims them away: a subject of one space is something to lose, but not enough to
   * send.
   */
  constructor() {
    // A field knows only of the text that it shows.
    askBeforeLosing(() =>
      Object.values(this.written).some(({ subject, content }) => subject() || content()),
    );
  }

  /** What is written goes along, unless there is something already. */
  protected choose(mode: string) {
    // These must be read before the mode is set, because `text` follows the mode and would then
    // return the new pair. With "Trip" written in the old mode and nothing in the new one, the new
    // subject becomes "Trip"; if it already says "Exam", it stays "Exam".
    const { subject, content } = this.text();
    this.chosenMode.set(mode as Mode);
    const text = this.text();
    text.subject.update((own) => own || subject());
    text.content.update((own) => own || content());
    if (mode === 'isGroupWise') this.group.open();
    if (mode === 'isToAll') this.all.open();
  }

  /**
   * Only parents and students are looked up by course and section, so for employees ("3") the
   * courses are not asked for again.
   */
  protected Callclass(category: string) {
    this.one.category.set(category);
    if (!this.one.isEmployee()) this.courseList.reload();
  }

  /** Only contacts and roles must be chosen: without other recipients, the server decides. */
  private submission(
    missing: string,
    post: (message: Written, token: string) => Promise<ApiResponse>,
    recipients?: () => readonly string[],
  ) {
    return submission({
      // The chosen ids are added as one item, an array, not one by one. Modes without `recipients`
      // check just the two texts.
      required: () => {
        const { subject, content } = this.text();
        const chosen = recipients ? [recipients()] : [];
        return [subject().trim(), content().trim(), ...chosen];
      },
      missing,
      // The files are handed to the store first; what comes of it reaches `ask` as `files` and is
      // passed on as `file`.
      files: () => this.store.sending(this.files(), 'mail_folder'),
      ask: ({ uniqueid: user_id, access_token, files: file }, status: SendStatus) => {
        // The text is posted as typed: trimming serves only the check in `required`.
        const { subject, content } = this.text();
        const text = { subject: subject(), content: content() };
        return post({ user_id, text, status, file }, access_token);
      },
      told: 'toast',
      refused: refusal(),
      leadsTo: toItsFolder(),
    });
  }
}
