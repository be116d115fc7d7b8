/*
 * Draws a rating as five radio inputs, each invisible on top of its star icon, so that keyboard
 * and screen reader treat it as an ordinary radio group. A change passes the star's number to the
 * function made by the Field host directive, and the value then decides which radio is checked and
 * which stars are filled.
 */
import { Component, inject, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Field } from './field';

/**
 * Shared by all instances, so that each one gets a number of its own.
 */
let count = 0;

/**
 * A rating of one to five stars: `<app-stars-field label="Rating" [(value)]="rating" />`. The value
 * is 0 as long as none is chosen.
 */
@Component({
  selector: 'app-stars-field',
  hostDirectives: [{ directive: Field, inputs: ['label', 'required', 'disabled'] }],
  imports: [IonIcon],
  template: `
    <fieldset [disabled]="field.disabled()">
      <legend>{{ field.title() }}</legend>
      @for (star of [1, 2, 3, 4, 5]; track star) {
        <label>
          <input
            type="radio"
            [name]="name"
            [attr.aria-label]="star"
            [checked]="star === value()"
            (change)="enter(star)"
          />
          <ion-icon [name]="star > value() ? 'star-outline' : 'star'" aria-hidden="true" />
        </label>
      }
    </fieldset>
  `,
  styles: `
    fieldset {
      display: flex;
      margin: 0;
      padding: 0;
      border: 0;
    }

    legend {
      padding: 0;
      color: var(--velo-ink-soft);
      font-size: var(--velo-text-detail);
    }

    label {
      position: relative;
      display: grid;
      place-content: center;
      width: 44px;
      height: 44px;
      border-radius: 50%;
      color: var(--velo-accent);
      font-size: var(--velo-icon-large);
    }

    label:focus-within {
      background: var(--velo-ground);
    }

    input {
      position: absolute;
      inset: 0;
      z-index: 1;
      margin: 0;
      opacity: 0;
    }
  `,
})
export class StarsField {
  protected readonly field = inject(Field);

  /**
   * With 3, the stars 1 to 3 are filled, 4 and 5 are outlines, and the third radio is checked.
   * With 0 no radio is.
   */
  readonly value = model(0);

  protected readonly enter = this.field.takesInto(this.value);

  /** Radios of one name belong together, on all screens that lie upon each other. */
  protected readonly name = `stars-${++count}`;
}
