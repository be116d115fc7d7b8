/*
 * Loads three things for an administrator: the vehicles, a report of a chosen type and period, and
 * the cancelled trips of a second period. The report waits for the list of report types, because
 * its first entry is the type chosen at the start. Each period signal passes through askedFor
 * before it reaches a request, so a reversed period in the fields does not by itself start one. A
 * tapped vehicle leads to the page of its routes.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { SelectField } from '../../../components/select-field';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { Tabs } from '../../../components/tabs/tabs';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe, Texts } from '../../../core/texts';
import type { TransportVehicle } from '../../../services/admin-dashboard/transport';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { PhotoRow } from '../photo-row';
import { PeriodFields, askedFor, periodOfToday } from './period-fields';

/** The institute's vehicles, what was reported of them, and the trips that were cancelled. */
@Component({
  selector: 'app-admin-transport',
  imports: [
    Details,
    EmptyNote,
    IonContent,
    ListEnd,
    PageHeader,
    PeriodFields,
    PhotoRow,
    RecordCard,
    SelectField,
    SwitchInstituteComponent,
    Tabs,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-transport.html',
})
export class AdminTransportPage {
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly stuDash = inject(AdminDashboardProvider);
  private readonly texts = inject(Texts);

  /**
   * Both periods start as this one object, and the waiting callbacks compare with it by identity.
   * PeriodFields builds a new object on each change, so a period counts as changed even when its
   * dates end up as they were.
   */
  private readonly today = periodOfToday();

  protected readonly vehicles = loaded({
    ask: ({ uniqueid, access_token }) => this.stuDash.getVehicles(uniqueid, access_token),
    waiting: 'showloder.Wait',
    locked: true,
    failure: 'stay',
    refused: 'back',
    title: this.texts.get('message_create.aler'),
  });

  protected readonly reportTypes = loaded({
    ask: () => this.stuDash.getReportTypes(),
    waiting: false,
    failure: 'stay',
    refused: 'back',
    title: this.texts.get('message_create.aler'),
  });
  /**
   * A new list of types also resets report_type to its first entry, since that signal is linked to
   * this one.
   */
  protected readonly typeOptions = computed(() =>
    entriesOf(this.reportTypes.value()?.reports).map(({ id, name }) => ({
      value: id,
      label: name,
    })),
  );
  /** The first of them, until another is chosen. */
  protected readonly report_type = linkedSignal(() =>
    String(this.typeOptions().at(0)?.value ?? ''),
  );
  protected readonly reportPeriod = signal(this.today);
  /**
   * The type travels with the dates so that askedFor can tell another report from a mere change of
   * days.
   */
  private readonly reportQuery = askedFor(() => ({
    report_type: this.report_type(),
    ...this.reportPeriod(),
  }));
  protected readonly report = loaded({
    // Until the types have come report_type is empty and the params are undefined. Once they come
    // with the ids 3 and 5, it becomes '3' and the query goes through.
    params: () => (this.report_type() ? this.reportQuery() : undefined),
    // Takes the type out of the query, so that period holds just the two dates.
    ask: ({ uniqueid: user_id, access_token }, { report_type, ...period }) =>
      this.stuDash.getVechileReport({ user_id, report_type, ...period }, access_token),
    offline: 'ask',
    // What shows at first loads by the way.
    waiting: () => this.reportPeriod() !== this.today && 'showloder.Wait',
    failure: 'stay',
  });
  protected readonly rows = unroll(() => this.report.value()?.reports?.data);

  protected readonly cancelPeriod = signal(this.today);
  /**
   * Without a report_type both sides of the comparison in askedFor are undefined, hence equal:
   * after the first query, a reversed period keeps the last value here.
   */
  private readonly cancelQuery = askedFor(() => this.cancelPeriod());
  protected readonly cancelled = loaded({
    params: () => this.cancelQuery(),
    ask: ({ uniqueid: user_id, access_token }, period) =>
      this.stuDash.Postcancelbus({ user_id, ...period }, access_token),
    offline: 'ask',
    // False for the period of the start; after any change of a date it yields the key of the
    // waiting text.
    waiting: () => this.cancelPeriod() !== this.today && 'showloder.Wait',
    failure: 'stay',
  });

  protected route(data: TransportVehicle) {
    return this.server.whenOnline(
      () => this.navigation.push('AdminRouteSummaryPage', { data }),
      'short alert',
    );
  }
}
