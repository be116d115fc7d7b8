import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { Page } from '@playwright/test';
import type { AxeResults, RunOptions } from 'axe-core';
import { day } from '../institute/model/dates.ts';
import { type MenuEntry, webLink } from '../src/core/menus/role-menu.ts';
import { operations } from '../src/core/menus/operations.ts';
import { roleMenus } from '../src/core/menus/role-menus.ts';
import type { UserType } from '../src/core/session.ts';
import { screens } from '../src/shell/screens.ts';
import { type Role, expect, test } from './app.ts';

/**
 * Every screen opens: without an error, without a request that nothing answers, and without a
 * serious fault of accessibility. What stands in a menu is opened from there by itself. Any other
 * screen needs a line here: who opens it, and what is tapped from the home on.
 */
const ways: Partial<Record<keyof typeof screens, [role: Role, ...taps: string[]]>> = {
  AddStudentsIntoAttendancePage: ['employee', 'TAKE ATTENDANCE', "Add a student's face"],
  AdminAttendanceDetailsPage: ['admin', 'ATTENDANCE REPORT', 'Summary', 'Mehnaz Ansari'],
  AdminEmployeeDetailsPage: ['admin', 'EMPLOYEE REPORT', 'Mathematics'],
  AdminSearchPage: ['admin', 'Search'],
  AdminStudentDetailsPage: ['admin', 'STUDENT REPORT', 'Class 8'],
  EmpAttendanceCreatePopoverPage: [
    ...(['employee', 'TAKE ATTENDANCE', 'Select class', 'Class 8(A)', 'OK'] as const),
    ...[day(), 'Details: '],
  ],
  EmpCreateAttendancePage: ['employee', 'TAKE ATTENDANCE', 'Select class', 'Class 8(A)', 'OK'],
  ImportedStudentListPage: [
    'employee',
    'TAKE ATTENDANCE',
    'Import the faces of a section',
    'Class 8-A',
  ],
  MyprofilePage: ['employee', 'PROFILE', 'My profile'],
  PopoverChangePasswordPage: ['student', 'PROFILE', 'My profile', 'Change password'],
  SettingPage: ['student', 'Menu', 'Settings'],
};

/** These are opened by the tests of their areas, or come by themselves. */
const elsewhere: (keyof typeof screens)[] = [
  'AdminReportCenterPage',
  'AppUpdatePopoverPage',
  'BatchwiseImportPage',
  'DomainPage',
  'EmpAttendanceStuListPage',
  'EmpAttendanceSublistPage',
  'EmpAttendanceViewPage',
  'ForgetPasswordPage',
  'ForgotPopoverPage',
  'LoginPage',
  'LoginSecondPage',
  'SignupPage',
];

const roles: Record<Role, UserType> = {
  student: 'Student',
  parent: 'Parent',
  employee: 'Employee',
  admin: 'Admin',
  applicant: 'Online Admission',
};

for (const [role, userType] of Object.entries(roles) as [Role, UserType][]) {
  const { entries, sideItems } = roleMenus[userType];

  test(`every tile on the home of ${role} opens`, async ({ openAs, page }) => {
    test.setTimeout(240_000);
    const faults = watch(page);
    await openAs(role);
    await check(page, 'home', faults);
    const tiles = page.locator('app-role-home .tiles button');
    await expect(tiles).toHaveCount(entries.length);
    for (const [place, [, title, , opens]] of entries.entries()) {
      if (!opens || opens === webLink) continue;
      await tiles.nth(place).click();
      await check(page, title, faults);
      await goHome(page);
    }
  });

  test(`every item in the side menu of ${role} opens`, async ({ openAs, page }) => {
    test.setTimeout(240_000);
    const faults = watch(page);
    await openAs(role);
    const inGrid = new Set(entries.flatMap((entry) => screenOf(entry) ?? []));
    for (const [place, [, , label, operation]] of sideItems.entries()) {
      if (!operation || inGrid.has(operations[operation])) continue;
      await page.getByRole('button', { name: 'Menu' }).click();
      await page.locator('ion-menu ion-item').nth(place).click();
      await check(page, label, faults);
      await goHome(page);
    }
  });
}

for (const [name, [role, ...taps]] of Object.entries(ways)) {
  test(`${name} opens`, async ({ openAs, page }) => {
    const faults = watch(page);
    await openAs(role);
    for (const tap of taps) {
      const places = page.locator('ion-nav > :last-child, ion-menu, ion-alert');
      const button = places.getByRole('button', { name: tap });
      // The label of a choice lies beneath what takes the tap.
      await places
        .getByText(tap)
        .or(button)
        .filter({ visible: true })
        .first()
        .click({ force: true });
      await check(page, tap, faults);
    }
  });
}

test('every screen is opened by a test', () => {
  const inMenus = Object.values(roleMenus).flatMap(({ entries, sideItems }) => [
    ...entries.flatMap((entry) => screenOf(entry) ?? []),
    ...sideItems.flatMap(([, , , operation]) => (operation ? operations[operation] : [])),
  ]);
  const opened = new Set<string>([...inMenus, ...Object.keys(ways), ...elsewhere]);
  const homes = /^Home\w*Page$/;
  const forgotten = Object.keys(screens).filter((name) => !opened.has(name) && !homes.test(name));
  expect(forgotten, 'screens without a line in `ways`').toEqual([]);
});

function screenOf([, , , opens]: MenuEntry) {
  return typeof opens === 'string' ? opens : undefined;
}

/** Gathers what the browser complains of. */
function watch(page: Page) {
  const faults: string[] = [];
  page.on('console', (message) => {
    if (message.type() === 'error') faults.push(`${message.text()} ${message.location().url}`);
  });
  page.on('pageerror', (error) => faults.push(error.message));
  return faults;
}

declare global {
  var axe: { run(context: Document, options: RunOptions): Promise<AxeResults> };
}

const axe = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

async function check(page: Page, place: string, faults: string[]) {
  const screen = page.locator('ion-nav > :last-child');
  await screen.locator('ion-content').first().waitFor();
  await expect(page.locator('app-notes-view .waiting')).toHaveCount(0);
  // Colours are measured wrongly while the screen still moves in.
  await page.waitForTimeout(350);
  await page.evaluate(axe);
  const serious = await page.evaluate(async () => {
    const { violations } = await globalThis.axe.run(document, {
      resultTypes: ['violations'],
      // Browsers let the keyboard scroll a long screen by themselves.
      rules: { 'scrollable-region-focusable': { enabled: false } },
    });
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .map(({ help, nodes }) => `${help}: ${nodes.map(({ html }) => html).join(' ')}`);
  });
  expect.soft([...faults, ...serious], place).toEqual([]);
  faults.length = 0;
}

async function goHome(page: Page) {
  const alert = page.locator('ion-alert button').last();
  const back = page
    .locator('ion-nav > :last-child')
    .getByRole('button', { name: 'Back', exact: true });
  while (await page.locator('ion-nav > :nth-child(2)').count()) {
    if (await alert.isVisible()) await alert.click();
    else await back.click();
    await page.waitForTimeout(350);
  }
}
