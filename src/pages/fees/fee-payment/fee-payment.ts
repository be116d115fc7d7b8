/*
 * Brings the user to the address handed over as `feeurl`, in one of two ways settled when the page
 * is created. On the web platform the template gets the address marked as a resource URL.
 * Elsewhere `ngOnInit` passes it to `Links.visit`, waits for that to end and leads back to the
 * fees.
 */
import { Component, type OnInit, computed, inject, input } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { EmptyNote } from '../../../components/empty-note';
import { Links, isWebAddress } from '../../../core/links';
import { Navigation } from '../../../core/navigation';
import { TextPipe } from '../../../core/texts';
import { phone } from '../../../device/phone';

/**
 * The institute's payment page within the app: in browsers in a frame, on phones over this screen, since
 * a frame there would have a hold on the phone's plugins. The way back leads to the fees.
 */
@Component({
  selector: 'app-fee-payment',
  imports: [
    EmptyNote,
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonIcon,
    IonTitle,
    IonToolbar,
    TextPipe,
  ],
  templateUrl: './fee-payment.html',
  styles: `
    iframe {
      display: block;
      width: 100%;
      height: 100%;
      border: 0;
      background: var(--velo-paper);
    }
  `,
})
export class FeePaymentPage implements OnInit {
  private readonly links = inject(Links);
  private readonly navigation = inject(Navigation);
  private readonly sanitizer = inject(DomSanitizer);

  readonly feeurl = input.required<string>();

  /**
   * Noted at creation, so that `ngOnInit` can tell after its wait whether this is still the screen
   * in front. Without the comparison it would close whichever screen the user had gone to
   * meanwhile.
   */
  private readonly screen = this.navigation.here();
  protected readonly hasFrame = phone.platform() === 'web';
  protected readonly isPage = computed(() => isWebAddress(this.feeurl()));
  protected readonly url = computed(() =>
    this.sanitizer.bypassSecurityTrustResourceUrl(this.feeurl()),
  );

  async ngOnInit() {
    if (this.hasFrame || !this.isPage()) return;
    await this.links.visit(this.feeurl());
    if (this.navigation.here() === this.screen) await this.goBack();
  }

  /**
   * From a stack of FeesPage, FeeDetailPage and this page it goes straight to FeesPage, past the
   * detail. With no FeesPage in the stack it takes a single step back.
   */
  protected goBack() {
    return this.navigation.stack().some(({ name }) => name === 'FeesPage')
      ? this.navigation.popTo('FeesPage')
      : this.navigation.pop();
  }
}
