/*
 * Lets an employee fill in and schedule an online class. Date and section together bring the
 * subjects, and the chosen subject in turn holds the periods and lesson plans, so these two need
 * no request. The needed values are listed once and used twice: to decide whether save may go
 * ahead, and to pick the message if it may not. Times stay in 24-hour form while on the page and
 * are rewritten only for the request.
 */
import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { DateField } from '../../../components/date-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { classWords } from '../../../core/class-words';
import { today } from '../../../core/dates';
import { Notes } from '../../../core/notes';
import type { ApiResponse } from '../../../core/requests';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { LiveSessionProvider } from '../../../services/live-session-provider';

/** An employee schedules a class that is held online. */
@Component({
  selector: 'app-create-live-sessions',
  imports: [ChoiceField, DateField, IonButton, IonContent, PageHeader, TextField, TextPipe],
  templateUrl: './create-live-sessions.html',
})
export class CreateLiveSessionsPage {
  private readonly liveSessionPrvdr = inject(LiveSessionProvider);
  private readonly notes = inject(Notes);
  private readonly texts = inject(Texts);

  protected readonly words = classWords();
  protected readonly minDate = today();

  protected readonly date = signal('');
  /**
   * Needs no params, since the sections depend on the user alone. The choice's id is later sent as
   * batch_id.
   */
  protected readonly section = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) =>
        this.liveSessionPrvdr.getCourseList(uniqueid, access_token),
      expired: '',
      answered: (reply) => this.tellRefusal(reply),
    }),
    list: ({ batches }) => batches,
    option: ({ id, course_name, batch }) => ({ value: id, label: `${course_name}-${batch}` }),
  });
  protected readonly subject = choice({
    from: offered({
      // Gives undefined until both are there, so a half-filled form asks for nothing. A change of
      // either makes new params, and with them a new list of subjects.
      params: () => {
        const [scheduled_date, batch_id] = [this.date(), this.section.id()];
        return scheduled_date && batch_id ? { scheduled_date, batch_id } : undefined;
      },
      ask: ({ uniqueid, access_token }, params) =>
        this.liveSessionPrvdr.createSessionDropDownDatas(
          { user_id: uniqueid, ...params },
          access_token,
        ),
      expired: '',
      answered: (reply) => this.tellRefusal(reply),
    }),
    list: ({ subjects_list }) => subjects_list,
    option: ({ subject_id, subject_name }) => ({ value: subject_id, label: subject_name }),
  });
  protected readonly title = signal('');
  protected readonly description = signal('');
  /**
   * Its source is another choice, not a request: the list is read from the entry of the chosen
   * subject.
   */
  protected readonly period = choice({
    from: this.subject,
    list: ({ timetable_list }) => timetable_list,
    option: ({ class_timing_id, timetable_name }) => ({
      value: class_timing_id,
      label: timetable_name,
    }),
  });
  /**
   * Also filled from the chosen subject, side by side with period; neither depends on the other.
   */
  protected readonly lessonPlan = choice({
    from: this.subject,
    list: ({ lesson_list }) => lesson_list,
    option: ({ lesson_plan_id, lesson_plan }) => ({ value: lesson_plan_id, label: lesson_plan }),
  });
  /** "13:30" */
  protected readonly start = signal('');
  protected readonly end = signal('');

  /**
   * Subject, period and lesson plan are missing here on purpose of the rule in save: they may stay
   * empty and are sent as they are.
   */
  private readonly needed = computed(() => [
    this.section.id(),
    this.date(),
    this.start(),
    this.end(),
    textIn(this.title()),
    textIn(this.description()),
  ]);

  /**
   * An effect has to be created while the class is being constructed, or Angular finds no
   * injection context for it.
   */
  constructor() {
    effect(() => {
      // Only the section is tracked. Choosing a section before a date brings the hint, but
      // clearing the date later does not, because untracked keeps the date from running the effect
      // again.
      if (this.section.id() && !untracked(this.date)) {
        untracked(() => this.notes.toast(this.texts.get('live_session.fill_date')));
      }
    });
  }

  protected readonly save = submission({
    // Times are compared as text, which works because both have two-digit hours: '13:05' >=
    // '09:30' holds, as '1' sorts after '0'. A failed comparison becomes '', the same as an empty
    // field. Equal times pass.
    required: () => [...this.needed(), this.end() >= this.start() || ''],
    // If all needed values are present, the order of the times must be what failed, so that
    // message is chosen. Otherwise something is still empty.
    missing: () =>
      this.texts.get(
        this.needed().every(Boolean) ? 'live_session.check_end' : 'alerterror.fill_required',
      ),
    ask: ({ uniqueid, access_token }) =>
      this.liveSessionPrvdr.createSession(
        {
          user_id: uniqueid,
          schedule_date: this.date(),
          batch_id: this.section.id(),
          subject_id: this.subject.id(),
          title: this.title(),
          description: this.description(),
          class_timing_id: this.period.id(),
          lesson_plan_id: this.lessonPlan.id(),
          start_time: clockTime(this.start()),
          end_time: clockTime(this.end()),
        },
        access_token,
      ),
    expired: '',
    told: 'toast',
    leadsTo: 'back',
  });

  /**
   * Shared by the requests for sections and for subjects. It shows the server's own message for
   * status '400' and stays silent for others.
   */
  private tellRefusal({ status, message }: ApiResponse) {
    if (status === '400') this.notes.toast(message);
  }
}

/** Servers take "null" for a text that is missing. */
function textIn(entered: string) {
  // Spaces alone count as empty, and so does the word "null" with or without spaces around it. The
  // result serves the check only; save sends the text as typed.
  const text = entered.trim();
  return text === 'null' ? '' : text;
}

/** "13:05" as "1:05 PM", whatever the language. */
function clockTime(time: string) {
  // For "13:05", 13 % 12 is 1 and 13 is not below 12, so it gives "1:05 PM". The "|| 12" covers
  // midnight and noon, where the remainder is 0: "00:15" becomes "12:15 AM" and "12:00" becomes
  // "12:00 PM".
  const [hours, minutes] = time.split(':');
  return `${Number(hours) % 12 || 12}:${minutes} ${Number(hours) < 12 ? 'AM' : 'PM'}`;
}
