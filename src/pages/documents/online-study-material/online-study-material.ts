import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { Navigation } from '../../../core/navigation';
import { type StudyMaterialFileGroups, materialKinds } from '../study-material';
import { Tiles } from '../tiles';

/** The kinds of study material. A tap shows what there is of one. */
@Component({
  selector: 'app-online-study-material',
  imports: [IonContent, PageHeader, Tiles],
  template: `
    <app-page-header title="Student Study Materials" />
    <ion-content><app-tiles [tiles]="tiles()" /></ion-content>
  `,
})
export class OnlineStudyMaterialPage {
  private readonly navigation = inject(Navigation);

  readonly allFiles = input.required<StudyMaterialFileGroups>();

  protected readonly tiles = computed(() =>
    materialKinds.map(({ id, list, label, icon }) => ({
      label,
      icon,
      open: () => this.navigation.push('DownloadUploadPage', { data: this.allFiles()[list], id }),
    })),
  );
}
