/*
 * Lists a guardian's pending applications and starts new ones. A tap on a row opens its details;
 * the floating button runs form, which first looks for fees already paid whose form was not filled
 * in. For that, findPaid checks the payment of each open OTP, and askHowToGoOn lets the user
 * choose between these and a new registration. The path ends at the registration page, at the form
 * of a paid application, or here if nothing was chosen.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { TryAgain } from '../../../components/try-again';
import { Alerts } from '../../../core/alerts';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Server, answerTo } from '../../../core/server';
import { type OpenOtp, Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { CourseProvider, type PendingApplication } from '../../../services/course-provider';
import { NewAdmissionProvider } from '../../../services/new-admission-provider';
import { openOtps } from '../open-otps';

/** A guardian's applications that began with a mobile number. */
@Component({
  selector: 'app-admission',
  imports: [EmptyNote, FloatingButton, IonContent, PageHeader, RecordCard, TextPipe, TryAgain],
  template: `
    <app-page-header [title]="'admission.title' | text" />
    <ion-content>
      @for (row of applications(); track row.online_applicant_id) {
        <app-record-card
          title="{{ $index + 1 }}. {{ row.student_name }}"
          [aside]="row.class"
          (opened)="status(row)"
        />
      } @empty {
        @if (applications()) {
          <app-empty-note [text]="'admission.no_information_available' | text" icon="document" />
        }
      }
      <app-try-again [list]="admissionData" />
      <app-floating-button
        icon="create"
        [label]="'admission_details.new_reg' | text"
        (click)="form()"
      />
    </ion-content>
  `,
})
export class AdmissionPage {
  private readonly alerts = inject(Alerts);
  private readonly dcourse = inject(CourseProvider);
  private readonly navigation = inject(Navigation);
  private readonly otpgen = inject(NewAdmissionProvider);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /**
   * Kept so that form can tell, after its wait, whether this is still the screen in front.
   */
  private readonly screen = this.navigation.here();

  protected readonly admissionData = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dcourse.getParentOnlineAdmissionDetailsStatus(uniqueid, access_token),
    onEnter: true,
    failure: 'stay',
  });
  /** Undefined until the server has answered. */
  protected readonly applications = computed(() => {
    const reply = this.admissionData.value();
    return reply && entriesOf(reply.pending_applications);
  });

  protected status({ online_applicant_id, student_name }: PendingApplication) {
    return this.server.whenOnline(() =>
      this.navigation.push('AdmissionDetailsPage', {
        student_id: online_applicant_id,
        student_name,
      }),
    );
  }

  /** The app may have ended between a payment and its form. */
  protected readonly form = once(() =>
    this.server.whenOnline(async () => {
      // Three outcomes are kept apart: an empty array means nothing is paid, a filled one holds
      // what can be continued, and undefined means the check failed.
      const paid = await this.findPaid();
      // The user may have left, or the session is over.
      if (this.navigation.here() !== this.screen) return;
      // The question is skipped just for an empty array, where a new registration is the one way
      // on. An undefined result has no length equal to 0, so it leads to the question too.
      const choice = paid?.length === 0 ? 'new' : await this.askHowToGoOn(paid);
      if (choice === 'new') await this.navigation.push('NewregistrationPage');
      // The answer is the role of a button. '1' picks paid[1], while 'new' and 'cancel' become
      // NaN, which finds nothing, so the function ends at the next line.
      const chosen = paid?.[Number(choice)];
      if (!chosen) return;
      // Awaited before the push, so the chosen OTP is in the session by the time the form opens.
      await this.session.write({ user_otp: chosen.otp });
      await this.navigation.push('OnlineAdmissionFormPage');
    }),
  );

  /** What this user has paid for; undefined when no answer came. */
  private async findPaid() {
    const { uniqueid, access_token } = await this.session.user();
    const open = await openOtps(this.session);
    const statusOfAll = async () => {
      // The requests run side by side, yet Promise.all returns the replies in the order of open.
      // The filter below relies on this to match a reply to its OTP by place.
      const replies = await Promise.all(
        open.map(({ otp }) =>
          answerTo(this.otpgen.getOnlineAdmissionPaymentStatus(uniqueid, otp, access_token)),
        ),
      );
      // With three open OTPs and the replies '200', '404' and '200', the first and the third are
      // kept.
      const paid = open.filter((_, place) => replies[place].status === '200');
      // Many replies become one for server.call. If any of them is a '401', its fields, the status
      // included, are carried over, so that a rejected token is not hidden among the others; if
      // none is, the spread of undefined adds nothing. paid comes last so that no field of the
      // reply can replace it.
      return { ...replies.find(({ status }) => status === '401'), paid };
    };
    // Without a reply the method returns undefined and not an empty array, which would read as
    // nothing paid and start a new registration unasked.
    const reply = await this.server.call(statusOfAll, { locked: true, failure: 'silent' });
    return reply?.paid;
  }

  /** Where it is not known whether a fee is paid, another may be one too many. */
  private askHowToGoOn(paid: OpenOtp[] | undefined) {
    // form compares the answer with the role 'new', so the two must stay the same.
    const begin = { text: this.texts.get('admission_details.new_reg'), role: 'new' };
    if (!paid) {
      return this.alerts.ask(
        this.texts.get('alerterror.title'),
        this.texts.get('alerterror.//subTitle'),
        [{ text: this.texts.get('app.cancel'), role: 'cancel' }, begin],
      );
    }
    // Each role is the place in paid as a string, which form turns back into an index; the array
    // must therefore reach both in the same order. An entry without a name gets a general text to
    // continue.
    return this.alerts.ask(
      this.texts.get('admission_details.paid'),
      this.texts.get('admission_details.paid_note'),
      [
        begin,
        ...paid.map(({ applicant_name }, place) => ({
          text: applicant_name || this.texts.get('domain.Continue'),
          role: String(place),
        })),
      ],
    );
  }
}
