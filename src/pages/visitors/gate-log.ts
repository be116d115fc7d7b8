import { inject } from '@angular/core';
import type { Asked } from '../../core/loaded';
import { submission } from '../../core/submission';
import { type VisitorEntry, VisitorProvider } from '../../services/visitor-provider';

/**
 * Notes that a visitor comes in or leaves. The server takes the first note for the entry and the next
 * for the exit, whatever the button says: it is sent only while the `visits` in a reply of the `source`,
 * asked for right before, still tell the same.
 */
export function gateLog<Reply extends object>(
  source: Asked<Reply>,
  visits: (reply: Reply) => readonly VisitorEntry[] | null | undefined,
) {
  const visitor = inject(VisitorProvider);
  return submission({
    kind: 'gate',
    about: ({ visitor_id }: VisitorEntry) => visitor_id,
    source,
    ask: ({ uniqueid, access_token }, { visitor_id }: VisitorEntry) =>
      visitor.postVisitorExit({ visitor_id }, uniqueid, access_token),
    isStill: (reply, seen) =>
      !!visits(reply)?.some(
        (visit) => visit.visitor_id === seen.visitor_id && isAsFar(visit, seen),
      ),
    told: 'silent',
  });
}

const isAsFar = (one: VisitorEntry, other: VisitorEntry) =>
  !one.in_time === !other.in_time && !one.out_time === !other.out_time;
