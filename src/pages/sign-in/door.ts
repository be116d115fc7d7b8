import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { LazyImage } from '../../components/lazy-image';
import { TextPipe } from '../../core/texts';
import { phone } from '../../device/phone';

/** What stands before sign-in: the picture and the name of the place, and below them what is placed inside. */
@Component({
  selector: 'app-door',
  imports: [IonContent, LazyImage, TextPipe],
  templateUrl: './door.html',
  styleUrl: './door.css',
})
export class Door {
  readonly name = input.required<string>();
  readonly picture = input<string | null>();
  readonly placeholder = input('assets/imgs/image.png');

  /** Without HTTPS a browser encrypts nothing: no sign-in could be kept there. */
  protected readonly isSecure = isSecureContext || phone.platform() !== 'web';
}
