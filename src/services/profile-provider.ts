import { Service, inject } from '@angular/core';
import type { ProfileDetails } from '../core/profile-details';
import { type ApiResponse, Requests } from '../core/requests';
import type { UserType } from '../core/session';
import { UrlProvider } from '../core/url-provider';

/** The classes that a student was enrolled in, the present one first. */
export interface ClassReply extends ApiResponse {
  data?: {
    academic_yr_id: string;
    academic_yr: string;
    course_name: string;
    batch_name: string;
    status: string;
  }[];
  /** What an employee teaches, in place of `data`. */
  subject_assoc?: ProfileDetails['subject_assoc'];
}

/** The odd spelling is the server's. */
export interface AchievementReply extends ApiResponse {
  acheivements?: { title: string; description: string; file_name: string; file_link: string }[];
}

export interface ProfileDocumentReply extends ApiResponse {
  data?: { document_category: string; file: string; file_link: string; status: string }[];
}

export interface SubjectDetailsReply extends ApiResponse {
  /** `employee` is the teacher's name. */
  subjects?: { name: string; employee: string }[];
  /** `name` is that of the elective's group. */
  elective_subjects?: {
    name: string;
    elective_subject_name: string;
    employee_details?: { employee: string }[] | null;
  }[];
}

/** Requests about people's profiles. `personId` is the parent's child, or whom an administrator opened. */
@Service()
export class ProfileProvider {
  private readonly requests = inject(Requests);
  private readonly url = inject(UrlProvider);

  /** An administrator's `key` tells who it is: "stu" for a student, else an employee. */
  getProfileData(userId: string, userType: UserType, token: string, personId: string, key: string) {
    const address =
      userType === 'Student'
        ? this.url.getStuProfileUrl<ProfileDetails>(userId, userId)
        : userType === 'Parent' || (userType === 'Admin' && key === 'stu')
          ? this.url.getStuProfileUrl<ProfileDetails>(userId, personId)
          : this.url.getEmployeeProfileUrl<ProfileDetails>(
              userType === 'Admin' ? personId : userId,
            );
    return this.requests.get(address, { token });
  }

  /** A student's classes. An employee gets their own profile instead, as from `getProfileData`. */
  getClassData(userId: string, userType: UserType, token: string, personId: string) {
    const address =
      userType === 'Employee'
        ? this.url.getEmployeeProfileUrl<ClassReply>(userId)
        : this.url.getClassUrl<ClassReply>(userId, userType === 'Student' ? userId : personId);
    return this.requests.get(address, { token });
  }

  getAchievementData(userId: string, userType: UserType, token: string, personId: string) {
    const address =
      userType === 'Employee'
        ? this.url.getEmployeeAchievementUrl<AchievementReply>(userId)
        : this.url.getStuAchievementUrl<AchievementReply>(userId, personId);
    return this.requests.get(address, { token });
  }

  /**
   * An administrator's `kind` tells whose documents these are: "Student", or "Employee", whose id
   * then is `userId`.
   */
  getStuDoc(userId: string, userType: UserType, token: string, personId: string, kind: string) {
    const owner = ['Student', 'Employee'].includes(kind) ? kind : userType;
    const address =
      owner === 'Employee'
        ? this.url.getEmpDocURl<ProfileDocumentReply>(userId)
        : this.url.getStuDocUrl<ProfileDocumentReply>(userId, personId);
    return this.requests.get(address, { token });
  }

  getStudentSubjectDetails(userId: string, token: string, studentId: string) {
    const address = this.url.getStudentSubjectDetailsUrl<SubjectDetailsReply>(userId, studentId);
    return this.requests.get(address, { token });
  }

  getProfileParent(parentId: string, token: string) {
    return this.requests.get(this.url.getParentProfileUrl(parentId), { token });
  }
}
