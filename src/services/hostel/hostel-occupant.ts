/** A resident with the bed, as an administrator's search finds them. */
export interface HostelOccupant {
  hostel_name: string;
  floor_no: string;
  room_no: string;
  bed_no: string;
  student_name: string;
  address: string;
  contact_no: string;
  course_batch: string;
}
