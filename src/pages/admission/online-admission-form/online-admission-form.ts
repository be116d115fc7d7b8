/*
 * Shows an admission form whose fields the server describes, fills its lists, and sends it with a
 * photo and the accepted code. The application is looked up once, when the page is created, and
 * both the child's name and the code that is sent come from that one promise. The lists are set up
 * by field name: a fixed set, plus one for each further category field found in the description.
 * After the server has taken the form, its code is removed from the stored open ones and the user
 * returns to the root page. The field initialisers depend on their order, since later ones read
 * earlier ones.
 */
import { Component, computed, inject, resource, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { ObservableInput } from 'rxjs';
import { type Choice, choice, offered } from '../../../components/choice/choice';
import { DescribedForm, type SentScreen } from '../../../components/described-form/described-form';
import { admission } from '../../../components/described-form/rules';
import { FileField } from '../../../components/file-field';
import { PageHeader } from '../../../components/page-header';
import { Alerts } from '../../../core/alerts';
import { entriesOf } from '../../../core/lists';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { formOf } from '../../../core/requests';
import { type Answer, Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { CourseProvider } from '../../../services/course-provider';
import { NewAdmissionProvider } from '../../../services/new-admission-provider';
import { openOtps } from '../open-otps';

/** The institute's own admission form, once the fee is paid. */
@Component({
  selector: 'app-online-admission-form',
  imports: [DescribedForm, FileField, IonContent, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="'admission_details.form' | text" [about]="child()" />
    <ion-content>
      <app-described-form
        [description]="dynamicformfields.value()"
        [rules]="rules"
        [choices]="choices()"
        [submitText]="'admission_details.sub' | text"
        (submitted)="onSubmit($event)"
      >
        <section class="app-card">
          <app-file-field
            required
            accept="image/*"
            [label]="'admission_details.upload' | text"
            [(value)]="stu_photo"
          />
        </section>
      </app-described-form>
    </ion-content>
  `,
})
export class OnlineAdmissionFormPage {
  private readonly alerts = inject(Alerts);
  private readonly dcourse = inject(CourseProvider);
  private readonly navigation = inject(Navigation);
  private readonly otpgen = inject(NewAdmissionProvider);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** It stays the form of this child, also when another one is opened before it is sent. */
  private readonly application = this.findApplication();
  /**
   * The name is undefined until the lookup ends, and stays so if no stored application has this
   * code.
   */
  protected readonly child = resource({
    loader: async () => (await this.application).applicant_name,
  }).value;

  protected readonly rules = admission;
  protected readonly dynamicformfields = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dcourse.getDynamicAdmissionFormFields(uniqueid, access_token),
    offline: () => this.server.showShortOffline(this.texts.get('network.status')),
  });

  /**
   * One offer of categories serves every category field. It must be set before `fixed`, whose
   * initialiser calls category(), which reads it.
   */
  private readonly categories = this.offer((userId, token) =>
    this.otpgen.getStudCategory(userId, token),
  );
  private readonly country = choice({
    from: this.offer((userId, token) => this.otpgen.getStudPlace(userId, token)),
    list: ({ country }) => country,
    option: ({ country_id, country_name }) => ({ value: country_id, label: country_name }),
  });
  /**
   * Country, state and city form a chain: this choice is fed by the country choice instead of by a
   * request of its own, and reads its list from the `state` property of what it is given. The
   * three must be declared in this order, because each initialiser reads the one before.
   */
  private readonly state = choice({
    from: this.country,
    list: ({ state }) => state,
    option: ({ state_id, state_name }) => ({ value: state_id, label: state_name }),
  });
  /**
   * The last link of the chain, fed by the state choice in the same way.
   */
  private readonly city = choice({
    from: this.state,
    list: ({ city }) => city,
    option: ({ city_id, city_name }) => ({ value: city_id, label: city_name }),
  });
  /** By the names of the fields that they serve. */
  private readonly fixed: Record<string, Choice<unknown>> = {
    stu_info_category_id: this.category(),
    stu_title: choice({
      from: this.offer((userId, token) => this.otpgen.getStudTitle(userId, token)),
      list: ({ data }) => data,
      option: nameOf,
    }),
    stu_gender: choice({
      from: this.offer((userId, token) => this.otpgen.getStudGender(userId, token)),
      list: ({ gender }) => gender,
      option: nameOf,
    }),
    stu_personal_religion: choice({
      from: this.offer((userId, token) => this.otpgen.getStudReligion(userId, token)),
      list: ({ religion }) => religion,
      option: nameOf,
    }),
    stu_padd_country: this.country,
    stu_padd_state: this.state,
    stu_padd_city: this.city,
    stu_master_course_id: choice({
      from: this.offer((userId, token) => this.otpgen.getStudentClassName(userId, token)),
      list: (reply) => reply.class,
      option: nameOf,
    }),
  };
  /** Fields of the code 9 offer the categories too, whatever their names. */
  protected readonly choices = computed(() => {
    // The description is undefined until it has loaded, and until then this rests on the optional
    // access. Being computed, the result is kept while the description stays the same. A new
    // description builds new choices for the extra category fields, while those in `fixed` remain
    // the same objects.
    const groups = entriesOf(this.dynamicformfields.value()?.field_info);
    // Number() lets the code arrive as 9 or "9". Names in `fixed` are left out, so a field
    // stu_title with code 9 keeps its titles, while a field called, say, quota with code 9 gets a
    // category choice of its own.
    const lists = groups
      .flatMap(({ fields }) => entriesOf(fields))
      .filter(({ name, field_type }) => Number(field_type) === 9 && !this.fixed[name])
      .map(({ name }) => [name, this.category()] as const);
    return { ...this.fixed, ...Object.fromEntries(lists) };
  });

  /** It goes as it is. */
  protected readonly stu_photo = signal<readonly File[]>([]);
  protected readonly onSubmit = submission({
    // The signal holds a list of files, so it is this list that is handed over as the one required
    // value.
    required: () => [this.stu_photo()],
    missing: [
      this.texts.get('alerterror.hi_user'),
      this.texts.get('admission_details.upload_photo'),
    ],
    ask: async ({ uniqueid, access_token }, { parts }: SentScreen) => {
      const { gid } = await this.session.read('gid');
      const { otp } = await this.application;
      // Only the first file is sent, even if the list holds more.
      const [stu_photo] = this.stu_photo();
      // The parts of the described form come last, so a part named stu_photo, otp or p_id would
      // replace the value set here. A null code or gid is sent as empty text.
      const form = formOf({ stu_photo, otp: otp ?? '', p_id: gid ?? '', ...parts });
      const reply = await this.otpgen.submitOnlineAdmissionRequest(uniqueid, form, access_token);
      // The code is forgotten only on the string "200". After any other status it stays stored, so
      // the application can still be found and sent again.
      if (reply.status === '200') await this.forget(otp);
      return reply;
    },
    offline: () => this.server.showShortOffline(this.texts.get('network.status')),
    waiting: 'showloder.sending',
    told: 'silent',
    refused: ({ message }) => this.alerts.show(message, this.texts.get('alerterror.retry')),
    // The application number is shown to the user to be kept; a reply without one gives an empty
    // text and not "undefined".
    accepted: ({ online_application_number = '' }) =>
      this.alerts.show(
        this.texts.get('admission_details.keep_number'),
        String(online_application_number),
      ),
    leadsTo: () => this.navigation.popToRoot(),
  });

  /**
   * Joins the current code with the stored entry that has the same code. If there is none,
   * spreading undefined adds nothing and the result holds `otp` alone, so the form can still be
   * sent but has no name to show.
   */
  private async findApplication() {
    const { user_otp: otp } = await this.session.read('user_otp');
    return { otp, ...(await openOtps(this.session)).find((open) => open.otp === otp) };
  }

  /** Nothing is left to be sent with this code. */
  private async forget(code: string | null) {
    // The list is read afresh, since it may have changed while the form was being filled in. With
    // codes 11 and 22 stored, forgetting 11 writes back 22 alone, in unchanged order.
    const open = await openOtps(this.session);
    await this.session.write({ open_otps: open.filter(({ otp }) => otp !== code) });
  }

  /**
   * Each call makes a new choice over the shared categories, so two category fields can hold
   * different selections.
   */
  private category() {
    return choice({
      from: this.categories,
      list: ({ student_category }) => student_category,
      option: ({ stu_category_id, stu_category_name }) => ({
        value: stu_category_id,
        label: stu_category_name,
      }),
    });
  }

  /** Without a network the form says so, once for all of its lists. */
  private offer<Reply extends Answer>(
    ask: (userId: string, token: string) => ObservableInput<Reply>,
  ) {
    // Adapts provider methods that take a user id and a token to the session object that `offered`
    // passes. The reply type is carried through, so each `list` function is checked against its
    // own reply.
    return offered({
      ask: ({ uniqueid, access_token }) => ask(uniqueid, access_token),
      offline: 'silent',
    });
  }
}

/**
 * It can stand below the class because the field initialisers read it when a page is created,
 * after the module has run. A static field of the class could not use it.
 */
const nameOf = ({ id, name }: { id: string | number; name: string }) => ({
  value: id,
  label: name,
});
