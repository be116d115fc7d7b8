// STAND-IN until the real one is written over it.
import { Service } from '@angular/core';
import type { ApiResponse } from '../core/requests';
@Service()
export class AdminDashboardProvider {
  getnotificationcount(_u: string, _t: string): Promise<ApiResponse & { notification_count?: Record<string, number>[] }> {
    return Promise.resolve({ status: '400', message: '' });
  }
}
