import type { ApiResponse } from '../../core/requests';

type Id = string | number;

export interface HostelSummary {
  hostel_id: Id;
  hostel_name: string;
  type: string;
  /** "" for a hostel without blocks. */
  block: string;
  /** One for each warden. */
  warden_name: string[];
  address: string;
}

export interface HostelFloor {
  id: Id;
  /** What people call it. */
  floor_no: string;
}

export interface HostelRoom {
  id: Id;
  room_no: string;
  no_of_bed: Id;
  room_availability: string;
}

export interface HostelBed {
  bed_id: Id;
  bed_no: string;
}

export interface Hostels extends ApiResponse {
  hostel_list?: HostelSummary[];
}

export interface HostelFloors extends ApiResponse {
  hostel_name?: string;
  floor_list?: HostelFloor[];
}

export interface HostelRooms extends ApiResponse {
  hostel_name?: string;
  floor_no?: string;
  room_list?: HostelRoom[];
}

export interface HostelBeds extends ApiResponse {
  hostel_name?: string;
  floor_no?: string;
  room_no?: string;
  bed_details?: HostelBed[];
}

/** What a bed can be: taken, free and so on. */
export interface BedStatuses extends ApiResponse {
  status_details?: { status: Id; description: string }[];
}

/** Where somebody looks: what is not chosen is "". */
export interface HostelPlace {
  hostel_id: Id;
  floor_id: Id;
  room_id: Id;
}

export interface BedSearch extends HostelPlace {
  bed_id: Id;
  status: Id;
}

export interface BedOccupancy {
  hostel_name: string;
  floor_no: string;
  room_no: string;
  bed_no: string;
  status: string;
}

export interface FoundBeds extends ApiResponse {
  search_details?: BedOccupancy[];
}

export interface RollCallStudent {
  student_id: Id;
  student_name: string;
  /** "No" for who can't be there, as with an out pass. */
  mark_attendance: string;
}

export interface RollCallList extends ApiResponse {
  student_list?: RollCallStudent[];
  attendance_type_list?: { type_id: Id; type: string }[];
}

/** Who is there at a session of the day. */
export interface HostelRollCall {
  student_id: readonly Id[];
  session: string;
  present: 1;
}

/** All beds of the institute. Each entry names the one above it by id. */
export interface RoomChangeCatalog extends ApiResponse {
  data?: {
    hostels?: { id: Id; hostel_name: string }[];
    floor?: { id: Id; hostel_id: Id; floor: Id }[];
    room?: { id: Id; floor_id: Id; room_number: Id }[];
    bed?: { room_id: Id; bed_no: Id }[];
  };
}

/** Only the hostel goes by its id, all else by what it is called. */
export interface RoomChangeRequest {
  hostel_id: Id;
  floor: Id;
  room_no: Id;
  bed_no: Id;
}

/** Where a child sleeps. */
export interface HostelAllotment {
  hostel_name: string;
  floor: string;
  room_number: string;
  bed: string;
  cupboard: string;
  study_table: string;
}

export interface HostelAllotments extends ApiResponse {
  hostel_details?: HostelAllotment[];
}

/** Leave to be out of the hostel. */
export interface OutPass {
  outpass_id: Id;
  student_name: string;
  reason: string;
  from_date: string;
  to_date: string;
  return_date: string;
  /** "Approved" is the one that counts. */
  status: string;
}

export interface OutPasses extends ApiResponse {
  outpass_list?: OutPass[];
}

export interface OutPassRequest {
  /** Only employees name a student: all others ask for themselves. */
  student_id: string;
  /** "2026-07-01T13:30" */
  from_date: string;
  to_date: string;
  reason: string;
  /** "2026-07-01" */
  return_date: string;
}

export interface OutPassStudents extends ApiResponse {
  student_list?: { student_id: Id; student_name: string }[];
}

export interface FoodMenuItem {
  food_id: Id;
  dish_names: string;
  day: string;
  /** Which meal it is. */
  type: string;
}

export interface FoodMenu extends ApiResponse {
  food_menu_list?: FoodMenuItem[];
}

export interface FoodFeedback {
  date: string;
  /** 0 for none. */
  food_id: Id;
  /** Stars; 0 for none. */
  ratings: number;
  title: string;
  feedback: string;
  /** Name of a file in the cloud store; "" for none. */
  attachments: string;
}

export interface FoodPreferences extends ApiResponse {
  food_preference?: { id: Id; name: string }[];
}

export interface MessDues extends ApiResponse {
  mess_due?: MessDueEntry[];
}

export interface MessDueEntry {
  student_first_name: string;
  student_middle_name?: string;
  student_last_name: string;
  amount: Id;
}
