import { Service, inject, signal } from '@angular/core';
import { Alerts } from './alerts';
import type { Module } from './menus/modules';
import { type TextKey, Texts } from './texts';

/** What goes on although its screen was left, such as a bus trip: its tile on the home is marked. */
@Service()
export class Ongoing {
  private readonly alerts = inject(Alerts);
  private readonly texts = inject(Texts);

  readonly module = signal<Module | undefined>(undefined);
  /** What its end means to others. */
  cost: readonly [title: TextKey, message: TextKey, button: TextKey] | undefined;
  end?: () => void;

  /**
   * Asked before the user leaves the institute. It ends as soon as they agree: while they are still
   * there, they hear what comes of it.
   */
  async mayEnd() {
    if (!this.module() || !this.cost) return true;
    const [title, message, button] = this.cost.map((key) => this.texts.get(key));
    const isMeant = await this.alerts.confirm(title, message, button);
    if (isMeant) this.end?.();
    return isMeant;
  }
}
