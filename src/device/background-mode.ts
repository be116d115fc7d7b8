import { Capacitor, registerPlugin } from '@capacitor/core';
import type { ForegroundServicePlugin } from '@capawesome-team/capacitor-android-foreground-service';

const service = registerPlugin<ForegroundServicePlugin>('ForegroundService');
let isOn = false;

/** Lets the app go on while it is not shown. Only Android can; elsewhere it goes on when opened. */
export const backgroundMode = {
  async enable() {
    if (isOn || !Capacitor.isPluginAvailable('ForegroundService')) return;
    const notice = { id: 1, title: 'Velo', body: '', smallIcon: 'ic_launcher', silent: true };
    try {
      await service.startForegroundService(notice);
      isOn = true;
    } catch (failure) {
      console.warn('The app stops while it is hidden:', failure);
    }
  },
  async disable() {
    if (!isOn) return;
    isOn = false;
    await service.stopForegroundService();
  },
};
