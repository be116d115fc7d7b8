/*
 * One form both adds and changes a document category. Everything depends on whether there is a
 * category to change: it fills the two fields at the start and supplies the id when the form is
 * sent. The fields stay writable signals bound to the inputs, and submitting reads their current
 * values.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { RadioField } from '../../../components/radio-field';
import { TextField } from '../../../components/text-field';
import { Notes } from '../../../core/notes';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import {
  type DocumentCategory,
  InstituteSetupProvider,
} from '../../../services/institute-setup-provider';

/** Adds a document category, or changes one. */
@Component({
  selector: 'app-admin-document-update',
  imports: [IonButton, IonContent, PageHeader, RadioField, TextField, TextPipe],
  template: `
    <app-page-header [title]="'document.update' | text" />

    <ion-content>
      <form class="app-card app-form" (submit)="onSubmit(); $event.preventDefault()">
        <app-text-field required [label]="'document.cat' | text" [(value)]="name" />
        <app-radio-field
          required
          [label]="'document.user' | text"
          [options]="[
            ['S', 'document.stu' | text],
            ['E', 'document.emp' | text],
            ['0', 'document.both' | text],
          ]"
          [(value)]="userType"
        />
        <ion-button type="submit" expand="block">{{ 'document.update1' | text }}</ion-button>
      </form>
    </ion-content>
  `,
})
export class AdminDocumentUpdatePage {
  private readonly admprofile = inject(InstituteSetupProvider);
  private readonly notes = inject(Notes);
  private readonly texts = inject(Texts);

  readonly detail = input<DocumentCategory>();
  /** "true": the category is changed. */
  readonly type = input<string>();

  /**
   * A category counts only together with type 'true'. In any other case this is undefined, and the
   * form is one for a new category.
   */
  private readonly changed = computed(() => (this.type() === 'true' ? this.detail() : undefined));
  /**
   * Linked to the category and still writable: typing replaces the value, and another category
   * coming in sets it anew.
   */
  protected readonly name = linkedSignal(() => String(this.changed()?.doc_category_name ?? ''));
  protected readonly userType = linkedSignal(() =>
    String(this.changed()?.doc_category_user_type ?? ''),
  );

  protected readonly onSubmit = submission({
    // A name of blanks alone trims to '' and counts as missing. The trimming is for this check
    // only; the name is sent as typed.
    required: () => [this.name().trim(), this.userType()],
    missing: this.texts.get('alerterror.fill_required'),
    // An empty doc_category_id goes out for a new category, the existing id for a changed one.
    ask: ({ uniqueid, access_token }) =>
      this.admprofile.documentUpdateAPICall(
        {
          user_id: uniqueid,
          doc_category_id: this.changed()?.doc_category_id ?? '',
          doc_category_name: this.name(),
          doc_category_user_type: this.userType(),
        },
        access_token,
      ),
    title: this.texts.get('alerterror.not_saved'),
    told: 'silent',
    // The submission itself is told to be silent, so the server's message is shown here.
    accepted: ({ message }) => this.notes.toast(message),
    leadsTo: 'back',
  });
}
