import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { defineConfig } from '@playwright/test';

// Each run has a folder of its own, so that several can go side by side.
process.env.VELO_RUN ??= String(process.pid);

export default defineConfig({
  outputDir: join(tmpdir(), `velo-tests-${process.env.VELO_RUN}`),
  fullyParallel: true,
  workers: '100%',
  forbidOnly: !!process.env.CI,
  retries: 0,
  timeout: 45_000,
  expect: { timeout: 10_000 },
  reporter: 'list',
  use: {
    actionTimeout: 10_000,
    viewport: { width: 390, height: 800 },
    hasTouch: true,
    isMobile: true,
    trace: 'retain-on-failure',
    launchOptions: { executablePath: process.env.CHROMIUM },
  },
});
