const gap = 12;

/** How far above the window's lower edge a note of this height covers nothing that could be tapped. */
export function freeHeight(height: number) {
  const layers = document.querySelectorAll(
    'ion-nav > .ion-page:last-child, ion-popover, ion-modal, ion-alert, ion-action-sheet',
  );
  const layer = layers.item(layers.length - 1);
  const above = (selector: string) => {
    let bottom = innerHeight - gap;
    const taken = [...(layer?.querySelectorAll(selector) ?? [])]
      .map((element) => element.getBoundingClientRect())
      .filter(({ width, top }) => width && top < innerHeight)
      .sort((one, other) => other.bottom - one.bottom);
    for (const { top, bottom: end } of taken) {
      if (end > bottom - height) bottom = Math.min(bottom, top - gap);
    }
    return innerHeight - bottom;
  };
  const free = above('ion-footer, app-floating-button, ion-button, button, a, input, textarea');
  // Among rows that are all buttons there is no room: then only what stands below the list counts.
  return free < innerHeight / 2 ? free : above('ion-footer, app-floating-button');
}
