import type { Operation } from './answers.ts';

/** Operations that the app calls without a session token. All others want a valid one. */
export const openOperations = [
  // Sign-in, recovery and sign-up
  'getDomain',
  'getSchoolList',
  'getLogin',
  'LogoutUrl',
  'getPasswordUrl',
  'getOTPurl',
  'getNewPassword',
  'getChangePwd',
  'getSignupOtpGenerateUrl',
  'validateCorrectOtpUrl',
  // The switch brings a token of the institute that the user comes from
  'getSwitchInstituteDetails',
  'switchInstituteDetails',
  // Menus and lists
  'getDynamicMenuUrl',
  'getVersionCode',
  'adminRolesGetUrl',
  'instituteSetupTimezonesUrl',
  'getReportTypes',
  // Chat and cameras
  'getTeacherChatUrl',
  'getCCTVCameraUrl',
  // Transport
  'getVehiclesDetails',
  'getTreskAllotmentdetails',
  'getAllotmentDetails',
] as const satisfies Operation[];

export type OpenOperation = (typeof openOperations)[number];
