// First, since it sends what a start waits for.
import './device/first-request';

import { ErrorHandler } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { registerIcons } from './components/icons';
import { SCREEN_LOADER } from './core/navigation';
import { AppRootComponent } from './shell/app-root';
import { FailureNet } from './shell/failure-net';
import { provideFramework } from './shell/framework';
import { loadScreen } from './shell/load-screen';

registerIcons();

void bootstrapApplication(AppRootComponent, {
  providers: [
    provideFramework({
      mode: 'md',
      useSetInputAPI: true,
      hardwareBackButton: true,
      // Some people ask their device for less motion.
      animated: !matchMedia('(prefers-reduced-motion: reduce)').matches,
    }),
    { provide: ErrorHandler, useExisting: FailureNet },
    { provide: SCREEN_LOADER, useValue: loadScreen },
  ],
});
