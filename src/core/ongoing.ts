import { Service, signal } from '@angular/core';
import type { Module } from './menus/modules';

/** What goes on although its screen was left, such as a bus trip: its tile on the home is marked. */
@Service()
export class Ongoing {
  readonly module = signal<Module | undefined>(undefined);
}
