/*
 * Offers up to three choices in a popover and closes it with '1', '2' or '3' as the result. The
 * first choice is there for everyone, the other two depend on a menu setting of the signed-in
 * user. The lesson planner page awaits this result and decides from it which page to open, so the
 * codes have to agree in both places.
 */
import { Component, computed, inject } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { PopoverFrame } from '../../../components/popover-frame';
import { Navigation } from '../../../core/navigation';
import { signedIn } from '../../../core/session';
import { TextPipe } from '../../../core/texts';

/** Asks what is to be added: an entry of the lesson planner, or the lessons and topics themselves. */
@Component({
  selector: 'app-create-lesson',
  imports: [IonItem, PopoverFrame, TextPipe],
  template: `
    <app-popover-frame [title]="'emp_Lesson_Planner.new' | text">
      <div>
        <ion-item button (click)="close('1')">
          {{ 'emp_Lesson_Planner.Create Lesson Planner' | text }}
        </ion-item>
        @if (showTopic()) {
          <ion-item button (click)="close('2')">
            {{ 'emp_Lesson_Planner.Add Lesson' | text }}
          </ion-item>
          <ion-item button lines="none" (click)="close('3')">
            {{ 'emp_Lesson_Planner.Add Topic' | text }}
          </ion-item>
        }
      </div>
    </app-popover-frame>
  `,
  styles: `
    ion-item {
      --padding-start: 0;
      --inner-padding-end: 0;
    }
  `,
})
export class CreateLessonPage {
  private readonly navigation = inject(Navigation);
  /**
   * Taken once while the component is built and handed to leave later, so that closing refers to
   * this screen.
   */
  private readonly screen = this.navigation.here();

  private readonly user = signedIn();
  /**
   * A missing user, menu or setting counts as not enabled. The planner page skips this popover
   * just for 'disabled', so with a missing setting it opens with the first choice alone.
   */
  protected readonly showTopic = computed(
    () => this.user()?.dynamic_menu_details?.menus?.AddLessontopic === 'enabled',
  );

  /**
   * Without a kind the popover closes with undefined, and the planner page then opens nothing.
   */
  close(kind?: '1' | '2' | '3') {
    return this.navigation.leave(this.screen, kind);
  }
}
