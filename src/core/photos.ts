import { Service, inject } from '@angular/core';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { choosePhoto, takePhoto } from '../device/camera';
import { Notes } from './notes';

/** Asks for a photo. */
@Service()
export class Photos {
  private readonly notes = inject(Notes);
  private readonly sheets = inject(ActionSheetController);

  /** Lets the user take or choose one. Undefined when that is cancelled. */
  async pick() {
    let photo: Promise<File | undefined> | undefined;
    // A browser opens its file chooser only during the tap.
    const source = (text: string, pick: typeof takePhoto) => ({
      text,
      handler: () => void (photo = pick()),
    });
    const sheet = await this.sheets.create({
      header: 'Select Image Source',
      buttons: [
        source('Load from Library', choosePhoto),
        source('Use Camera', takePhoto),
        { text: 'Cancel', role: 'cancel' },
      ],
    });
    await sheet.present();
    await sheet.onDidDismiss();
    if (photo && !(await photo)) this.notes.toast('Error while selecting image.');
    return photo;
  }
}
