import { type WritableSignal, linkedSignal } from '@angular/core';

type Ids = readonly (string | number)[];

/**
 * The open tab of a list to which the user adds: who comes back from that finds what was added.
 *
 *     protected readonly tab = tabOfCreated(0, () => this.reply.value() && this.ownIds());
 *     // <app-tabs [(active)]="tab" ... />
 *
 * `own` tells the ids of the user's own records in each tab, undefined until the server has answered.
 */
export function tabOfCreated(
  first: number,
  own: () => readonly Ids[] | undefined,
): WritableSignal<number> {
  return linkedSignal<readonly Ids[] | undefined, number>({
    source: own,
    computation: (own, before) => {
      const tab = before?.value ?? first;
      if (!own || !before?.source) return tab;
      const known = new Set(before.source.flat());
      const place = own.findIndex((ids) => ids.some((id) => !known.has(id)));
      return place < 0 ? tab : place;
    },
  });
}
