import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { FileField } from '../../../components/file-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { FileStore } from '../../../services/cloud/file-store';
import { VisitorProvider } from '../../../services/visitor-provider';

/** Somebody who may come to the child, as the parent's list has it. */
interface Guardian {
  name: string;
  /** Its name, not its id. */
  category: string;
  mobile_no: string | number;
  email?: string | null;
  visitor_id: string | number;
}

/** No photo was chosen yet; one that is taken out again leaves another empty list. */
const none: readonly File[] = [];

/** A parent lets somebody visit or fetch the active child, or corrects what is known of them. */
@Component({
  selector: 'app-visitor-create-parent',
  imports: [ChoiceField, FileField, IonButton, IonContent, PageHeader, TextField, TextPipe],
  templateUrl: './visitor-create-parent.html',
})
export class VisitorCreateParentPage implements OnInit {
  private readonly store = inject(FileStore);
  private readonly texts = inject(Texts);
  private readonly visitor = inject(VisitorProvider);

  /** 0 for somebody new. */
  readonly zero = input<string | number>();
  /** 1 to change `vistorDetail`. */
  readonly one = input<string | number>();
  readonly vistorDetail = input<Guardian>();

  protected readonly mode = computed(() => {
    if (String(this.zero()) === '0') return 'add';
    return String(this.one()) === '1' ? 'change' : undefined;
  });
  private readonly guardian = computed(() =>
    this.mode() === 'change' ? this.vistorDetail() : undefined,
  );

  protected readonly guardian_name = signal('');
  protected readonly mobile_no = signal('');
  protected readonly email_id = signal('');
  protected readonly from = signal('');
  protected readonly photo = signal(none);
  protected readonly category = choice({
    from: offered({
      ask: ({ access_token }) => this.visitor.getVisitorCategoriesDetails(access_token),
      waiting: true,
      answered: () => this.chooseCategory(),
    }),
    list: ({ categories }) => categories,
    option: ({ id, name }) => ({ value: id, label: name }),
  });

  protected readonly save = submission({
    required: () => [this.guardian_name(), this.mobile_no(), this.category.id()],
    missing: [
      this.texts.get('message_create.titile1'),
      this.texts.get('message_create.//subTitle'),
    ],
    files: () => this.store.sending(this.photo(), 'visitor'),
    ask: ({ uniqueid, active_studentuid, access_token, files: [name] }) => {
      const guardian = {
        user_id: uniqueid,
        student_user_id: active_studentuid,
        guardian_name: this.guardian_name(),
        mobile_no: this.mobile_no(),
        email_id: this.email_id(),
        from: this.from(),
        visitor_category: this.category.id(),
        visitor_image: name ?? (this.photo() === none ? '' : null),
        entry_id: this.guardian()?.visitor_id ?? 0,
      };
      return this.visitor.postParentVisitor(guardian, access_token);
    },
    leadsTo: 'back',
  });

  ngOnInit() {
    this.reset();
  }

  /** As the form was when it opened. */
  protected reset() {
    const { name = '', mobile_no = '', email } = this.guardian() ?? {};
    this.guardian_name.set(name);
    this.mobile_no.set(String(mobile_no));
    this.email_id.set(email ?? '');
    this.from.set('');
    this.photo.set(none);
    this.category.id.set('');
    this.chooseCategory();
  }

  /** The one that is known by its name, unless another is chosen by now. */
  private chooseCategory() {
    const known = this.category.options().find(({ label }) => label === this.guardian()?.category);
    if (known && !this.category.id()) this.category.id.set(String(known.value));
  }
}
