/*
 * Reads the user type, name and photo from the session and shows the last two, provided that the
 * type is 'Parent' and the name is not empty. The read happens once on creation and again on each
 * `reload`, which the navigation's enter callback also triggers. Between those moments a change in
 * the session does not reach the screen.
 */
import { Component, computed, inject, resource } from '@angular/core';
import { Navigation } from '../core/navigation';
import { Session } from '../core/session';
import { LazyImage } from './lazy-image';

/** Tells a parent which child the screen is about. Other roles see nothing. */
@Component({
  selector: 'app-active-child',
  imports: [LazyImage],
  template: `
    @if (child(); as child) {
      <img [appLazyImage]="child.photo" alt="" />
      <strong>{{ child.name }}</strong>
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: 10px;
      align-items: center;
      background: var(--velo-paper);
    }

    img {
      flex: none;
      width: 28px;
      height: 28px;
      margin: 6px 0;
      margin-inline-start: var(--velo-space);
      border-radius: 50%;
      object-fit: cover;
    }

    strong {
      min-width: 0;
      font-weight: 600;
      overflow-wrap: anywhere;
      unicode-bidi: plaintext;
    }
  `,
})
export class ActiveChild {
  private readonly session = inject(Session);

  private readonly stored = resource({
    loader: () => this.session.read('user_type', 'name', 'photo'),
  });
  protected readonly child = computed(() => {
    // Undefined until the first read has come, hence the `?.`. During a reload the resource keeps
    // its former value, so the photo and name stay in place meanwhile.
    const stored = this.stored.value();
    return stored?.user_type === 'Parent' && stored.name ? stored : undefined;
  });

  constructor() {
    inject(Navigation).onEnter(() => this.reload());
  }

  /** Another child was chosen. */
  reload() {
    this.stored.reload();
  }
}
