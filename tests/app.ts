import { type Page, test as base, expect } from '@playwright/test';
import type { Institute } from '../institute/model/institute.ts';
import { makeMenus } from '../institute/model/menus.ts';
import { type RunningInstitute, startInstitute } from '../institute/server.ts';
import type { Given as Inputs, ScreenName } from '../src/core/navigation.ts';
import type { Settings } from '../src/settings.ts';
import type {} from '../src/shell/screens.ts';
import { screens } from './page.ts';
import { signedIn } from './signed-in.ts';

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
  /** Opens the app as on a new device, and signs in. */
  signInAs: (role: Role) => Promise<void>;
  /** Opens the app where somebody of the role has signed in before: the home is shown. */
  openAs: (role: Role | 'guard', settings?: Partial<Settings>) => Promise<void>;
  /** Opens a screen by its name, or shows it as a popover, also one that nothing leads to. */
  openScreen: <Name extends ScreenName>(name: Name, ...inputs: Inputs<Name>) => Promise<void>;
  openPopover: <Name extends ScreenName>(name: Name, ...inputs: Inputs<Name>) => Promise<void>;
  /** The same at "Velo School South", whose group has "Velo School North" too, at DOMAIN-north. */
  openInGroup: (role: Role) => Promise<void>;
  /** Opens the home of a role on another device, beside what is open already. */
  openBeside: (role: Role) => Promise<Page>;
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

  context: async ({ context }, use, info) => {
    const opened = new Set<string>();
    await context.exposeFunction('noteElement', (name: string) => opened.add(name));
    await context.addInitScript(noteElements);
    await use(context);
    info.annotations.push({ type: 'opened', description: [...opened].join(' ') });
  },

  domain: async ({ demo }, use) => {
    const domain = `test${++count}`;
    await use(domain);
    // Hundreds of them would fill the memory.
    demo.close(domain);
  },
  institute: async ({ demo, domain }, use) => use(demo.institute(domain)),
  openApp: async ({ demo, page }, use) => use((settings) => load(page, demo, settings)),
  signInAs: async ({ domain, institute, openApp, page }, use) =>
    use(async (role) => {
      greetNobody(institute);
      await openApp();
      await page.getByPlaceholder('Domain name').fill(domain);
      await page.getByRole('button', { name: 'Continue' }).click();
      await signIn(page, role);
      await page.getByRole('button', { name: 'Menu' }).waitFor();
    }),
  openAs: async ({ demo, institute, page }, use) =>
    use((role, settings) => openHome(page, demo, institute, role, settings)),
  openScreen: async ({ page }, use) =>
    use(async (name, ...[inputs]) => {
      const before = await screens(page).count();
      await sendWish(page, { name, inputs, popover: false });
      await page.waitForFunction((before) => {
        const nav = document.querySelector<HTMLElement & { isTransitioning?: boolean }>('ion-nav')!;
        return nav.querySelectorAll(':scope > .ion-page').length > before && !nav.isTransitioning;
      }, before);
    }),
  openPopover: async ({ page }, use) =>
    use((name, ...[inputs]) => sendWish(page, { name, inputs, popover: true })),
  openInGroup: async ({ demo, domain, openApp, page }, use) =>
    use(async (role) => {
      greetNobody(demo.institute(`${domain}-south`));
      await openApp({ school: `velo-group-${domain}`, testDoor: true });
      await page.locator('ion-select').click();
      await page.locator('ion-action-sheet').getByText('Velo School South').click();
      await expect(page.locator('ion-action-sheet')).toHaveCount(0);
      await signIn(page, role);
      // For a moment two homes lie upon each other.
      await page.getByRole('button', { name: 'Menu' }).last().waitFor();
    }),
  openBeside: async ({ browser, demo, institute }, use) => {
    const pages: Page[] = [];
    await use(async (role) => {
      const page = await browser.newPage();
      pages.push(page);
      await openHome(page, demo, institute, role);
      return page;
    });
    await Promise.all(pages.map((page) => page.close()));
  },
});

declare global {
  function noteElement(name: string): Promise<void>;
}

/** Tells each screen that opens, for `opened-screens.ts`. */
function noteElements() {
  new MutationObserver((changes) => {
    for (const node of changes.flatMap(({ addedNodes }) => [...addedNodes])) {
      if (node instanceof Element && node.matches('ion-nav > *, ion-popover *, ion-modal *')) {
        void noteElement(node.localName);
      }
    }
  }).observe(document, { childList: true, subtree: true });
}

const sendWish = (page: Page, wish: object) =>
  page.evaluate((detail) => {
    dispatchEvent(new CustomEvent('open-screen', { detail }));
  }, wish);

async function load(page: Page, { url }: RunningInstitute, settings?: Partial<Settings>) {
  if (settings) await page.addInitScript((own) => (globalThis.veloSettings = own), settings);
  await page.goto(url);
}

/** Signs somebody in behind the app's back, and opens it. */
async function openHome(
  page: Page,
  demo: RunningInstitute,
  institute: Institute,
  name: string,
  settings?: Partial<Settings>,
) {
  greetNobody(institute);
  const values = Object.entries(signedIn(institute, name)).filter(
    ([, value]) => value !== undefined,
  );
  // A small file of the app's own address, so that its storage can be filled.
  await page.goto(`${demo.url}/assets/imgs/icon.svg`);
  await page.evaluate(async (values) => {
    // Another role may have been signed in before.
    await new Promise((done) => {
      const request = indexedDB.deleteDatabase('velo-protected');
      request.onsuccess = request.onerror = done;
    });
    for (const [key, value] of values) {
      localStorage.setItem(`CapacitorStorage.${key}`, JSON.stringify(value));
    }
  }, values);
  await load(page, demo, { testDoor: true, ...settings });
  await page.getByRole('button', { name: 'Menu' }).waitFor();
}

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
  await page.getByRole('button', { name: 'Log in' }).click();
}
