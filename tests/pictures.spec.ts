/*
 * Opens a picture over the screen, doubles its size and more with one double tap, shrinks it with
 * another and closes it.
 */
import { expect, test } from './app.ts';

test('a picture over the whole screen grows with a double tap, and closes', async ({
  institute,
  openAs,
  openPopover,
  page,
}) => {
  await openAs('student');
  await openPopover('PicturePage', { address: institute.photo('party') });
  const picture = page.getByRole('img', { name: 'Photo' });
  const width = async () => (await picture.boundingBox())!.width;
  const before = await width();
  await picture.dblclick();
  // Polling allows for a gradual change: a picture 300 wide must pass 600 here and fall below 600
  // later.
  await expect.poll(width).toBeGreaterThan(before * 2);
  await picture.dblclick();
  await expect.poll(width).toBeLessThan(before * 2);
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(picture).toHaveCount(0);
});
