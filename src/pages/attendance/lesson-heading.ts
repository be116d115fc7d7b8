/*
 * Draws the heading of an attendance list from a lesson: class name and day, and the subject on a
 * line of its own if one is given. A class name that comes with the lesson wins; otherwise the one
 * looked up through `KeptAttendance` is shown.
 */
import { Component, computed, inject, input, resource } from '@angular/core';
import { Texts } from '../../core/texts';
import { KeptAttendance } from '../../services/attendance/kept-attendance';
import { type Lesson, dayTitle } from '../../services/attendance/lesson';

/** Tells whose attendance a list shows: class, day and, where it has one, the subject. */
@Component({
  selector: 'app-lesson-heading',
  template: `
    <strong>{{ lesson().className ?? className.value() }}</strong>
    <span>{{ day() }}</span>
    @if (subject()) {
      <span class="subject">{{ subject() }}</span>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 0 12px;
      align-items: baseline;
      min-height: 1.4em;
      padding: 8px var(--velo-space);
      background: var(--velo-paper);
    }

    strong,
    span {
      unicode-bidi: plaintext;
    }

    span {
      color: var(--velo-ink-soft);
    }

    .subject {
      flex-basis: 100%;
      font-size: var(--velo-text-detail);
    }
  `,
})
export class LessonHeading {
  private readonly kept = inject(KeptAttendance);
  private readonly texts = inject(Texts);

  readonly lesson = input.required<Pick<Lesson, 'batch_id' | 'date'> & { className?: string }>();
  readonly subject = input<string>();

  /**
   * Runs again when `batch_id` changes, and also when the lesson brings its own name. Until the
   * name is there the value is undefined and the place stays empty; the host's minimum height
   * keeps the line from collapsing.
   */
  protected readonly className = resource({
    params: () => this.lesson().batch_id,
    loader: ({ params: id }) => this.kept.className(id),
  });

  protected readonly day = computed(() => dayTitle(this.lesson().date, this.texts.locale()));
}
