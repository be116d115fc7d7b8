import { Component, computed, inject, resource } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { OnOff } from '../../../components/on-off';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { RowMenu } from '../../../components/row-menu';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { type InputsOf, Navigation, type Screens } from '../../../core/navigation';
import { Notes } from '../../../core/notes';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type AcademicYear, AcademicYearProvider } from '../../../services/academic-year-provider';

/** The institute's academic years: those in use, and those that were deactivated. */
@Component({
  selector: 'app-admin-academic-year-details',
  imports: [
    EmptyNote,
    FloatingButton,
    IonContent,
    OnOff,
    PageHeader,
    RecordCard,
    RowMenu,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
  ],
  templateUrl: './admin-academic-year-details.html',
  styleUrl: './admin-academic-year-details.css',
})
export class AdminAcademicYearDetailsPage {
  private readonly academicProvider = inject(AcademicYearProvider);
  private readonly navigation = inject(Navigation);
  private readonly notes = inject(Notes);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  private readonly user = resource({ loader: () => this.session.user() });
  /** Everybody sees the years, and whether one is enabled; only administrators prepare them. */
  protected readonly isAdmin = computed(() => this.user.value()?.user_type === 'Admin');

  private readonly academicYearList = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.academicProvider.getAcademicYears(uniqueid, access_token),
    onEnter: true,
  });
  protected readonly active = computed(() =>
    entriesOf(this.academicYearList.value()?.data).flatMap(({ active }) => entriesOf(active?.data)),
  );
  /** Undefined until the server has answered. */
  protected readonly deactivated = computed(() => {
    const reply = this.academicYearList.value();
    return reply && entriesOf(reply.data).flatMap(({ deactive }) => entriesOf(deactive?.data));
  });

  protected readonly enableAcademicYear = submission({
    ask: ({ uniqueid, access_token }, { id }: AcademicYear) =>
      this.academicProvider.enableAcademicYear({ id, user_id: uniqueid }, access_token),
    failure: 'back',
    refused: ({ message }) => this.notes.toast(message),
    accepted: () => this.academicYearList.reload(),
  });

  protected readonly AcademicYearDelete = submission({
    question: ({ name }: AcademicYear) => [
      this.texts.get('admin_academicyear.ask_deactivate'),
      name,
    ],
    ask: ({ uniqueid, access_token }, { id }: AcademicYear) =>
      this.academicProvider.deleteAcademicYear({ id, user_id: uniqueid }, access_token),
    failure: 'back',
    told: 'toast',
    leadsTo: 'back',
  });

  protected readonly activateAcademicyear = submission({
    ask: ({ uniqueid, access_token }, { id }: AcademicYear) =>
      this.academicProvider.activateDeactivatedAcademicYear(
        { id, user_id: uniqueid },
        access_token,
      ),
    failure: 'back',
    told: 'toast',
    leadsTo: 'back',
  });

  protected create() {
    return this.openForm({ detail: this.active(), isEdit: false });
  }

  protected Update(year: AcademicYear) {
    return this.openForm({ editDetail: year, isEdit: true });
  }

  private openForm(inputs: InputsOf<Screens['AdminAcademicyearCreatePage']>) {
    return this.server.whenOnline(
      () => this.navigation.push('AdminAcademicyearCreatePage', inputs),
      'short alert',
    );
  }
}
