/*
 * Lists the memos about employees and lets the user open, write, change or delete them. `memos`
 * holds the loaded list, and the selection is tied to it: a new list clears it. A tap on a card
 * either removes it from the selection or opens its details, depending on whether it is selected.
 * Writing and changing both lead to the same form, while deleting sends the selected memos in a
 * single request.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { EmptyNote } from '../../../components/empty-note';
import { FloatingButton } from '../../../components/floating-button';
import { ListEnd, unroll } from '../../../components/list-end';
import { PageHeader } from '../../../components/page-header';
import { RecordCard } from '../../../components/record-card/record-card';
import { RowMenu } from '../../../components/row-menu';
import { SwitchInstituteComponent } from '../../../components/switch-institute/switch-institute';
import { loaded } from '../../../core/loaded';
import { Navigation } from '../../../core/navigation';
import { changing } from '../../../core/record-now';
import { Server } from '../../../core/server';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import type { EmployeeMemo } from '../../../services/admin-dashboard/memos';
import { AdminDashboardProvider } from '../../../services/admin-dashboard-provider';
import { LongPress } from '../long-press';

/** The memos about employees. A long press selects some, to delete them together. */
@Component({
  selector: 'app-admin-memo',
  imports: [
    EmptyNote,
    FloatingButton,
    IonButton,
    IonContent,
    IonIcon,
    ListEnd,
    LongPress,
    PageHeader,
    RecordCard,
    RowMenu,
    SwitchInstituteComponent,
    TextPipe,
  ],
  templateUrl: './admin-memo.html',
  styleUrl: './admin-memo.css',
})
export class AdminMemoPage {
  private readonly attsum = inject(AdminDashboardProvider);
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);
  private readonly texts = inject(Texts);

  protected readonly memos = loaded({
    ask: ({ access_token }) => {
      const all = { employee_name: '', no_of_memo_days: '', month_year: '', reason: '' };
      return this.attsum.GetMemoList(all, access_token);
    },
    onEnter: true,
  });
  protected readonly rows = unroll(() => this.memos.value()?.memo_list);
  /** In the order in which they were selected; another list has none. */
  protected readonly selected = linkedSignal<unknown, readonly EmployeeMemo[]>({
    source: this.memos.value,
    // Selected memos are compared as objects, and a reload brings new objects. Starting again from
    // nothing keeps memos of an old list from staying selected unseen.
    computation: () => [],
  });
  /**
   * The selected memo if it is the only one. With none selected `memo` is undefined already; with
   * two or more `others` is not empty, and the result is undefined as well.
   */
  protected readonly single = computed(() => {
    const [memo, ...others] = this.selected();
    return others.length ? undefined : memo;
  });

  protected readonly delete = submission({
    kind: 'memo',
    about: idsOf,
    source: this.memos,
    ask: ({ access_token }, memos: readonly EmployeeMemo[]) => {
      // Deleting uses the same call as creating (status 1) and changing (status 2), with status 3.
      // The other fields come from the memo selected last: with memos 4 and 9 selected in that
      // order, those of 9 are sent and `memo_id` is [4, 9]. The ids have to follow the spread, or
      // the single id of that memo would replace them.
      const request = { ...memos.at(-1)!, color: true, status: 3, memo_id: idsOf(memos) } as const;
      return this.attsum.CreateMemo(request, access_token);
    },
    title: this.texts.get('message_create.aler'),
    refused: 'back',
    leadsTo: 'back',
  });

  /**
   * Adds the memo at the end or takes it out, leaving the order of the others alone. It builds a
   * new array each time, because a signal given back the same array would not report a change.
   */
  protected tapEvent(memo: EmployeeMemo) {
    this.selected.update((selected) =>
      selected.includes(memo) ? selected.filter((other) => other !== memo) : [...selected, memo],
    );
  }

  /** A tap unselects what is selected, and opens what is not. */
  protected async CardClick(data: EmployeeMemo) {
    if (this.selected().includes(data)) this.tapEvent(data);
    else {
      await this.navigation.openPopover(
        'AdminMemoDetailsPage',
        { data },
        { cssClass: 'custom-popover' },
      );
    }
  }

  /**
   * Ties a change to the memo's id and the loaded list, and hands the resulting memo to `write`,
   * which opens the form with flag 1.
   */
  protected readonly change = changing({
    source: () => this.memos,
    id: ({ memo_id }: EmployeeMemo) => memo_id,
    list: ({ memo_list }) => memo_list,
    open: (memo) => this.write(memo),
  });

  /** A new one, or another version of this one. */
  protected write(data?: EmployeeMemo) {
    // The flag and the memo are set together, since the form treats a memo as changed only when it
    // has both.
    return this.server.whenOnline(() =>
      this.navigation.push('AdminMemoCreatePage', data ? { flag: 1, data } : { flag: 0 }),
    );
  }
}

/**
 * Standing below the class is fine as long as it is used in instance fields and methods, which run
 * after the module has been evaluated. A static field that read it would fail.
 */
const idsOf = (memos: readonly EmployeeMemo[]) => memos.map(({ memo_id }) => memo_id);
