import { FileTransfer } from '@capacitor/file-transfer';
import { Directory, Filesystem } from '@capacitor/filesystem';
import { Share } from '@capacitor/share';
import { phone } from './phone';

/** Few computers can hand something over to another app. */
export const canShare = () => phone.platform() !== 'web' || 'share' in navigator;

/**
 * Fetches the file first, since other apps only take what lies on the device. Returns what then lets
 * the user choose the app; browsers do that only soon after a tap.
 */
export async function prepareToShare(text: string, file: string | null | undefined) {
  if (phone.platform() !== 'web') {
    const files = file ? [await download(file)] : undefined;
    return () => Share.share({ title: text, text, files });
  }
  const words = { title: text, text };
  const all = file ? { ...words, files: [await read(file)] } : words;
  // Browsers don't take every kind of file.
  return () => navigator.share(navigator.canShare?.(all) === false ? words : all);
}

async function read(address: string) {
  const response = await fetch(address);
  if (!response.ok) throw new Error(`The server answered ${response.status} for ${address}.`);
  const content = await response.blob();
  return new File([content], nameIn(address), { type: content.type });
}

async function download(address: string) {
  const { uri } = await Filesystem.getUri({ directory: Directory.Cache, path: nameIn(address) });
  await FileTransfer.downloadFile({ url: address, path: uri });
  return uri;
}

const nameIn = (address: string) => new URL(address).pathname.replace(/.*\//, '');
