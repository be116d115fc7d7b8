import { Service, inject } from '@angular/core';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { choosePhoto, takePhoto } from '../device/camera';
import { Notes } from './notes';
import { Texts } from './texts';

/** Asks for a photo. */
@Service()
export class Photos {
  private readonly notes = inject(Notes);
  private readonly sheets = inject(ActionSheetController);
  private readonly texts = inject(Texts);

  /** Lets the user take or choose one. Undefined when that is cancelled. */
  async pick() {
    let photo: Promise<File | undefined> | undefined;
    // A browser opens its file chooser only during the tap.
    const source = (text: string, pick: typeof takePhoto) => ({
      text,
      handler: () => void (photo = pick()),
    });
    const sheet = await this.sheets.create({
      header: this.texts.get('general.image_source'),
      buttons: [
        source(this.texts.get('general.from_library'), choosePhoto),
        source(this.texts.get('general.use_camera'), takePhoto),
        { text: this.texts.get('app.cancel'), role: 'cancel' },
      ],
    });
    await sheet.present();
    await sheet.onDidDismiss();
    if (photo && !(await photo)) this.notes.toast(this.texts.get('general.no_image'));
    return photo;
  }
}
