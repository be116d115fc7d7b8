import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { UrlProvider } from '../core/url-provider';
import type { MaintenanceIssues } from './admin-dashboard/hostel';
import type { FoodFeedbackEntry } from './hostel/food-feedback';
import type { HostelOccupant } from './hostel/hostel-occupant';
import type {
  BedSearch,
  BedStatuses,
  FoodFeedback,
  FoodMenu,
  FoodPreferences,
  FoundBeds,
  HostelAllotments,
  HostelBeds,
  HostelFloors,
  HostelPlace,
  HostelRollCall,
  HostelRooms,
  Hostels,
  MessDues,
  OutPassRequest,
  OutPassStudents,
  OutPasses,
  RollCallList,
  RoomChangeCatalog,
  RoomChangeRequest,
} from './hostel/records';

/** By what the log of who signed in and out is narrowed down. */
export interface ActivityLogFilter {
  /** 1: all users. 2: students. 3: parents. 4: employees. 5: administrators. */
  type: number;
  /** One section; "" for all. */
  batch_id: string;
  /** One user; "" for all. */
  selected_user_id: string;
}

/** Somebody has signed in or out. */
export interface ActivityLogEntry {
  user_id: string | number;
  user_name: string;
  /** 2: signed out. Anything else: signed in. */
  activity_id?: string | number;
  /** The same in words. */
  activity_type: string;
  datetime: string;
  user_role: string;
  user_ip_address: string;
}

export interface ActivityLog extends ApiResponse {
  activity_feed_list?: ActivityLogEntry[];
}

type Id = string | number;
/** Nearly every request tells who asks. */
type By<Request> = { user_id: string } & Request;
type OnDate = By<{ date: string }>;

/** Requests about the hostels, and the log of who signed in and out. */
@Service()
export class HostelProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  // A resident's own room and food

  getCheckHostel(userId: string, token: string) {
    return this.requests.get(this.url.getCheckHostel(userId), { token });
  }

  getHostelData(userId: string, token: string) {
    return this.requests.get(this.url.getHostelUrl(userId), { token });
  }

  getHostelFoodData(userId: string, token: string) {
    return this.requests.get(this.url.getHostelFoodUrl<FoodPreferences>(userId), { token });
  }

  foodPerference(request: { food_preference: string; uid: string }, userId: string, token: string) {
    return this.requests.post(this.url.getRegistarHostelUrl(userId), request, {
      token,
    });
  }

  getMessData(userId: string, token: string) {
    return this.requests.get(this.url.getMessDueUrl<MessDues>(userId), { token });
  }

  getHostelChangeData(userId: string, token: string) {
    return this.requests.get(this.url.getHostelDetailsUrl<RoomChangeCatalog>(userId), { token });
  }

  changeRoom(request: RoomChangeRequest, userId: string, token: string) {
    return this.requests.post(this.url.getChangeRoomUrl(userId), request, { token });
  }

  // What parents see of a child

  getHostelParentData(userId: string, studentId: string, token: string) {
    const address = this.url.getParentHostelUrl<HostelAllotments>(userId, studentId);
    return this.requests.get(address, { token });
  }

  getHostelParentOutpass(userId: string, studentId: string, token: string) {
    const address = this.url.getParentHoatelOutpass<OutPasses>(userId, studentId);
    return this.requests.get(address, { token });
  }

  // Out passes

  outPass(request: OnDate, token: string) {
    return this.requests.post(this.url.getOutpass<OutPasses>(), request, { token });
  }

  createOP(request: By<OutPassRequest> & { status: '1'; outpass_id: 0 }, token: string) {
    return this.requests.post(this.url.createOutPass(), request, { token });
  }

  /** Status 2 approves, 3 cancels. */
  approveOp(request: By<{ outpass_id: Id; status: 2 | 3 }>, token: string) {
    return this.requests.post(this.url.approveOp(), request, { token });
  }

  /** For whom an employee may ask. */
  getStuList(userId: string, token: string) {
    return this.requests.get(this.url.getStuListOP<OutPassStudents>(userId), { token });
  }

  // Food. Without a date the server chooses what it lists

  feedBack(request: OnDate, token: string) {
    const address = this.url.getHostelFeedBack<
      ApiResponse & { feedback_list?: FoodFeedbackEntry[] }
    >();
    return this.requests.post(address, request, { token });
  }

  getMenu(request: OnDate, token: string) {
    return this.requests.post(this.url.getHostelFood<FoodMenu>(), request, { token });
  }

  postFeedBack(request: By<FoodFeedback>, token: string) {
    return this.requests.post(this.url.postFeedBack(), request, { token });
  }

  // Repairs

  getHostelMaintenance(userId: string, token: string) {
    return this.requests.get(this.url.getHostelMaintenance<MaintenanceIssues>(userId), { token });
  }

  postHostelMaintenance(request: By<{ subject: string; issue: string }>, token: string) {
    return this.requests.post(this.url.postHostelMaintenance(), request, { token });
  }

  // Hostels, floors, rooms, beds, and who sleeps there

  getHostel(userId: string, token: string) {
    return this.requests.get(this.url.getHostel<Hostels>(userId), { token });
  }

  getFloor(request: By<{ hostel_id: Id }>, token: string) {
    return this.requests.post(this.url.getFloor<HostelFloors>(), request, { token });
  }

  getRoom(request: By<{ hostel_id: Id; floor_id: Id }>, token: string) {
    return this.requests.post(this.url.getRoom<HostelRooms>(), request, { token });
  }

  getBedlist(request: By<HostelPlace>, token: string) {
    return this.requests.post(this.url.getbedlist<HostelBeds>(), request, { token });
  }

  gethosViewstatus(request: { user_id: string }, token: string) {
    return this.requests.post(this.url.getviewstatus<BedStatuses>(), request, { token });
  }

  getHosteldetails(request: By<BedSearch>, token: string) {
    return this.requests.post(this.url.gethosteldetails<FoundBeds>(), request, { token });
  }

  getViewstudetails(request: By<HostelPlace>, token: string) {
    const address = this.url.getviewstudetails<
      ApiResponse & { search_details?: HostelOccupant[] }
    >();
    return this.requests.post(address, request, { token });
  }

  // Roll call

  /** `room_no` and `floor_no` are ids. */
  getHostelStudent(request: By<{ hostel_id: Id; room_no: Id; floor_no: Id }>, token: string) {
    return this.requests.post(this.url.getHostelStudent<RollCallList>(), request, { token });
  }

  postHostelAttendance(request: By<HostelRollCall>, token: string) {
    return this.requests.post(this.url.submitAttendance(), request, { token });
  }

  getParentFeeds(request: ActivityLogFilter & { user_id: string }, token: string) {
    return this.requests.post(this.url.getParFeedUrl<ActivityLog>(), request, { token });
  }
}
