import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { LessonHeading } from '../../../components/lesson-heading';
import { PageHeader } from '../../../components/page-header';
import { Alerts } from '../../../core/alerts';
import { crashGuard } from '../../../core/crash-guard';
import { Navigation } from '../../../core/navigation';
import { once } from '../../../core/once';
import { Server } from '../../../core/server';
import { Session } from '../../../core/session';
import { TextPipe, Texts } from '../../../core/texts';
import { type ClassTimingChoice, lessonOf } from '../../../services/attendance/lesson';
import {
  AttendanceProvider,
  type AttendanceStudent,
  type WorkingDay,
} from '../../../services/attendance-provider';
import { marksOf, statesOf } from './marks';

/** The attendance that was taken of a class on a day, or in one lesson of it, with the fines. */
@Component({
  selector: 'app-emp-attendance-view',
  imports: [IonButton, IonContent, IonIcon, LessonHeading, PageHeader, TextPipe],
  templateUrl: './emp-attendance-view.html',
  styleUrl: './emp-attendance-view.css',
})
export class EmpAttendanceViewPage {
  private readonly alerts = inject(Alerts);
  private readonly datten = inject(AttendanceProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** The class, and the day or the subject that was chosen of it. */
  readonly firstPassed = input.required<string>();
  readonly secondPassed = input.required<WorkingDay | ClassTimingChoice>();

  protected readonly lesson = computed(() => lessonOf(this.firstPassed(), this.secondPassed()));
  protected readonly subject = computed(() => {
    const chosen = this.secondPassed();
    return 'label' in chosen ? chosen.label : '';
  });

  private readonly screen = this.navigation.stack().at(-1);
  private readonly stuList = signal<readonly AttendanceStudent[]>([]);
  protected readonly rows = computed(() =>
    this.stuList().map((student) => ({
      student,
      states: statesOf(student),
      marks: marksOf(student),
    })),
  );

  constructor() {
    this.navigation.onEnter(
      () =>
        void crashGuard(['error in emp attendance stu list', 'getStuList/getLeaveData'], () =>
          this.getStuList(),
        ),
    );
  }

  protected edit() {
    return this.navigation.push('EmpAttendanceStuListPage', {
      firstPassed: this.firstPassed(),
      secondPassed: this.secondPassed(),
    });
  }

  protected readonly deleteFine = once(async (fine_id: string, student_id: string) => {
    const answer = await this.alerts.ask(
      this.texts.get('confirmDelete.title'),
      this.texts.get('confirmDelete.subTitle'),
      [
        { text: this.texts.get('app.cancel'), role: 'cancel' },
        { text: this.texts.get('app.ok'), role: 'remove' },
      ],
    );
    if (answer === 'remove') await this.removeFine(fine_id, student_id);
  });

  private async removeFine(fine_id: string, student_id: string) {
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    const { batch_id, date } = this.lesson();
    const request = { user_id: uniqueid, batch_id, student_id, fine_id, date };
    const reply = await this.server.call(() => this.datten.removeFine(request, access_token));
    if (!reply) return;
    if (reply.status === '400') await this.alerts.show(' Attendance Status', reply.message, 'ok');
    await this.getStuList();
  }

  private async getStuList() {
    const { uniqueid, access_token } = await this.session.read('uniqueid', 'access_token');
    const { batch_id, date, subject_id } = this.lesson();
    const reply = await this.server.load(() =>
      this.datten.getStudentList({ batch_id, date, subject_id }, uniqueid, access_token),
    );
    if (!reply) return;
    this.stuList.set(reply.student_list ?? []);
    if (reply.status !== '400') return;
    await this.alerts.show(' Attendance Status', reply.message, 'ok');
    await this.navigation.leave(this.screen);
  }
}
