// Checks the tables of texts: each language has every text, and the app uses each of them.
import { globSync, readFileSync } from 'node:fs';

type Table = Record<string, Record<string, string>>;

const tables = 'src/assets/i18n';

function keysOf(language: string) {
  const table = JSON.parse(readFileSync(`${tables}/${language}.json`, 'utf8')) as Table;
  return Object.entries(table).flatMap(([namespace, texts]) =>
    Object.keys(texts)
      .filter((name) => texts[name])
      .map((name) => `${namespace}.${name}`),
  );
}

function without(keys: string[], others: string[]) {
  const known = new Set(others);
  return keys.filter((key) => !known.has(key));
}

const english = keysOf('en');
const code = globSync('src/**/*.{ts,html}')
  .map((file) => readFileSync(file, 'utf8'))
  .join();
/** The texts of some namespaces are found by what the code knows: `modules.${module}`. */
const isUsed = (key: string) =>
  ["'", '"', '`'].some((quote) => code.includes(quote + key + quote)) ||
  code.includes(`\`${key.split('.')[0]}.\${`);
const faults = english.filter((key) => !isUsed(key)).map((key) => `en: nothing shows ${key}`);

for (const language of ['ar', 'kn', 'te']) {
  const keys = keysOf(language);
  const [missing, unused] = [without(english, keys), without(keys, english)];
  faults.push(...missing.map((key) => `${language}: ${key} is missing`));
  faults.push(...unused.map((key) => `${language}: nothing shows ${key}`));
}

for (const fault of faults) console.error(fault);
process.exit(faults.length ? 1 : 0);
