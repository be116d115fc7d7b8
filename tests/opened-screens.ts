import { readFileSync } from 'node:fs';
import type { FullResult, Reporter, TestCase, TestResult } from '@playwright/test/reporter';
import { screens } from '../src/shell/screens.ts';

/** Fails a run of all tests when there is a screen that none of them has opened. */
export default class OpenedScreens implements Reporter {
  private readonly elements = new Set<string>();

  onTestEnd(_: TestCase, { annotations }: TestResult) {
    for (const { type, description = '' } of annotations) {
      if (type === 'opened') description.split(' ').forEach((name) => this.elements.add(name));
    }
  }

  onEnd({ status }: FullResult) {
    const names = Object.keys(screens) as (keyof typeof screens)[];
    const forgotten = names.filter((name) => !this.elements.has(elementOf(name)));
    if (status !== 'passed' || !forgotten.length) return undefined;
    console.error(
      `\nNo test opens ${forgotten.join(', ')}: see \`ways\` in tests/screens.spec.ts.`,
    );
    return Promise.resolve({ status: 'failed' as const });
  }
}

/** The name of its element stands in the file that the registry loads. */
function elementOf(name: keyof typeof screens) {
  const [, file] = /import\(['"]\.\.\/(.+?)['"]\)/.exec(String(screens[name]))!;
  const code = readFileSync(`src/${file}.ts`, 'utf8');
  return /selector: '(.+?)'/.exec(code)![1];
}
