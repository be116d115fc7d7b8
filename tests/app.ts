import { type Page, test as base, expect } from '@playwright/test';
import type { Institute } from '../institute/model/institute.ts';
import { makeMenus } from '../institute/model/menus.ts';
import { type RunningInstitute, startInstitute } from '../institute/server.ts';
import type { Settings } from '../src/settings.ts';

export { expect };

/** Names that sign in at every demo institute, by role. */
export type Role = 'student' | 'parent' | 'employee' | 'admin' | 'applicant';
export const password = 'velo123';

let count = 0;

interface Given {
  /** The name of an institute that no other test knows. */
  domain: string;
  /** Its records, to look into and to change. */
  institute: Institute;
  /** Opens the app as on a new device. */
  openApp: (settings?: Partial<Settings>) => Promise<void>;
  /** Opens the app and signs in: the home of the role is shown. */
  openAs: (role: Role, settings?: Partial<Settings>) => Promise<void>;
  /** The same at "Velo School South", whose group has "Velo School North" too, at DOMAIN-north. */
  openInGroup: (role: Role) => Promise<void>;
}

export const test = base.extend<Given, { demo: RunningInstitute }>({
  demo: [
    async ({}, use) => {
      const app = process.env.VELO_APP;
      if (!app) throw new Error('Run the tests with `npm test`.');
      const demo = await startInstitute({ app, group: 'velo-group', log: () => undefined });
      await use(demo);
      await demo.stop();
    },
    { scope: 'worker' },
  ],

  domain: async ({}, use) => use(`test${++count}`),
  institute: async ({ demo, domain }, use) => use(demo.institute(domain)),
  openApp: async ({ demo, page }, use) =>
    use(async (settings) => {
      if (settings) await page.addInitScript((own) => (globalThis.veloSettings = own), settings);
      await page.goto(demo.url);
    }),
  openAs: async ({ domain, institute, openApp, page }, use) =>
    use(async (role, settings) => {
      greetNobody(institute);
      await openApp(settings);
      await page.getByPlaceholder('Domain Name').fill(domain);
      await page.getByRole('button', { name: 'Continue' }).click();
      await signIn(page, role);
      await page.getByRole('button', { name: 'Menu' }).waitFor();
    }),
  openInGroup: async ({ demo, domain, openApp, page }, use) =>
    use(async (role) => {
      greetNobody(demo.institute(`${domain}-south`));
      await openApp({ school: `velo-group-${domain}` });
      await page.locator('ion-select').click();
      await page.locator('ion-action-sheet').getByText('Velo School South').click();
      await expect(page.locator('ion-action-sheet')).toHaveCount(0);
      await signIn(page, role);
      // For a moment two homes lie upon each other.
      await page.getByRole('button', { name: 'Menu' }).last().waitFor();
    }),
});

/** The greeting would stand before the home. */
function greetNobody(institute: Institute) {
  for (const menu of Object.values(institute.records(makeMenus))) {
    menu.welcome_meesage.welcome_message = null;
  }
}

/** Fills in the sign-in screen, which must be open. */
export async function signIn(page: Page, name: string, secret = password) {
  await page.getByPlaceholder('User name').fill(name);
  await page.getByPlaceholder('Password').fill(secret);
  await page.getByRole('button', { name: 'Sign in' }).click();
}
