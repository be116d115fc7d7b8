import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { defineConfig } from '@playwright/test';

// Each run has a folder of its own, so that several can go side by side.
process.env.VELO_RUN ??= String(process.pid);

export default defineConfig({
  outputDir: join(tmpdir(), `velo-tests-${process.env.VELO_RUN}`),
  fullyParallel: true,
  // A browser keeps about two processors busy.
  workers: '50%',
  forbidOnly: !!process.env.CI,
  // A busy machine may be too slow once. What then passes is still listed, as flaky.
  retries: process.env.CI ? 1 : 0,
  timeout: 90_000,
  expect: { timeout: 15_000 },
  reporter: 'list',
  use: {
    actionTimeout: 15_000,
    viewport: { width: 390, height: 800 },
    hasTouch: true,
    isMobile: true,
    // Under load, what slides along would still move when it is tapped.
    contextOptions: { reducedMotion: 'reduce' },
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: process.env.CHROMIUM },
  },
});
