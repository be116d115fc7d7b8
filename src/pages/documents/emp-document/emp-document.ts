import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { RowMenu } from '../../../components/row-menu';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { DocumentProvider, type EmployeeDocument } from '../../../services/document-provider';
import { DocumentFile } from '../document-file';

/** What others have published for the employee, and beside it all uploads, with the employee's own. */
@Component({
  selector: 'app-emp-document',
  imports: [
    DocumentFile,
    EmptyNote,
    FloatingButton,
    IonContent,
    PageHeader,
    RecordCard,
    RowMenu,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
  ],
  templateUrl: './emp-document.html',
})
export class EmpDocumentPage {
  private readonly ddocument = inject(DocumentProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  private readonly documents = loaded({
    ask: ({ uniqueid, access_token }) => this.ddocument.getEmpDocument(uniqueid, access_token),
    onEnter: true,
    crash: ['error in emp document ', 'getDocumentData'],
  });
  protected readonly lists = computed(() => {
    const reply = this.documents.value();
    const all = entriesOf(reply?.document_list);
    const ofOthers = all.filter(({ self }) => self === 'no');
    return [
      { documents: ofOthers, isEmpty: !!reply && !ofOthers.length },
      { documents: all, isEmpty: reply?.status === '400' },
    ];
  });

  protected openDetails(document: EmployeeDocument) {
    return this.server.whenOnline(() => this.navigation.push('EmpAllFilePage', { document }));
  }

  protected create() {
    return this.navigation.push('EmpFileuploadFormPage');
  }

  protected change(document: EmployeeDocument) {
    return this.navigation.push('EmpFileuploadFormPage', {
      firstPassed: document,
      secondPassed: 1,
    });
  }

  protected readonly delete = submission({
    question: [
      this.texts.get('lesson_planner_details.title1'),
      this.texts.get('emp_document.ask_delete'),
    ],
    ask: ({ uniqueid, access_token }, id: string | number) =>
      this.ddocument.deleteFile(uniqueid, id, access_token),
    told: 'silent',
    leadsTo: 'back',
  });
}
