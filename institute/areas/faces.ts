import { Refused, answers } from '../answers.ts';
import { cameraPhoto, profilePhoto } from '../model/face-photos.ts';

/** Ids of the enrolled faces, by the student's unique id. */
const makeFaces = () => new Map<string, string>();

/** The lists from which faces are enrolled, and what is told of them. */
export default answers({
  getClassesUrl({ institute, user }) {
    const sections = user.role === 'Employee' ? institute.sectionsOf(user) : institute.sections;
    if (!sections.length) throw new Refused('You have no class.');
    return {
      data: sections.map(({ id, name, course }) => ({
        course_id: String(course.id),
        course_name: course.name,
        batch_id: String(id),
        batch_name: name,
      })),
    };
  },

  getEmployeeStudentList: ({ institute, fields }) => ({
    total_users: institute.section(fields.batch_id).students.map((student) => ({
      id: student.uniqueId,
      name: student.fullName,
      face_id: institute.records(makeFaces).get(student.uniqueId) ?? '',
      ...profilePhoto(institute, student),
    })),
  }),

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
