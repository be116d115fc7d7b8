import { ErrorHandler, Injector, Service, inject } from '@angular/core';
import { Navigation } from '../core/navigation';
import { once } from '../core/once';
import { Server } from '../core/server';
import { reportCrash } from '../device/crash-reports';

/**
 * Hears of every error that nobody caught. A screen that can't be drawn, because the server sent
 * something else than it should, would stay blank: the user is told, and goes back.
 */
@Service()
export class FailureNet implements ErrorHandler {
  // Errors may come before anything else is there.
  private readonly injector = inject(Injector);

  handleError(error: unknown) {
    void reportCrash(error);
    // What fails while a tap is handled leaves the screen as it was; drawing follows no event.
    if (!globalThis.event) void this.leaveBrokenScreen();
  }

  private readonly leaveBrokenScreen = once(async () => {
    const navigation = this.injector.get(Navigation);
    const screen = navigation.here();
    await this.injector.get(Server).showFailure();
    await navigation.leave(screen);
  });
}
