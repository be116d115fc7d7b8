/*
 * Collects any number of work rows for one maintenance request and sends them together. Each row
 * is an object holding three signals of its own, so typing changes a signal inside the row, while
 * adding or removing replaces the array that holds the rows. On sending, the rows are turned into
 * three parallel lists.
 */
import { Component, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { Navigation } from '../../../core/navigation';
import { submission } from '../../../core/submission';
import { type TextKey, TextPipe } from '../../../core/texts';
import type { MaintenanceIssue } from '../../../services/admin-dashboard/hostel';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';

/** A piece of work, who does it, and what there is to say about it. */
const newWork = () => ({ work: signal(''), user: signal(''), feedback: signal('') });
/**
 * Derived from the factory, so a field added there shows up here, and groups may name it.
 */
type Work = ReturnType<typeof newWork>;

/** Gives the work on a maintenance request to somebody. */
@Component({
  selector: 'app-hostel-allot-work',
  imports: [IonButton, IonContent, IonIcon, PageHeader, TextField, TextPipe],
  templateUrl: './hostel-allot-work.html',
  styleUrl: './hostel-allot-work.css',
})
export class HostelAllotWorkPage {
  private readonly adminsum = inject(AdminDashboardProvider);
  private readonly navigation = inject(Navigation);

  readonly data = input.required<MaintenanceIssue>();

  /**
   * Pairs a row's field with the key of its label; keyof Work makes a misspelt field fail to
   * compile.
   */
  protected readonly groups: [field: keyof Work, label: TextKey][] = [
    ['work', 'general.Work'],
    ['user', 'general.enter_user'],
    ['feedback', 'general.enter_feedback'],
  ];
  protected readonly rows = signal([newWork()]);

  protected addtextbox() {
    this.rows.update((rows) => [...rows, newWork()]);
  }

  /**
   * Compares by identity, not by content: of two rows with the same text, only the one handed in
   * goes.
   */
  protected removetextbox(row: Work) {
    this.rows.update((rows) => rows.filter((other) => other !== row));
  }

  protected readonly upload = submission({
    ask: ({ uniqueid: user_id, access_token }) => {
      const rows = this.rows();
      // Position ties the lists together: rows (Pipe, Ann, ok) and (Door, Bob, blank) give
      // work_details [Pipe, Door], user [Ann, Bob] and feedback [ok, ""]. Blanks must stay in, or
      // later entries would slide to the wrong row. user_id is the sender, user the people named
      // in the rows.
      const request = {
        user_id,
        maintenance_request_id: this.data().maintenance_id,
        work_details: rows.map(({ work }) => work()),
        user: rows.map(({ user }) => user()),
        feedback: rows.map(({ feedback }) => feedback()),
      };
      return this.adminsum.Allotworkspace(request, access_token);
    },
    leadsTo: () => this.navigation.popTo('HostelMaintenancePage'),
  });
}
