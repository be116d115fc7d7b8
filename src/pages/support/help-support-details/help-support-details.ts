import {
  Component,
  ElementRef,
  computed,
  inject,
  input,
  resource,
  signal,
  viewChild,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { CommentField } from '../../../components/comment-field';
import { Detail, Details } from '../../../components/details';
import { FileField } from '../../../components/file-field';
import { keepLatestInView } from '../../../components/latest-in-view';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { askBeforeLosing } from '../../../core/entered';
import { Links } from '../../../core/links';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { changing } from '../../../core/record-now';
import { Server } from '../../../core/server';
import { Session, type User } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import type { SupportTask } from '../../../services/admin-dashboard/support';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { AdminReportProvider } from '../../../services/admin-report-provider';
import { FileStore } from '../../../services/cloud/file-store';
import { settings } from '../../../settings';
import { isSupportTenant } from '../support-tenant';
import { anyTask } from '../task-query';

/** One task of the support desk, with what was said about it. */
@Component({
  selector: 'app-help-support-details',
  imports: [
    CommentField,
    Detail,
    Details,
    FileField,
    IonButton,
    IonContent,
    IonIcon,
    PageHeader,
    RecordCard,
    TextPipe,
  ],
  templateUrl: './help-support-details.html',
  styles: `
    .comment {
      color: var(--velo-ink);
      white-space: pre-line;
    }

    app-details ion-button,
    app-record-card ion-button {
      min-height: 36px;
      margin: 0;
    }
  `,
})
export class HelpSupportDetailsPage {
  private readonly attsum = inject(AdminReportProvider);
  private readonly attsum1 = inject(AdminDashboardProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);
  protected readonly links = inject(Links);

  /** As its list had it. */
  readonly data = input.required<SupportTask>();
  /** "applist" for one that waits for approval: it can only be read. */
  readonly flag = input<string>();

  private readonly fileField = viewChild<FileField, ElementRef<HTMLElement>>(FileField, {
    read: ElementRef,
  });
  private readonly stored = resource({ loader: () => this.session.read('domain_name') });
  protected readonly isTenant = computed(() => isSupportTenant(this.stored.value()?.domain_name));
  protected readonly isOpen = computed(() => this.flag() !== 'applist');

  /** It may have been changed from here. */
  private readonly latest = loaded({
    params: () => this.isOpen() || undefined,
    ask: async (user) => {
      const own = await this.find(user, user.uniqueid);
      return own.task || own.status === '401' ? own : this.find(user, '');
    },
    onEnter: true,
  });
  protected readonly task = computed(() => this.latest.value()?.task ?? this.data());

  private readonly commentList = loaded({
    ask: ({ access_token }) =>
      this.attsum.TaskCommentlist({ task_id: this.data().task_id }, access_token),
    onEnter: true,
    waiting: false,
  });
  protected readonly comments = computed(() => {
    const reply = this.commentList.value();
    return reply?.status === '200' ? entriesOf(reply.comments_array) : [];
  });

  protected readonly comment = signal('');
  protected readonly files = signal<readonly File[]>([]);
  private readonly post = submission({
    files: () =>
      this.store.sending(this.files(), 'task_screenshot', {
        bucket: settings.supportScreenshotBucket,
        subfolder: `${this.task().school_id}/`,
      }),
    ask: ({ uniqueid: user_id, access_token, files }) => {
      const screenshot = files.length ? files : [''];
      const request = {
        user_id,
        task_id: this.task().task_id,
        comment: this.comment(),
        screenshot,
      };
      return this.attsum.Commenttask(request, access_token);
    },
    title: this.texts.get('message_create.aler'),
    accepted: () => {
      this.comment.set('');
      this.files.set([]);
    },
    leadsTo: 'back',
  });

  constructor() {
    // The task stands there already, and a comment may be half written, or on its way.
    this.server.keepOpen(this.navigation.here());
    // Blanks are no loss.
    askBeforeLosing(() => !!this.comment().trim());
    keepLatestInView(() => this.commentList.value() && this.comments().length);
    // Below them stand the files, until they have arrived.
    keepLatestInView(() => this.files().length);
  }

  protected async send() {
    await this.post();
    // As the submission's own source, they would hold back the next try until they have come.
    void this.commentList.fresh(true);
  }

  protected chooseFiles() {
    this.fileField()?.nativeElement.querySelector('input')?.click();
  }

  /** Files go out at once, with whatever is written by then. */
  protected async attach(files: readonly File[]) {
    const isMore = files.length > this.files().length;
    this.files.set(files);
    if (isMore) await this.send();
  }

  private readonly change = changing({
    source: () => this.latest,
    id: ({ task_id }: SupportTask) => task_id,
    list: ({ task }) => task && [task],
    open: (data) =>
      this.navigation.push('HelpSupportCreatePage', { data, flag: 1, domain: this.isTenant() }),
  });

  protected Update() {
    return this.server.whenOnline(() => this.change(this.task()));
  }

  private async find({ access_token }: User, user_id: string) {
    const { task_list_array, ...reply } = await this.attsum1.TaskList(
      { ...anyTask, user_id },
      access_token,
    );
    const isIt = ({ task_id }: SupportTask) => String(task_id) === String(this.data().task_id);
    return { ...reply, task: entriesOf(task_list_array).find(isIt) };
  }
}
