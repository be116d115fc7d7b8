/*
 * Takes a date, a start time, an end time and a reason, and sends them as one request for
 * permission. The four signals hold the entries, `send` checks that they are filled and builds the
 * request from them, and `onSubmit` is the way in, which passes through the server's online check
 * first.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { DateField } from '../../../components/date-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { LeaveProvider } from '../../../services/leave-provider';

/** An employee asks to be away for some hours of a day. */
@Component({
  selector: 'app-emp-leave-new-permission',
  imports: [DateField, IonButton, IonContent, PageHeader, TextField, TextPipe],
  templateUrl: './emp-leave-new-permission.html',
})
export class EmpLeaveNewPermissionPage {
  private readonly Lleaves = inject(LeaveProvider);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  /**
   * As a member it is reached through `this`, so the global `Date` is not hidden by it.
   */
  protected readonly Date = signal('');
  protected readonly Starttime = signal('');
  protected readonly Endtime = signal('');
  protected readonly reason = signal('');

  private readonly send = submission({
    // All four are needed. Read inside a function, they are checked as they stand on submit.
    required: () => [this.Date(), this.Starttime(), this.Endtime(), this.reason()],
    missing: [
      this.texts.get('message_create.titile1'),
      this.texts.get('message_create.//subTitle'),
    ],
    ask: ({ uniqueid, access_token }) => {
      // The keys are the server's, and their capitals differ: `Date` beside `start_time`.
      const permission = {
        user_id: uniqueid,
        Date: this.Date(),
        start_time: this.Starttime(),
        end_time: this.Endtime(),
        reason: this.reason(),
      };
      return this.Lleaves.PermissionLeave(permission, access_token);
    },
    title: this.texts.get('message_create.aler'),
    leadsTo: 'back',
  });

  protected onSubmit() {
    // `send` is handed over inside a function, so it is for `whenOnline` to start it. The check
    // for missing entries is part of `send` and so comes after.
    return this.server.whenOnline(() => this.send());
  }
}
