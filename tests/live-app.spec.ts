/*
 * Checks that a page which is already open turns to a newer build without a reload by the test.
 * Each call of show writes a folder with its own index.html and hands it to the app that the
 * running server serves.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { expect, test } from '@playwright/test';
import { LiveApp } from '../institute/app-files.ts';
import { startInstitute } from '../institute/server.ts';

test('an open page loads the next build by itself', async ({ page }, info) => {
  const app = new LiveApp();
  const show = (text: string) => {
    const folder = info.outputPath(text);
    mkdirSync(folder, { recursive: true });
    writeFileSync(`${folder}/index.html`, `<head></head>${text}`);
    app.show(folder);
  };
  show('first');
  const server = await startInstitute({ app });
  await page.goto(server.url);
  await expect(page.getByText('first')).toBeVisible();
  show('second');
  await expect(page.getByText('second')).toBeVisible();
  await server.stop();
});
