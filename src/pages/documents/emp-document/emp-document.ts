/*
 * Loads the employee's documents in one request and splits the answer into two lists: those of
 * others, and all of them. Both lists and the choice of tab derive from `documents`, which is
 * asked for again on entering, for instance on the way back from the form. Changing and deleting
 * work on the same source and find their document by its id.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { RowMenu } from '../../../components/row-menu';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { tabOfCreated } from '../../../components/tabs/tab-of-created';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { changing } from '../../../core/record-now';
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
    ListEnd,
    PageHeader,
    RecordCard,
    RowMenu,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './emp-document.html',
})
export class EmpDocumentPage {
  private readonly ddocument = inject(DocumentProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  protected readonly documents = loaded({
    ask: ({ uniqueid, access_token }) => this.ddocument.getEmpDocument(uniqueid, access_token),
    onEnter: true,
    crash: ['error in emp document ', 'getDocumentData'],
  });
  private readonly all = computed(() => entriesOf(this.documents.value()?.document_list));
  private readonly ofOthers = computed(() => this.all().filter(({ self }) => self === 'no'));
  /**
   * The order is that of the tabs: the documents of others first, then all. The computed lists are
   * handed over while the fields are set up, so they must be declared above.
   */
  protected readonly lists = [
    {
      rows: unroll(this.ofOthers),
      // Counts entries instead of looking at the status, because an answer may hold nothing but
      // the employee's own documents. With two of those this list is empty while the other is not.
      // Before the answer it is false, so no note about emptiness shows too early.
      isEmpty: () => !!this.documents.value() && !this.ofOthers().length,
    },
    { rows: unroll(this.all), isEmpty: () => this.documents.value()?.status === '400' },
  ];

  /**
   * One list of ids for each tab, once the answer is there. The first stays empty, as the
   * employee's own documents do not appear in that tab. Document 4 with `self` 'no' and 9 with
   * 'yes' give [[], [9]].
   */
  protected readonly tab = tabOfCreated(0, () => {
    const own = this.all().filter(({ self }) => self === 'yes');
    return this.documents.value() && [[], own.map(({ id }) => id)];
  });

  protected openDetails(document: EmployeeDocument) {
    return this.server.whenOnline(() => this.navigation.push('EmpAllFilePage', { document }));
  }

  /**
   * Passes no parameters, which makes the form start empty and create.
   */
  protected create() {
    return this.navigation.push('EmpFileuploadFormPage');
  }

  /**
   * Opens the same form as `create`, with the document and a 1. The form needs both: without the 1
   * it would ignore the document and create a new one.
   */
  protected readonly change = changing({
    source: () => this.documents,
    id: ({ id }: EmployeeDocument) => id,
    list: ({ document_list }) => document_list,
    open: (firstPassed) =>
      this.navigation.push('EmpFileuploadFormPage', { firstPassed, secondPassed: 1 }),
  });

  protected readonly delete = submission({
    kind: 'document',
    about: ({ id }: EmployeeDocument) => id,
    source: this.documents,
    // The title stands on a line of its own below the question, so the employee sees which
    // document is about to go.
    question: ({ title }: EmployeeDocument) => [
      this.texts.get('lesson_planner_details.title1'),
      `${this.texts.get('emp_document.ask_delete')}\n${title}`,
    ],
    ask: ({ uniqueid, access_token }, { id }: EmployeeDocument) =>
      this.ddocument.deleteFile(uniqueid, id, access_token),
    told: 'toast',
    leadsTo: 'back',
  });
}
