/** The screens, and what may lie over them. */
const layers = '.ion-page, ion-alert, ion-action-sheet, ion-modal, ion-popover, ion-menu';

/**
 * Many people tap twice. When the first tap has opened or closed something, the second would hit what
 * lies there now, such as the next screen's way back: it does nothing.
 */
export function ignoreSecondTaps() {
  let last: { tap: PointerEvent; target: Element; layer: Element | null } | undefined;
  const judge = (tap: PointerEvent) => {
    // What code taps is no finger's doing.
    if (!tap.isTrusted) return;
    const target = tap.target as Element;
    const layer = target.closest(layers);
    const hasChanged = !!last && (last.layer !== layer || !isBeneath(last.target, last.tap));
    if (!hasChanged || !isSecond(last!.tap, tap)) {
      last = { tap, target, layer };
      return;
    }
    last = { ...last!, tap };
    tap.preventDefault();
    tap.stopImmediatePropagation();
  };
  addEventListener('click', judge, { capture: true });
}

/** Not when a filter has opened within its screen, or when a strip of tabs has moved on. */
function isBeneath(target: Element, { x, y, detail }: PointerEvent) {
  const { left, right, top, bottom } = target.getBoundingClientRect();
  const isThere = left <= x && x <= right && top <= y && y <= bottom;
  // A key taps at no place.
  return target.isConnected && (isThere || !detail);
}

function isSecond(first: PointerEvent, second: PointerEvent) {
  const isNear = Math.hypot(second.x - first.x, second.y - first.y) < 40;
  // Only of a mouse do all browsers tell it themselves.
  const isSoon =
    second.pointerType === 'mouse' ? second.detail > 1 : second.timeStamp - first.timeStamp < 500;
  return isNear && isSoon;
}
