import { Pipe, type PipeTransform, Service, computed, inject, signal } from '@angular/core';
import type EnglishTexts from '../assets/i18n/en.json';

type Tables = typeof EnglishTexts;
/** Key of a text that the English table has: its namespace, a dot, and its name there. */
export type TextKey = {
  [Namespace in keyof Tables]: `${Namespace}.${keyof Tables[Namespace] & string}`;
}[keyof Tables];

/** The app's texts in the user's language; what a table lacks shows in English. */
@Service()
export class Texts {
  private readonly tables = signal<Record<string, Record<string, string>>[]>([]);
  readonly language = signal('en');
  /** For dates and numbers. Their digits are those of the server's texts beside them. */
  readonly locale = computed(() => `${this.language()}-u-nu-latn`);

  async use(language: string) {
    const codes = language === 'en' ? ['en'] : [language, 'en'];
    this.tables.set(await Promise.all(codes.map(loadTable)));
    this.language.set(language);
    document.documentElement.lang = language;
    document.documentElement.dir = language === 'ar' ? 'rtl' : 'ltr';
  }

  /** `value` takes the place of "{}" in the text. */
  get(key: TextKey, value: string | number = '') {
    return this.lookUp(key).replace('{}', () => String(value));
  }

  /** A month by its number: "Dec", or "December". */
  month(month: number | string, length: 'short' | 'long' = 'short') {
    return new Date(2000, Number(month) - 1).toLocaleString(this.locale(), { month: length });
  }

  /** All months to choose from; "1" is January. */
  months(length: 'short' | 'long' = 'short') {
    return Array.from({ length: 12 }, (_, place) => ({
      value: String(place + 1),
      label: this.month(place + 1, length),
    }));
  }

  /** For keys and titles that the server sends: what is no key shows as it is. */
  lookUp(sent: string | null | undefined) {
    const key = String(sent ?? '');
    const dot = key.indexOf('.');
    const [namespace, name] = [key.slice(0, dot), key.slice(dot + 1)];
    for (const table of this.tables()) {
      const text = table[namespace]?.[name];
      if (text) return text;
    }
    return key;
  }
}

async function loadTable(language: string) {
  const response = await fetch(`assets/i18n/${language}.json`);
  return response.ok ? ((await response.json()) as Record<string, Record<string, string>>) : {};
}

/** `{{ 'app.ok' | text }}` */
@Pipe({ name: 'text', pure: false })
export class TextPipe implements PipeTransform {
  private readonly texts = inject(Texts);

  transform(key: TextKey, value?: string) {
    return this.texts.get(key, value);
  }
}
