import { readdir } from 'node:fs/promises';

/** What each file of a folder exports, by its path, so that nobody has to list them. */
export async function everyFile<Exports>(folder: string): Promise<[file: string, Exports][]> {
  const address = new URL(`${folder}/`, import.meta.url);
  const files = (await readdir(address)).filter((name) => name.endsWith('.ts')).sort();
  return Promise.all(
    files.map(async (file) => [
      `${folder}/${file}`,
      (await import(new URL(file, address).href)) as Exports,
    ]),
  );
}
