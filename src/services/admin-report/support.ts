import type { ApiResponse } from '../../core/requests';

// What a task of the support desk can be given.

export interface TaskCategories extends ApiResponse {
  category_list?: { category_id: string; category_name: string }[];
}

export interface TaskPriorities extends ApiResponse {
  priority_list?: { priority_id: string; priority_name: string }[];
}

export interface TaskPlatforms extends ApiResponse {
  platform_list?: { platform_id: string; platform_name: string }[];
}

/** The names narrow the list down; "" does not. */
export interface TaskModulesRequest {
  user_id: string;
  web_developer_name: string;
  mobile_developer_name: string;
  module_name: string;
}

export interface TaskModules extends ApiResponse {
  module_list_array?: { module_id: string; module_name: string }[];
}

export interface TaskInstitutes extends ApiResponse {
  school_list?: { school_id: string; school_name: string }[];
}

/** All but the user narrow the list down; "" does not. */
export interface TaskDevelopersRequest {
  user_id: string;
  employee_id: string;
  employee_first_name: string;
  employee_middle_name: string;
  employee_last_name: string;
  department: string;
  designation: string;
  category: string;
}

export interface TaskDevelopers extends ApiResponse {
  developers_list_array?: { employee_id: string; employee_first_name: string }[];
}

/** With the id of a task it changes that one. */
export interface TaskSaveRequest {
  task_id?: string;
  user_id: string;
  category_id: string;
  task_start_date: string;
  task_end_date: string;
  school_id: string;
  platform: string;
  module_id: string;
  description: string;
  task_link: string;
  status: string;
  assign_to: string;
  priority: string;
}

export interface TaskCommentRequest {
  user_id: string;
  task_id: string;
  comment: string;
  /** Names of the files that are in the cloud store already. */
  screenshot: readonly string[];
}

export interface TaskComments extends ApiResponse {
  comments_total?: number | string;
  comments_array?: {
    comment: string;
    time: string;
    name: string;
    /** Its address, if there is one. */
    screenshot?: string | null;
  }[];
}
