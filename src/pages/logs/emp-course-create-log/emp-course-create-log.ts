import { Component, type OnInit, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { CheckField } from '../../../components/check-field';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import { type CourseLogEntry, CourseProvider } from '../../../services/course-provider';

/** Notes something about a student, or changes a note, and says who may read it. */
@Component({
  selector: 'app-emp-course-create-log',
  imports: [CheckField, ChoiceField, IonButton, IonContent, PageHeader, TextField, TextPipe],
  templateUrl: './emp-course-create-log.html',
  styles: `
    /* It belongs to the ticks above it, which have no border. */
    .app-field-note {
      margin: 0;
    }
  `,
})
export class EmpCourseCreateLogPage implements OnInit {
  private readonly dcourse = inject(CourseProvider);
  private readonly texts = inject(Texts);

  /** Whom it is about. */
  readonly sid = input.required<string | number>();
  readonly name = input<string>();
  /** The note to change. */
  readonly log = input<CourseLogEntry>();

  private readonly title = this.texts.get('emp_course_create_log.aler');
  protected readonly category = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) => this.dcourse.getLogCategory(uniqueid, access_token),
      refused: 'tell',
      title: this.title,
      crash: ['error in empcourse create log', 'getlogCategory'],
    }),
    list: ({ log_categories }) => log_categories?.categories,
    option: ({ id, name }) => ({ value: id, label: name }),
  });
  protected readonly comment = signal('');
  protected readonly isForParents = signal(false);
  protected readonly isForStudent = signal(false);

  /** The server judges what it is sent. */
  protected readonly onSubmit = submission({
    ask: ({ uniqueid, access_token }) =>
      this.dcourse.createLog(
        {
          category_id: this.category.id(),
          comment: this.comment(),
          visible_p: this.isForParents() ? '1' : '0',
          visible_s: this.isForStudent() ? '1' : '0',
          log_id: this.log()?.log_id ?? 0,
        },
        uniqueid,
        String(this.sid()),
        access_token,
      ),
    title: this.title,
    leadsTo: 'back',
  });

  ngOnInit() {
    const log = this.log();
    if (!log) return;
    this.category.id.set(String(log.category_id ?? ''));
    this.comment.set(log.comment ?? '');
    this.isForParents.set(Number(log.visible_p) === 1);
    this.isForStudent.set(Number(log.visible_s) === 1);
  }
}
