import { KeepAwake } from '@capacitor-community/keep-awake';

/** Keeps the screen from going dark. A phone may refuse; then it dims as usual. */
export async function keepAwake() {
  try {
    await KeepAwake.keepAwake();
  } catch (refusal) {
    console.info('The screen may go dark:', refusal);
  }
}
