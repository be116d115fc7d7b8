import type { Type } from '@angular/core';
import type { ScreenName } from '../core/navigation';
import { HomeAdminPage } from '../pages/home/home-admin/home-admin';
import { HomeEmployeePage } from '../pages/home/home-employee/home-employee';
import { HomePage } from '../pages/home/home/home';
import { HomeonlineadmissionPage } from '../pages/home/homeonlineadmission/homeonlineadmission';
import { HomeparentPage } from '../pages/home/homeparent/homeparent';
import { DomainPage } from '../pages/sign-in/domain/domain';
import { screens } from './screens';

/** What a start opens comes along with the app: nothing would show until it had loaded. */
const firstScreens: Partial<Record<ScreenName, Type<unknown>>> = {
  DomainPage,
  HomeAdminPage,
  HomeEmployeePage,
  HomePage,
  HomeonlineadmissionPage,
  HomeparentPage,
};

/** Loads a screen's class. */
export async function loadScreen(name: ScreenName): Promise<Type<unknown>> {
  const loaded = firstScreens[name];
  return loaded ?? ((await screens[name]()) as Record<ScreenName, Type<unknown>>)[name];
}
