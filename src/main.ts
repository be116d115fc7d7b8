import { bootstrapApplication } from '@angular/platform-browser';
import { provideIonicAngular } from '@ionic/angular/provide';
import { SCREEN_LOADER } from './core/navigation';
import { AppRootComponent } from './shell/app-root';
import { loadScreen } from './shell/screens';

void bootstrapApplication(AppRootComponent, {
  providers: [
    provideIonicAngular({ mode: 'md', useSetInputAPI: true, hardwareBackButton: true }),
    { provide: SCREEN_LOADER, useValue: loadScreen },
  ],
});
