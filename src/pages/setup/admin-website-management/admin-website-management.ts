import { Component, computed, inject, linkedSignal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Decision } from '../../../components/decision';
import { Detail, Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { FileRow } from '../../../components/file-row';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { classWords } from '../../../core/class-words';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import type { WebsiteField } from '../../../services/admin-report/website';
import { AdminReportProvider } from '../../../services/admin-report-provider';

/** Their value is the address of a file. */
const files = ['Photo', 'Event Photo', 'Event Icon', 'Student Photo', 'Document'];

/** What the institute's website tells of each class, and what of it is still to be published. */
@Component({
  selector: 'app-admin-website-management',
  imports: [
    Decision,
    Detail,
    Details,
    EmptyNote,
    FileRow,
    IonContent,
    PageHeader,
    SelectField,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-website-management.html',
  styleUrl: './admin-website-management.css',
})
export class AdminWebsiteManagementPage {
  private readonly adminatt = inject(AdminReportProvider);
  private readonly server = inject(Server);

  protected readonly words = classWords();
  protected readonly classes = loaded({
    ask: ({ uniqueid: user_id, access_token }) =>
      this.adminatt.GetClasslist({ user_id }, access_token),
    offline: 'silent',
    failure: () => this.server.showOffline(),
    refused: 'back',
  });
  protected readonly courses = computed(() =>
    entriesOf(this.classes.value()?.course_list).map(({ course_id, course_name }) => ({
      value: course_id,
      label: course_name,
    })),
  );
  /** The first class, until another one is chosen. */
  protected readonly course = linkedSignal(() => String(this.courses()[0]?.value ?? ''));

  protected readonly content = loaded({
    params: () => this.course() || undefined,
    ask: ({ uniqueid: user_id, access_token }, course_id) =>
      this.adminatt.Website({ user_id, course_id }, access_token),
  });
  /** A heading that comes twice shows all of its entries both times. */
  protected readonly tabs = computed(() => {
    const headings = entriesOf(this.content.value()?.content);
    return headings.map(({ heading }) => ({
      heading,
      entries: headings.filter((other) => other.heading === heading).flatMap(({ data }) => data),
    }));
  });
  protected readonly headings = computed(() => this.tabs().map(({ heading }) => heading));

  protected readonly publishwebsite = submission({
    kind: 'website',
    about: (entry: readonly WebsiteField[]) => this.idOf(entry),
    source: this.content,
    ask: ({ uniqueid, access_token }, entry: readonly WebsiteField[], type: string) =>
      this.adminatt.PublishWebsite({ id: this.idOf(entry), user_id: uniqueid, type }, access_token),
    // Maybe somebody else has published it, or deleted it.
    refused: 'back',
    leadsTo: 'back',
  });

  protected idOf(entry: readonly WebsiteField[]) {
    return String(entry.findLast(({ title }) => title === 'id')?.value ?? '');
  }

  protected isFile({ title }: WebsiteField) {
    return files.includes(title);
  }

  protected linesOf({ value = null }: WebsiteField) {
    return entriesOf<string | number>(typeof value === 'object' ? value : [value]).map(String);
  }

  protected waits(field: WebsiteField) {
    return field.title === 'Published' && String(this.linesOf(field)) === 'No';
  }
}
