import type { TaskListQuery } from '../../services/admin-dashboard/support';

/** Asks for every task. */
export const anyTask: TaskListQuery = {
  user_id: '',
  employee_id: '',
  school_id: '',
  status_id: '',
  task_start_date: '',
  task_end_date: '',
  description: '',
  platform: '',
  module_id: '',
  category_id: '',
  priority_id: '',
};
