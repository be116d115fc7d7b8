import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { map } from 'rxjs';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { RowMenu } from '../../../components/row-menu';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { changing } from '../../../core/record-now';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import {
  type EntryGuardian,
  type OwnVisitors,
  VisitorProvider,
} from '../../../services/visitor-provider';
import { gateLog } from '../gate-log';
import { visitorForms } from '../visitor-forms';

/** Who may visit or fetch a parent's active child; for an employee, the visitors of the employee. */
@Component({
  selector: 'app-parent-visitor-view',
  imports: [
    EmptyNote,
    FloatingButton,
    IonButton,
    IonContent,
    PageHeader,
    RecordCard,
    RowMenu,
    TextPipe,
  ],
  templateUrl: './parent-visitor-view.html',
})
export class ParentVisitorViewPage {
  private readonly navigation = inject(Navigation);
  private readonly visitor = inject(VisitorProvider);

  private readonly reply = loaded({
    ask: ({ uniqueid, access_token, user_type, active_studentuid }) =>
      this.visitor
        .getVisitorListDetails(uniqueid, access_token, user_type, active_studentuid)
        .pipe(map(withVisitors)),
    onEnter: true,
  });
  protected readonly isEmpty = computed(() => this.reply.value()?.status === '400');
  protected readonly guardians = computed(() => this.reply.value()?.entry_guardians_list);
  protected readonly visitors = computed(() => this.reply.value()?.visitors);
  /** Id of the one whose details show; each return to the screen starts closed. */
  protected readonly open = signal<string | number | undefined>(undefined);

  protected readonly deleteVisitorParent = submission({
    kind: 'guardian',
    about: (entry_guardian_id: string | number) => entry_guardian_id,
    source: this.reply,
    ask: ({ uniqueid, access_token }, entry_guardian_id: string | number) =>
      this.visitor.deleteParentVisitor({ user_id: uniqueid, entry_guardian_id }, access_token),
    told: 'silent',
  });
  protected readonly logOut = gateLog(this.reply, ({ visitors }) => visitors);

  protected readonly create = visitorForms();

  constructor() {
    this.navigation.onEnter(() => this.open.set(undefined));
  }

  protected toggleDetails(id: string | number) {
    this.open.update((open) => (open === id ? undefined : id));
  }

  protected readonly editVisitor = changing({
    source: () => this.reply,
    id: ({ entry_guardian_id }: EntryGuardian) => entry_guardian_id,
    list: ({ entry_guardians_list }) => entry_guardians_list,
    open: (guardian) => {
      const vistorDetail = {
        image: guardian.visitor_image,
        name: guardian.visitor_name,
        category: guardian.visit_category_name,
        mobile_no: guardian.mobile_no,
        email: guardian.email_id,
        visitor_id: guardian.visitor_id,
        entry_guardian_id: guardian.entry_guardian_id,
      };
      return this.navigation.push('VisitorCreateParentPage', { vistorDetail, one: 1 });
    },
  });
}

/** An employee's visitors come where others have a message. */
function withVisitors({ message, ...reply }: OwnVisitors) {
  return typeof message === 'string'
    ? { ...reply, message, visitors: undefined }
    : { ...reply, message: '', visitors: message };
}
