import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { Links } from '../../core/links';
import { asTyped, tidied } from './markup';

/**
 * A text that the server sends with markup: `<app-formatted-text [html]="news.content" />`. In a row,
 * which has a tap of its own, `preview` shows only how it begins, and its links are plain text. In a
 * chat it is `typed`: what only looks like markup shows as it was typed.
 */
@Component({
  selector: 'app-formatted-text',
  // The framework takes scripts and other unsafe markup out of it.
  template: `<div
    [class.preview]="preview()"
    [class.plain]="isPlain()"
    [innerHTML]="shown()"
  ></div>`,
  styleUrl: './formatted-text.css',
  host: { '(click)': 'follow($event)' },
})
export class FormattedText {
  private readonly links = inject(Links);

  readonly html = input.required<string | null | undefined>();
  readonly preview = input(false, { transform: booleanAttribute });
  readonly typed = input(false, { transform: booleanAttribute });

  protected readonly shown = computed(() => {
    // What begins no tag is a sign, as in "if x<y": it would take the rest of the text along.
    const html = String(this.html() ?? '').replace(/<(?=\w)(?![^<>]*>)/g, '&lt;');
    const markup = this.typed() ? asTyped(html) : html;
    return /<\w/.test(markup) ? tidied(markup, this.preview()) : markup;
  });
  /** Nobody formatted it: its lines are as they were typed. */
  protected readonly isPlain = computed(() => !/<\w/.test(this.shown()));

  protected follow(tap: Event) {
    const link = (tap.target as Element).closest('a[href]');
    if (!link) return;
    tap.preventDefault();
    void this.links.openLinked(link.getAttribute('href'));
  }
}
