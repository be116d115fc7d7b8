import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PageHeader } from '../../../components/page-header';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';

/** Stands in for a screen that is not built yet. */
@Component({
  selector: 'app-unbuilt',
  imports: [IonContent, IonIcon, PageHeader, TextPipe],
  template: `
    <app-page-header [title]="title" />
    <ion-content>
      <div class="app-empty">
        <ion-icon name="construct" aria-hidden="true" />
        <p>{{ 'general.unbuilt' | text }}</p>
      </div>
    </ion-content>
  `,
})
export class UnbuiltPage {
  /** "AdminNewsViewPage" reads "Admin News View". */
  protected readonly title = inject(Navigation)
    .stack()
    .at(-1)!
    .name.replace(/Page$/, '')
    .replace(/(?<=[a-z])(?=[A-Z])/g, ' ');
}
