import type { ApiResponse } from '../../core/requests';

export interface TaskListQuery {
  /** The user's own tasks; empty for all. */
  user_id: string;
  employee_id: string;
  school_id: string;
  status_id: string;
  task_start_date: string;
  task_end_date: string;
  description: string;
  platform: string;
  module_id: string;
  category_id: string;
  priority_id: string;
}

/** A task of the support desk. Its dates are written DD-MM-YYYY. */
export interface SupportTask {
  task_id: string;
  category_id: string;
  category: string;
  category_color_code: string;
  module_id: string;
  module: string;
  priority_id: string;
  priority: string;
  priority_color_code: string;
  status_id: string;
  status: string;
  status_color_code: string;
  platform: string;
  description: string;
  /** Empty without one. */
  task_link: string;
  task_start_date: string;
  task_end_date: string;
  school_id: string;
  /** The institute that the task is for. */
  to_whom: string;
  /** Who works on it, if anybody does yet. */
  developer_id: string | null;
  created_by: string;
}

export interface SupportTasks extends ApiResponse {
  /** 1, as a number or as text, where the user may see all tasks. */
  show_task_dropdown?: number | string;
  task_list_array?: SupportTask[];
}

/** A task that waits for approval. */
export interface TaskApprovalRequest extends SupportTask {
  /** Of the request, not of the task. */
  id: string;
}

export interface TaskApprovalRequests extends ApiResponse {
  task_list_array?: TaskApprovalRequest[];
}
