import type { StoredSession, UserType } from '../../core/session';
import type { LoginReply } from '../../services/user-auth-provider';

/** A sign-in that the server accepted, for a role that the app knows. */
export type Accepted = LoginReply & { user_type: UserType };

/** What is kept of a sign-in. Where the reply lacks a value, that of an earlier user goes. */
export function sessionOf(reply: Accepted): Partial<StoredSession> {
  return {
    login_done: 'true',
    user_type: reply.user_type,
    uniqueid: reply.unique_id,
    access_token: reply.access_token,
    ...ofRole(reply),
  };
}

function ofRole(reply: Accepted): Partial<StoredSession> {
  const { bucket, accesskey, secretkey, mail_folder } = reply;
  const { complaints_folder, hostel_feedback_folder, folder } = reply;
  const store = { bucket, accesskey, secretkey, mail_folder };

  switch (reply.user_type) {
    case 'Student':
      return {
        name: [reply.first_name, reply.middle_name, reply.last_name].join(' '),
        photo: reply.photo,
        uid: reply.stu_master_id,
        ...store,
        complaints_folder,
        hostel_feedback_folder,
        stu_assignment_folder: reply.stu_assignment_folder,
      };
    case 'Parent': {
      const child = reply.active_students?.[0];
      return {
        ...guardian(reply),
        active_students: reply.active_students,
        active_studentuid: child?.unique_id,
        active_stuMasterId: child?.stu_info_stu_master_id,
        name: child?.stu_full_name,
        photo: child?.stu_photo,
        ...store,
        complaints_folder,
        hostel_feedback_folder,
        stu_assignment_folder: reply.stu_assignment_folder,
        stu_docs_folder: reply.stu_docs_folder,
        par_profile_folder: reply.par_profile_folder,
        visitor: reply.parent_visitor,
      };
    }
    case 'Employee':
      return {
        name: reply.emp_full_name,
        photo: reply.photo,
        uid: reply.emp_master_id,
        batch_details: reply.batch_details,
        designation: reply.designation,
        ...store,
        complaints_folder,
        hostel_feedback_folder,
        folder,
        par_profile_folder: reply.par_profile_folder,
        visitor: reply.parent_visitor,
        emp_assignment_folder: reply.emp_assignment_folder,
        emp_docs_folder: reply.emp_docs_folder,
        face_id_folder: reply.face_data,
        capture_image: reply.capture_image,
        accesskey_face_recognition: reply.accesskey_face_recognition,
        secretkey_face_recognition: reply.secretkey_face_recognition,
        task_screenshot: reply.velo_support,
      };
    case 'Admin':
      return {
        photo: reply.admin_photo,
        ...store,
        folder,
        visitor: reply.parent_visitor ?? '',
        task_screenshot: reply.velo_support,
      };
    case 'Online Admission':
      return guardian(reply);
  }
}

function guardian({ guardian_master_id, guardian_name, photo }: Accepted): Partial<StoredSession> {
  return {
    uid: guardian_master_id,
    gid: guardian_master_id,
    pname: guardian_name,
    pphoto: photo,
  };
}
