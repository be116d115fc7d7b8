import { Capacitor, registerPlugin } from '@capacitor/core';

interface ForegroundService {
  startForegroundService(options: {
    id: number;
    title: string;
    body: string;
    smallIcon: string;
    silent: boolean;
  }): Promise<void>;
  stopForegroundService(): Promise<void>;
}

const service = registerPlugin<ForegroundService>('ForegroundService');
const isAvailable = () => Capacitor.isPluginAvailable('ForegroundService');

/** Lets the app go on while it is not shown. Only Android can; elsewhere it goes on when opened. */
export const backgroundMode = {
  async enable() {
    if (!isAvailable()) return;
    await service.startForegroundService({
      id: 1,
      title: 'Velo',
      body: '',
      smallIcon: 'ic_launcher',
      silent: true,
    });
  },
  async disable() {
    if (isAvailable()) await service.stopForegroundService();
  },
};
