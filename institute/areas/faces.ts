import { answers } from '../answers.ts';
import { cameraPhoto } from '../model/face-photos.ts';

/** Ids of the enrolled faces, by the student's unique id. */
export const makeFaces = () => new Map<string, string>();

/** Enrolled faces, and the camera that looks for them. */
export default answers({
  getPostFaceDataUrl({ institute, body }) {
    const { user_data } = body as { user_data: { user_id: string; face_data: string }[] };
    const students = user_data.map(({ user_id, face_data }) => {
      const student = institute.student(user_id);
      institute.records(makeFaces).set(student.uniqueId, face_data);
      return student.fullName;
    });
    return { message: `The face of ${students.join(', ')} is enrolled.` };
  },

  getCCTVCameraUrl: ({ institute }) => cameraPhoto(institute),
});
