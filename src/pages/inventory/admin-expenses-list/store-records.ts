/*
 * Opens the detail page with the record itself as its data, going through whenOnline first. The
 * flag chooses that page's layout and must be one of its keys.
 */
import { Service, inject } from '@angular/core';
import { Navigation } from '../../../core/navigation';
import { Server } from '../../../core/server';

/** Opens a store's record in full. */
@Service()
export class StoreRecords {
  private readonly navigation = inject(Navigation);
  private readonly server = inject(Server);

  open(data: object, flag: 'storeitem' | 'indent' | 'purchase' | 'grn' | 'sales') {
    return this.server.whenOnline(() =>
      this.navigation.push('AdminExpensesPopoverPage', { data, flag }),
    );
  }
}
