/*
 * Turns the table of material kinds into tiles, one for each entry and in the order of the table.
 * The files come in already grouped through `allFiles`, and a tap passes the group of that kind on
 * to the next page together with the number of the kind.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../../components/page-header';
import { Navigation } from '../../../core/navigation';
import { TextPipe, Texts } from '../../../core/texts';
import { type StudyMaterialFileGroups, materialKinds } from '../study-material';
import { Tiles } from '../tiles';

/** The kinds of study material. A tap shows what there is of one. */
@Component({
  selector: 'app-online-study-material',
  imports: [IonContent, PageHeader, TextPipe, Tiles],
  template: `
    <app-page-header [title]="'document.study_materials' | text" />
    <ion-content><app-tiles [tiles]="tiles()" /></ion-content>
  `,
})
export class OnlineStudyMaterialPage {
  private readonly navigation = inject(Navigation);
  private readonly texts = inject(Texts);

  readonly allFiles = input.required<StudyMaterialFileGroups>();

  protected readonly tiles = computed(() =>
    materialKinds.map(({ id, list, label, icon }) => ({
      label: this.texts.get(label),
      icon,
      // `list` is the key into the groups: the entry with id 2 hands over `allFiles().pdfFiles`.
      // The input is read at the tap, not while the tiles are built, so the page passes on what it
      // holds at that moment.
      open: () => this.navigation.push('DownloadUploadPage', { data: this.allFiles()[list], id }),
    })),
  );
}
