import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../../components/empty-note';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { Picture } from '../../../components/picture';
import { Links, isWebAddress } from '../../../core/links';
import { TextPipe, Texts } from '../../../core/texts';
import { phone } from '../../../device/phone';
import type { DocumentRecord } from '../../../services/document-provider';
import { materialKinds } from '../study-material';

/** Study material of one kind, to look at, to play and to download. */
@Component({
  selector: 'app-download-upload',
  imports: [
    EmptyNote,
    IonButton,
    IonContent,
    IonIcon,
    ListEnd,
    NgTemplateOutlet,
    PageHeader,
    Picture,
    TextPipe,
  ],
  templateUrl: './download-upload.html',
  styleUrl: './download-upload.css',
})
export class DownloadUploadPage {
  protected readonly links = inject(Links);
  private readonly sanitizer = inject(DomSanitizer);
  private readonly texts = inject(Texts);

  /** Number of the kind. */
  readonly id = input.required<number>();
  readonly data = input<readonly DocumentRecord[]>();

  /** In the apps for phones any frame could reach the phone itself. */
  protected readonly isPhone = phone.platform() !== 'web';

  protected readonly kind = computed(() => {
    const kind = materialKinds.find(({ id }) => id === this.id());
    return kind && this.texts.get(kind.label);
  });
  protected readonly files = computed(() => {
    const files = (this.kind() && this.data()) || [];
    return files.map((file) => ({ ...file, page: this.pageOf(file.file_link) }));
  });
  protected readonly rows = unroll(this.files);

  /** A video site's page has a player of its own. */
  private pageOf(address: string | null) {
    if (!isWebAddress(address) || !address.includes('watch')) return undefined;
    // A page from where the app itself comes could leave its frame.
    if (!URL.canParse(address) || new URL(address).origin === location.origin) return undefined;
    return this.sanitizer.bypassSecurityTrustResourceUrl(address);
  }
}
