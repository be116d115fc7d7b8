import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../../components/empty-note';
import { PageHeader } from '../../../components/page-header';
import { Picture } from '../../../components/picture';
import { Links, isWebAddress } from '../../../core/links';
import { TextPipe } from '../../../core/texts';
import type { DocumentRecord } from '../../../services/document-provider';
import { materialKinds } from '../study-material';

/** Study material of one kind, to look at, to play and to download. */
@Component({
  selector: 'app-download-upload',
  imports: [EmptyNote, IonContent, IonIcon, NgTemplateOutlet, PageHeader, Picture, TextPipe],
  templateUrl: './download-upload.html',
  styleUrl: './download-upload.css',
})
export class DownloadUploadPage {
  protected readonly links = inject(Links);
  private readonly sanitizer = inject(DomSanitizer);

  /** Number of the kind. */
  readonly id = input.required<number>();
  readonly data = input<readonly DocumentRecord[]>();

  protected readonly shown = computed(() => {
    const isKnown = materialKinds.some(({ id }) => id === this.id());
    const files = (isKnown && this.data()) || [];
    return files.map((file) => ({ ...file, page: this.pageOf(file.file_link) }));
  });

  /** A video site's page has a player of its own. */
  private pageOf(address: string | null) {
    if (!isWebAddress(address) || !address.includes('watch')) return undefined;
    return this.sanitizer.bypassSecurityTrustResourceUrl(address);
  }
}
