import { Service, computed, inject } from '@angular/core';
import { offered } from '../../../components/choice/choice';
import { loaded } from '../../../core/loaded';
import { AdminReportProvider } from '../../../services/admin-report-provider';

/** What several reports and their filter offer to choose from. */
@Service({ autoProvided: false })
export class FeeLists {
  private readonly attend = inject(AdminReportProvider);

  /** Two of the reports begin with the first section. */
  readonly batches = loaded({
    ask: ({ uniqueid, access_token }) => this.attend.getBatch({ user_id: uniqueid }, access_token),
    offline: 'ask',
    waiting: false,
  });
  /** Undefined until the server has answered. Ids may be text or numbers. */
  readonly batchOptions = computed(() => {
    const reply = this.batches.value();
    return (
      reply &&
      (reply.batches_list ?? []).map(({ batch_id, batch_name }) => ({
        value: String(batch_id),
        label: batch_name,
      }))
    );
  });

  readonly categories = offered({
    ask: ({ uniqueid, access_token }) => this.attend.getfeecate(uniqueid, access_token),
    expired: '',
  });
}
