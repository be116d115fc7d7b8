import type { ApiResponse } from './requests';

/**
 * What the institute's server sets for a role: which modules it sees, under which titles, and the
 * switches of many screens. A switch is on for exactly the value named here; a missing one is off.
 */
export interface DynamicMenuDetails extends ApiResponse {
  /** By module: "enabled" shows it. */
  menus?: Record<string, string | undefined>;
  /** By module: its title. */
  module_headers?: Record<string, string | undefined>;
  welcome_meesage?: { welcome_message: string | null };
  web_link?: { web_url: string };
  /** "Yes" lets the user switch between the institutes of a group. */
  switch_institute?: { switch_institute_is_enabled: string };
  /** The institute's own words for a class and a section, and the prompts to choose one. */
  course_batch?: {
    course: string;
    batch: string;
    course_selected: string;
    batch_selected: string;
  };
  /** "Advance leave request" selects the advance leave mode. */
  leave_configuration?: { emp_leave_request: string };
  visitor_settings?: {
    /** "yes" */
    security: string;
    employee_create: string;
    activity_approve: string;
    log_approve: string;
  };
  /** Each "enabled". The odd spelling is the server's. */
  attendance_configuration?: {
    camera_attendance: string;
    daywise_attendnace: string;
    import_permission: string;
    subjectwise_attendance: string;
  };
  /** Who may write messages to whom: each "enabled". */
  configuration?: Record<string, string | undefined>;
}

/** Whether the user may move between the institutes of a group. */
export function maySwitchInstitute(menu: DynamicMenuDetails | null) {
  return menu?.switch_institute?.switch_institute_is_enabled === 'Yes';
}
