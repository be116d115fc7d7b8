import { Service, inject } from '@angular/core';
import type { AlertButton, AlertInput } from '@ionic/angular';
import { AlertController } from '@ionic/angular/alert-controller';
import { Texts } from './texts';

/** Messages that wait for the user. */
@Service()
export class Alerts {
  private readonly controller = inject(AlertController);
  private readonly texts = inject(Texts);

  private readonly open = new Map<string, Promise<void>>();

  /**
   * A message with one button, the translated "OK" unless it says otherwise. Ends once it is gone.
   * Requests that fail together say the same thing: it is shown once.
   */
  show(header: string, message = '', button = this.texts.get('app.ok')) {
    const key = JSON.stringify([header, message, button]);
    const shown =
      this.open.get(key) ??
      this.present(header, message, button).finally(() => this.open.delete(key));
    this.open.set(key, shown);
    return shown;
  }

  /** Ends once the user has read all messages. */
  async allRead() {
    await Promise.all(this.open.values());
  }

  /** Takes back all questions and messages: what they are about is over. */
  closeAll() {
    return dismissAll('ion-alert, ion-action-sheet');
  }

  /** Closes what offers something to choose on a screen that is left. Messages wait to be read. */
  closeChoices() {
    return dismissAll('ion-alert:has([role="radio"]), ion-action-sheet');
  }

  private async present(header: string, message: string, button: string) {
    await this.ask(header, message, [button]);
  }

  /**
   * Lets the user choose a button. Ends once the alert is gone, with the button's `role`. `takenBack`
   * closes it without a choice.
   */
  async ask(
    header: string,
    message: string,
    buttons: (AlertButton | string)[],
    inputs: AlertInput[] = [],
    takenBack?: AbortSignal,
  ) {
    const alert = await this.controller.create({
      header,
      message,
      buttons,
      inputs,
      // What follows a message follows its button: neither the way back nor a tap beside it may skip
      // it. They stand for "Cancel", where there is one.
      backdropDismiss: buttons.some((button) => typeof button !== 'string' && isCancel(button)),
    });
    await alert.present();
    // Before that it can't be closed.
    if (takenBack?.aborted) void alert.dismiss();
    takenBack?.addEventListener('abort', () => void alert.dismiss());
    alert.querySelector('[aria-checked="true"]')?.scrollIntoView({ block: 'center' });
    const { role } = await alert.onDidDismiss();
    return role === 'backdrop' ? 'cancel' : role;
  }

  /**
   * Asks before something is done that can't be taken back. True when the user agrees, with a button
   * that best says what it does, such as "Delete".
   */
  async confirm(
    header: string,
    message = '',
    button = this.texts.get('app.ok'),
    takenBack?: AbortSignal,
  ) {
    const buttons = [
      { text: this.texts.get('app.cancel'), role: 'cancel' },
      { text: button, role: 'confirm' },
    ];
    return (await this.ask(header, message, buttons, [], takenBack)) === 'confirm';
  }

  /** Lets the user choose one of the options; undefined when the choice is cancelled. */
  async pickOne<T>(header: string, options: readonly { label: string; value: T }[], chosen?: T) {
    let picked: T | undefined;
    const choose: AlertButton = {
      text: this.texts.get('app.ok'),
      handler: (value?: T) => {
        picked = value;
      },
    };
    const isChosen = options.some(({ value }) => value === chosen);
    // Without a choice there is nothing to confirm yet.
    if (options.length && !isChosen) choose.htmlAttributes = { disabled: true };
    const free = () => (choose.htmlAttributes = undefined);
    await this.ask(
      header,
      '',
      [{ text: this.texts.get('app.cancel'), role: 'cancel' }, choose],
      options.map((option) => ({
        ...option,
        type: 'radio',
        checked: option.value === chosen,
        handler: free,
      })),
    );
    return picked;
  }
}

const isCancel = ({ role }: AlertButton) => role === 'cancel';

async function dismissAll(selector: string) {
  const shown = document.querySelectorAll<HTMLIonAlertElement | HTMLIonActionSheetElement>(
    selector,
  );
  await Promise.all([...shown].map((alert) => alert.dismiss()));
}
