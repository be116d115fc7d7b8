import type { ApiResponse } from '../../core/requests';

export interface SwitchInstituteRequest {
  user_id: string;
  /** Push token of the device. */
  device_id: string | null;
  /** The institute to switch to. */
  school_id: string;
}

export interface SwitchInstituteReply extends ApiResponse {
  /** Session token at the chosen institute. */
  token?: string;
  /** "No" refuses the switch, whatever the status says. */
  switching_allowed?: string;
}
