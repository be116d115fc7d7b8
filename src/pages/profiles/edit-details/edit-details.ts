/*
 * Loads the fields that make up the form and sends back what was filled in as a request to change
 * details. Both calls go through the same provider with the user's id and access token. An
 * accepted submission ends by returning to the root screen, provided this page is still the open
 * one.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DescribedForm, type SentScreen } from '../../../components/described-form/described-form';
import { detailsEdit } from '../../../components/described-form/rules';
import { PageHeader } from '../../../components/page-header';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { formOf } from '../../../core/requests';
import { submission } from '../../../core/submission';
import { TextPipe } from '../../../core/texts';
import { DynamicFieldProvider } from '../../../services/dynamic-field-provider';

/** A parent asks the institute to change the child's personal details. */
@Component({
  selector: 'app-edit-details',
  imports: [DescribedForm, IonContent, PageHeader, TextPipe],
  templateUrl: './edit-details.html',
})
export class EditDetailsPage {
  private readonly dynamicFieldProvider = inject(DynamicFieldProvider);
  private readonly navigation = inject(Navigation);

  /**
   * Taken while the page is being created, so that `leadsTo` can later compare it with the screen
   * open at that time.
   */
  private readonly screen = this.navigation.here();
  protected readonly rules = detailsEdit;

  protected readonly dynamicformfields = loaded({
    ask: ({ uniqueid, access_token }) =>
      this.dynamicFieldProvider.getDynamicFields(uniqueid, access_token),
    offline: 'toast',
    crash: ['error in edit details', 'getDynamicFields'],
  });

  /**
   * `is_apply` is '3' just with the last part of the form and '0' with those before it. As `parts`
   * is spread last, an entry of the same name in it would replace the values set here.
   */
  protected readonly submit = submission({
    ask: ({ uniqueid, access_token }, { isLast, parts }: SentScreen) => {
      const form = formOf({ is_apply: isLast ? '3' : '0', online_applicant_id: '', ...parts });
      return this.dynamicFieldProvider.submitParentEditEditRequest(uniqueid, form, access_token);
    },
    offline: 'toast',
    failure: 'toast',
    // Whoever has to sign in again would lose all input.
    expired: false,
    told: 'toast',
    // The answer may come after the user has moved on. Without the comparison, popToRoot would
    // then pull them away from another screen.
    leadsTo: async () => {
      if (this.navigation.here() === this.screen) await this.navigation.popToRoot();
    },
  });
}
