/*
 * Shows what has been paid and what is owed per section, narrowed by class, section and day. The
 * chosen class ids, section ids and date form the parameters of one request, and `sectionFees`
 * joins the two lists of its reply into the rows shown. The section choice is built on the class
 * choice, so a change of classes also changes which sections are offered. A row can be opened on a
 * details page of its own.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { choices, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { DateField } from '../../../components/date-field';
import { Details } from '../../../components/details';
import { EmptyNote } from '../../../components/empty-note';
import { RecordCard } from '../../../components/record-card/record-card';
import { TryAgain } from '../../../components/try-again';
import { classWords } from '../../../core/class-words';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';
import { TextPipe } from '../../../core/texts';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { AdminMessageProvider } from '../../../services/admin-message-provider';
import { FeeTotals } from '../fee-totals';
import { type ClassFeeRow, sectionFees } from './section-fees';

/** What each section has paid and owes, on a day. */
@Component({
  selector: 'app-overall-report',
  imports: [ChoiceField, DateField, Details, EmptyNote, FeeTotals, RecordCard, TextPipe, TryAgain],
  templateUrl: './overall-report.html',
})
export class OverallReport {
  private readonly dmessage = inject(AdminMessageProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly stuDash = inject(AdminDashboardProvider);

  protected readonly words = classWords();
  protected readonly date = signal('');
  protected readonly classes = choices({
    from: offered({
      ask: ({ uniqueid, access_token }) => this.dmessage.getBatchSections(uniqueid, access_token),
    }),
    list: ({ data }) => data,
    option: ({ course_id, course_name }) => ({ value: course_id, label: course_name }),
  });
  protected readonly sections = choices({
    from: this.classes,
    // Sections are offered while exactly one class is chosen. With none, or with two, the list is
    // empty.
    list: (classes) => (classes.length === 1 ? classes[0].batch_list : []),
    option: ({ batch_id, course_name }) => ({ value: batch_id, label: course_name }),
  });

  readonly report = loaded({
    // These keys are spread into the request as they stand, so renaming one changes what is sent.
    params: () => ({
      course_id: this.classes.ids(),
      batch_id: this.sections.ids(),
      date: this.date(),
    }),
    ask: ({ uniqueid, access_token }, choice) =>
      this.stuDash.getFeesReportDetails({ user_id: uniqueid, ...choice }, access_token),
    offline: 'ask',
    waiting: false,
  });
  protected readonly merged = computed(() => {
    const reply = this.report.value();
    // No reply yet, or a reply with another status, gives no rows, so `sectionFees` never has to
    // deal with either.
    return reply?.status === '200' ? sectionFees(reply) : [];
  });

  protected FeesDetails(data: ClassFeeRow) {
    // The push is handed over as a function, so nothing opens before `whenOnline` calls it.
    return this.server.whenOnline(
      () => this.navigation.push('AdminFeesDetailsPage', { data }),
      'short alert',
    );
  }
}
