/*
 * Draws stops as an ordered list, each with a bus icon, its name and up to two arrival times. The
 * entries appear in the order in which they are handed in; nothing here sorts them. The stroke
 * between two icons is pure styling, drawn by each item except the last, so it needs no data of
 * its own.
 */
import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { entriesOf } from '../../core/lists';
import { TextPipe } from '../../core/texts';

/**
 * Names just the fields the template reads, so any type with this structure fits, such as the
 * BusStop lists of RouteDetailPage.
 */
interface Stop {
  stop_name: string;
  /**
   * Either time may be missing on its own, and its line is then left out: a stop shows two, one or
   * none.
   */
  arrival_mrng?: string;
  arrival_evng?: string;
}

/** The stops of a route in their order, with the times of the bus where they are known. */
@Component({
  selector: 'app-stop-line',
  imports: [IonIcon, TextPipe],
  template: `
    <ol class="app-card">
      @for (stop of entriesOf(stops()); track $index) {
        <li>
          <ion-icon name="bus" aria-hidden="true" />
          <strong>{{ stop.stop_name }}</strong>
          @if (stop.arrival_mrng) {
            <span
              >{{ 'admin_transport.Arrivala' | text }} : <bdi>{{ stop.arrival_mrng }}</bdi></span
            >
          }
          @if (stop.arrival_evng) {
            <span
              >{{ 'admin_transport.Arrivale' | text }} : <bdi>{{ stop.arrival_evng }}</bdi></span
            >
          }
        </li>
      }
    </ol>
  `,
  styles: `
    ol {
      padding-block: 4px;
      list-style: none;
    }

    ol:empty {
      display: none;
    }

    li {
      position: relative;
      display: grid;
      gap: 2px;
      padding-block: 14px;
      padding-inline-start: 48px;
      color: var(--velo-ink-soft);
      font-size: var(--velo-text-detail);
    }

    strong {
      color: var(--velo-ink);
      font-size: var(--velo-text);
      font-weight: 600;
    }

    ion-icon {
      position: absolute;
      inset-block-start: 9px;
      inset-inline-start: 0;
      padding: 6px;
      border-radius: 50%;
      background: var(--velo-ground);
      color: var(--ion-color-primary);
      font-size: var(--velo-icon-small);
    }

    /* The way to the next stop. */
    li:not(:last-child)::before {
      position: absolute;
      inset-block: 44px -6px;
      inset-inline-start: 15px;
      width: 2px;
      background: var(--velo-line);
      content: '';
    }
  `,
})
export class StopLine {
  /**
   * A template reaches only members of its class, so the imported function is held as a field.
   */
  protected readonly entriesOf = entriesOf;
  /**
   * Has to be bound but may be undefined, so a parent can pass on a list it does not have yet.
   */
  readonly stops = input.required<readonly Stop[] | undefined>();
}
