import { Capacitor, registerPlugin } from '@capacitor/core';
import type { ForegroundServicePlugin } from '@capawesome-team/capacitor-android-foreground-service';

const service = registerPlugin<ForegroundServicePlugin>('ForegroundService');
/** It makes no sound. */
const channel = { id: 'hidden', name: 'In the background', importance: 2 };
const notice = {
  id: 1,
  title: 'Velo',
  smallIcon: 'ic_notification',
  notificationChannelId: channel.id,
  silent: true,
};
/** In milliseconds: after six hours, Android would end the app as broken. */
const longest = 5 * 3600_000;

let isOn = false;
let end: ReturnType<typeof setTimeout> | undefined;
/** Android ends an app that stops its service, or starts it anew, before it has begun. */
let turn = Promise.resolve();
const timeToBegin = 1_000;

/** Lets the app go on while it is not shown. Only Android can; elsewhere it goes on when opened. */
export const backgroundMode = {
  /** Android tells its user why. */
  enable(reason: string) {
    turn = turn.then(() => start(reason));
  },
  disable() {
    turn = turn.then(stop);
  },
};

async function start(reason: string) {
  if (isOn || !Capacitor.isPluginAvailable('ForegroundService')) return;
  isOn = true;
  try {
    await service.createNotificationChannel(channel);
    await service.startForegroundService({ ...notice, body: reason });
    end = setTimeout(() => backgroundMode.disable(), longest);
    await new Promise((resolve) => setTimeout(resolve, timeToBegin));
  } catch (failure) {
    console.warn('The app stops while it is hidden:', failure);
    // The phone would stay awake all the same.
    await stop();
  }
}

async function stop() {
  if (!isOn) return;
  isOn = false;
  clearTimeout(end);
  await service.stopForegroundService().catch(console.warn);
}
