import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { OnOff } from '../../../components/on-off';
import { PageHeader } from '../../../components/page-header';
import { SelectField } from '../../../components/select-field';
import { TryAgain } from '../../../components/try-again';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { submission } from '../../../core/submission';
import { type TextKey, TextPipe, Texts } from '../../../core/texts';
import {
  InstituteSetupProvider,
  type NotificationSwitch,
} from '../../../services/institute-setup-provider';

/** Each switch of each kind waits for its own answer. */
const switchOf = (title: string, name: NotificationSwitch) => `${name} ${title}`;

/** Who is told of what, and by which ways. Each switch is saved at once. */
@Component({
  selector: 'app-admin-notification-settings',
  imports: [EmptyNote, IonContent, OnOff, PageHeader, SelectField, TextPipe, TryAgain],
  templateUrl: './admin-notification-settings.html',
  styleUrl: './admin-notification-settings.css',
})
export class AdminNotificationSettingsPage {
  private readonly admprofile = inject(InstituteSetupProvider);
  private readonly texts = inject(Texts);

  protected readonly groups: readonly {
    title: TextKey;
    switches: readonly [NotificationSwitch, TextKey][];
  }[] = [
    {
      title: 'notifications.func',
      switches: [
        ['sms_enabled', 'notifications.sms'],
        ['mail_enabled', 'notifications.mail'],
        ['msg_enabled', 'notifications.msg'],
      ],
    },
    {
      title: 'notifications.to_whom',
      switches: [
        ['student', 'notifications.stu'],
        ['parent', 'notifications.par'],
        ['employee', 'notifications.emp'],
      ],
    },
  ];

  protected readonly notificationList = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.admprofile.notificationSettingsListApiCall(uniqueid, access_token),
    failure: 'stay',
  });
  private readonly settings = computed(() =>
    entriesOf(this.notificationList.value()?.notification_settings),
  );
  protected readonly kinds = computed(() =>
    this.settings().map(({ title }, place) => ({ value: place, label: title })),
  );
  /** Place of the kind that is shown. */
  protected readonly kind = signal('0');
  protected readonly shown = computed(() => this.settings().at(Number(this.kind())));

  protected readonly changeStatus = submission({
    kind: 'notification',
    about: switchOf,
    source: this.notificationList,
    ask: ({ uniqueid, access_token }, title: string, name: NotificationSwitch, value: 0 | 1) =>
      this.admprofile.notificationSettingsUpdateAPICall(
        uniqueid,
        { title, [name]: value },
        access_token,
      ),
    title: this.texts.get('alerterror.not_switched'),
    told: 'silent',
  });
  protected readonly switchOf = switchOf;
}
