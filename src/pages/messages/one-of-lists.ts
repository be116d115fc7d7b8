import { type Signal, computed } from '@angular/core';
import type { Loaded } from '../../core/loaded';

/**
 * For a `choice` that offers now this list, now that one. What is chosen lasts until `asked` changes:
 *
 *     from: oneOf(() => (this.isWide() ? this.all : this.own), this.kind.id),
 */
export function oneOf<Given>(now: () => Loaded<Given>, asked: Signal<unknown>): Loaded<Given> {
  return {
    value: computed(() => now().value()),
    state: computed(() => now().state()),
    asked,
    reload: () => now().reload(),
  };
}
