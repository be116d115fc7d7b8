/*
 * Runs the app in a browser that passes for an Android phone and looks at where the sign-in data
 * end up. A bridge set up before the app starts answers its plugin calls from two separate browser
 * stores, so that open and secret values can be told apart. A reload then has to find the session
 * again.
 */
import { expect, signIn, test } from './app.ts';

test('an installed app keeps secrets in the key store of the phone', async ({
  domain,
  openApp,
  page,
}) => {
  await page.addInitScript(playAndroid);
  await openApp();
  await page.getByPlaceholder('Domain name').fill(domain);
  await page.getByRole('button', { name: 'Continue' }).click();
  await signIn(page, 'student');
  const menu = page.getByRole('button', { name: 'Menu' });
  await menu.waitFor();

  // The spread turns the storage into a plain object, which can be handed from the page to the
  // test.
  const inTheOpen = await page.evaluate(() => ({ ...localStorage }));
  expect(inTheOpen).toHaveProperty('uniqueid');
  expect(inTheOpen).not.toHaveProperty('access_token');

  // Session storage outlives a reload in the same tab, and the init script runs again, so the menu
  // must come without a new sign-in.
  await page.reload();
  await expect(menu).toBeVisible();
});

/** Runs before the app: the phone's own side of the plugins that its start needs. */
function playAndroid() {
  // The function is sent to the page as source text, so it can use nothing declared outside its
  // own body.
  type Method = (options: Record<'key' | 'value' | 'prefixedKey' | 'data', string>) => unknown;
  const plugins: Record<string, Record<string, Method>> = {
    App: { getInfo: () => ({ id: 'velo.test', version: '1.0' }) },
    Device: { getInfo: () => ({ model: 'Test' }) },
    Network: { getStatus: () => ({ connected: true }), addListener: () => undefined },
    Preferences: {
      get: ({ key }) => ({ value: localStorage.getItem(key) }),
      set: ({ key, value }) => localStorage.setItem(key, value),
      remove: ({ key }) => localStorage.removeItem(key),
    },
    SecureStorage: {
      internalGetItem: ({ prefixedKey }) => ({ data: sessionStorage.getItem(prefixedKey) }),
      internalSetItem: ({ prefixedKey, data }) => sessionStorage.setItem(prefixedKey, data),
      internalRemoveItem: ({ prefixedKey }) => sessionStorage.removeItem(prefixedKey),
    },
  };
  const call = (plugin: string, method: string, options: Parameters<Method>[0]) =>
    Promise.resolve(plugins[plugin][method](options));
  // The headers are derived from the table above, so a method added there is announced as well.
  const PluginHeaders = Object.entries(plugins).map(([name, methods]) => ({
    name,
    methods: Object.keys(methods).map((name) => ({ name, rtype: 'promise' })),
  }));
  Object.assign(globalThis, {
    androidBridge: {},
    Capacitor: { PluginHeaders, nativePromise: call, nativeCallback: call },
  });
}
