import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { choice, offered } from '../../../components/choice/choice';
import { ChoiceField } from '../../../components/choice/choice-field';
import { DateField, endOf } from '../../../components/date-field';
import { PageHeader } from '../../../components/page-header';
import { TextField } from '../../../components/text-field';
import { submission } from '../../../core/submission';
import { TextPipe, Texts } from '../../../core/texts';
import type { SupportTask } from '../../../services/admin-dashboard/support';
import { AdminReportProvider } from '../../../services/admin-report-provider';

const everybody = {
  employee_id: '',
  employee_first_name: '',
  employee_middle_name: '',
  employee_last_name: '',
  department: '',
  designation: '',
  category: '',
};

/** A new task for the support desk, or a change of one. Only the support organisation plans it. */
@Component({
  selector: 'app-help-support-create',
  imports: [ChoiceField, DateField, IonButton, IonContent, PageHeader, TextField, TextPipe],
  templateUrl: './help-support-create.html',
})
export class HelpSupportCreatePage implements OnInit {
  private readonly attsum = inject(AdminReportProvider);
  private readonly texts = inject(Texts);

  /** 0 for a new task, 1 to change `data`. */
  readonly flag = input.required<0 | 1>();
  /** The user belongs to the support organisation. */
  readonly domain = input(false);
  readonly data = input<SupportTask>();

  /** Lists that only the long form has. */
  private readonly isLong = computed(() => this.domain() || undefined);

  protected readonly category = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) =>
        this.attsum.Categorylist({ user_id: uniqueid }, access_token),
    }),
    list: ({ category_list }) => category_list,
    option: ({ category_id, category_name }) => ({ value: category_id, label: category_name }),
  });
  protected readonly module = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) => {
        const all = { web_developer_name: '', mobile_developer_name: '', module_name: '' };
        return this.attsum.Modulelist({ user_id: uniqueid, ...all }, access_token);
      },
    }),
    list: ({ module_list_array }) => module_list_array,
    option: ({ module_id, module_name }) => ({ value: module_id, label: module_name }),
  });
  protected readonly platform = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) =>
        this.attsum.Platformlist({ user_id: uniqueid }, access_token),
      answered: ({ platform_list }) => {
        // A task may name its platform.
        const named = platform_list?.find(
          ({ platform_name }) => platform_name === this.platform.id(),
        );
        if (named) this.platform.id.set(String(named.platform_id));
      },
    }),
    list: ({ platform_list }) => platform_list,
    option: ({ platform_id, platform_name }) => ({ value: platform_id, label: platform_name }),
  });
  protected readonly priority = choice({
    from: offered({
      ask: ({ uniqueid, access_token }) =>
        this.attsum.Prioritylist({ user_id: uniqueid }, access_token),
    }),
    list: ({ priority_list }) => priority_list,
    option: ({ priority_id, priority_name }) => ({ value: priority_id, label: priority_name }),
  });
  protected readonly developer = choice({
    from: offered({
      params: this.isLong,
      ask: ({ uniqueid, access_token }) =>
        this.attsum.Developerlist({ user_id: uniqueid, ...everybody }, access_token),
    }),
    list: ({ developers_list_array }) => developers_list_array,
    option: ({ employee_id, employee_first_name }) => ({
      value: employee_id,
      label: employee_first_name,
    }),
  });
  protected readonly status = choice({
    from: offered({
      params: this.isLong,
      ask: ({ uniqueid, access_token }) =>
        this.attsum.StatusList({ user_id: uniqueid }, access_token),
    }),
    list: ({ status_list }) => status_list,
    option: ({ status_id, status_name }) => ({ value: status_id, label: status_name }),
  });
  protected readonly school = choice({
    from: offered({
      params: this.isLong,
      ask: ({ uniqueid, access_token }) =>
        this.attsum.schoollist({ user_id: uniqueid }, access_token),
    }),
    list: ({ school_list }) => school_list,
    option: ({ school_id, school_name }) => ({ value: school_id, label: school_name }),
  });
  protected readonly task_start_date = signal('');
  protected readonly task_end_date = endOf(this.task_start_date);
  protected readonly description = signal('');
  protected readonly task_link = signal('');

  protected readonly CreateTask = submission({
    ask: ({ uniqueid, access_token }) => {
      const task = {
        category_id: this.category.id(),
        task_start_date: this.task_start_date(),
        task_end_date: this.task_end_date(),
        school_id: this.school.id(),
        platform: this.platform.id(),
        module_id: this.module.id(),
        description: this.description(),
        task_link: this.task_link(),
        status: this.status.id(),
        assign_to: this.developer.id(),
        priority: this.priority.id(),
        user_id: uniqueid,
        ...(this.flag() === 1 && { task_id: this.data()?.task_id }),
      };
      return this.attsum.Createtask(task, access_token);
    },
    title: this.texts.get('message_create.aler'),
    leadsTo: 'back',
  });

  ngOnInit() {
    const task = this.data();
    if (this.flag() !== 1 || !task) return;
    this.category.id.set(textOf(task.category_id));
    this.module.id.set(textOf(task.module_id));
    this.platform.id.set(textOf(task.platform));
    this.priority.id.set(textOf(task.priority_id));
    this.developer.id.set(textOf(task.developer_id));
    this.status.id.set(textOf(task.status_id));
    this.school.id.set(textOf(task.school_id));
    this.task_start_date.set(dayOf(task.task_start_date));
    this.task_end_date.set(dayOf(task.task_end_date));
    this.description.set(textOf(task.description));
    this.task_link.set(textOf(task.task_link));
  }
}

/** What a task lacks, such as somebody who works on it, comes as null. */
const textOf = (value: string | null) => String(value ?? '');

/** The support desk writes DD-MM-YYYY. */
const dayOf = (date: string | null) => textOf(date).split('-').reverse().join('-');
