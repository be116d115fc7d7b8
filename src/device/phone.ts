import { App } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';
import { Device } from '@capacitor/device';
import { settings } from '../settings';

/** What runs the app: a phone or a browser, its model, and the installed app. */
export const phone = {
  platform: () => settings.playPhone?.platform ?? Capacitor.getPlatform(),
  /** An iPhone or iPad, also in its browser, where an iPad says that it is a Mac. */
  isApple() {
    const platform = phone.platform();
    return platform === 'web'
      ? /iPhone|iPad|Macintosh/.test(navigator.userAgent)
      : platform === 'ios';
  },
  async model() {
    return (await Device.getInfo()).model;
  },
  async appVersion() {
    return settings.playPhone?.version ?? (await App.getInfo()).version;
  },
  async packageName() {
    return settings.playPhone?.packageName ?? (await App.getInfo()).id;
  },
  moveToBackground: () => App.minimizeApp(),
};
