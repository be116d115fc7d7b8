/*
 * Lists the holidays and leads to viewing, changing, adding, switching and deleting them. The
 * loaded list is the shared state, which the change, status and delete actions all take as their
 * source. Opening a page and deleting use the same offline notice, kept in one private method.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { OnOff } from '../../../components/on-off';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { RowMenu } from '../../../components/row-menu';
import { TryAgain } from '../../../components/try-again';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { changing } from '../../../core/record-now';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  InstituteSetupProvider,
  type NationalHoliday,
} from '../../../services/institute-setup-provider';
import { holidaySwitch } from '../holiday-switch';

/** The institute's holidays. */
@Component({
  selector: 'app-admin-national-holidays',
  imports: [
    EmptyNote,
    FloatingButton,
    IonContent,
    OnOff,
    PageHeader,
    RecordCard,
    RowMenu,
    TextPipe,
    TryAgain,
  ],
  templateUrl: './admin-national-holidays.html',
  styles: `
    .line {
      display: flex;
      gap: 10px;
      justify-content: space-between;
    }
  `,
})
export class AdminNationalHolidaysPage {
  private readonly admprofile = inject(InstituteSetupProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  /**
   * Set to load on entering, since the pages opened from here can change, add or switch a holiday.
   */
  protected readonly holidayList = loaded({
    ask: ({ uniqueid, access_token }) => this.admprofile.holidayListApiCall(uniqueid, access_token),
    onEnter: true,
    failure: 'stay',
  });

  /**
   * The holiday is handed over whole, so the details page shows it as this list had it.
   */
  protected nationaliHolidayDetails(detail: NationalHoliday) {
    return this.whenOnline(() =>
      this.navigation.push('AdminNationalHolidateUpdateDetailsPage', { detail }),
    );
  }

  /**
   * Tells the helper how to recognise a holiday and where the reply keeps them. `open` always
   * passes a holiday on, which makes the form one for changing.
   */
  protected readonly change = changing({
    source: () => this.holidayList,
    id: ({ national_holiday_id }: NationalHoliday) => national_holiday_id,
    list: ({ holiday_list }) => holiday_list,
    open: (detail) => this.createorUpdateNationalUpdate(detail),
  });

  /** Without a holiday, a new one. */
  protected createorUpdateNationalUpdate(detail?: NationalHoliday) {
    // Both values are needed: the form ignores `detail` unless the type is 'true'. Without a
    // holiday it gets 'false' and sends an empty id.
    const type = detail ? 'true' : 'false';
    return this.whenOnline(() =>
      this.navigation.push('AdminNationalHolidayUpdatePage', { detail, type }),
    );
  }

  protected readonly changeStatus = holidaySwitch({ source: this.holidayList });

  protected readonly nationaliHolidayDelete = submission({
    question: ({ national_holiday_name }: NationalHoliday) => [
      this.texts.get('alerterror.ask_delete'),
      national_holiday_name,
    ],
    kind: 'holiday',
    // Deletions are told apart by the holiday's id, not by its name, which two holidays could
    // share.
    about: ({ national_holiday_id }: NationalHoliday) => national_holiday_id,
    source: this.holidayList,
    ask: ({ uniqueid, access_token }, { national_holiday_id }: NationalHoliday) =>
      this.admprofile.holidayDeleteApiCall(uniqueid, national_holiday_id, access_token),
    // The arrow function keeps `this`, which showOffline needs to reach the server and the texts.
    offline: () => this.showOffline(),
    told: 'toast',
    leadsTo: 'back',
  });

  /**
   * Runs `open` through the online check and supplies this page's own notice for the offline case,
   * so both ways of opening a page behave alike.
   */
  private whenOnline(open: () => Promise<void>) {
    return this.server.whenOnline(open, () => this.showOffline());
  }

  private showOffline() {
    return this.server.showShortOffline(this.texts.get('attendence.Status'));
  }
}
