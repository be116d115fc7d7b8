/*
 * Handles homework from the setting to the mark. An assignment holds what is common to its
 * students, and its copies hold what belongs to one student: files, date of handing in, mark and
 * comments. Teachers list whole assignments, while families see copies, with the details of the
 * assignment added by `describe`. Comments can hang on either, so the readers merge both lists and
 * `commentsFor` puts them in order. Setting, marking, handing in and commenting change the records
 * first and then notify the other side.
 */
import { Refused, answers } from '../answers.ts';
import { type Assignment, type Comment, type Copy, makeAssignments } from '../model/assignments.ts';
import { attendanceBook } from '../model/attendance.ts';
import { asTaught } from '../model/classes.ts';
import { day } from '../model/dates.ts';
import { fileAddress } from '../model/files.ts';
import type { Institute } from '../model/institute.ts';
import { notify, notifyFamily } from '../model/notifications.ts';
import type { Person, Student } from '../model/people.ts';
import { nameIn } from '../model/records.ts';
import { chapterOn, makeChapters } from '../model/syllabus.ts';

/**
 * Both are lists and are read from `body`. The cast checks nothing at run time, and `student_id`
 * must be present even when nobody is chosen, because its length is read.
 */
interface NewAssignment {
  student_id: string[];
  question: string[];
}

/** Homework: teachers set and mark it, students hand it in, both talk about it. */
export default answers({
  /** What the class learns on that day, in the subjects that the user has to do with. */
  getAssignmentLessonListUrl({ institute, user, fields }) {
    const section = institute.section(fields.batch_id);
    // What is offered is the overlap of two lists: the user's subjects in this section, and those
    // with a lesson on the date. It goes through the former, so a subject with two lessons that
    // day is not listed twice for that. A subject without a chapter on the date drops out.
    const own = institute.subjectsOf(institute.employee(user.uniqueId), section);
    const taught = attendanceBook(institute)
      .lessons(section, fields.date)
      .map(({ subject }) => subject);
    const chapters = own
      .filter((subject) => taught.includes(subject))
      .flatMap((subject) => chapterOn(institute, subject, fields.date) ?? []);
    if (!chapters.length) throw new Refused('You have no lesson with this class that day.');
    return {
      lesson_planner: chapters.map(({ id, name, subject }) => ({
        lesson_id: id,
        lesson: `${asTaught({ section, subject }).name}: ${name}`,
      })),
    };
  },

  /** Without chosen students it is for the whole section. */
  getCreateAssignmentUrl({ institute, user, fields, body }) {
    const name = nameIn(fields.assignment_name);
    const section = institute.section(fields.batch_id);
    const { student_id, question } = body as NewAssignment;
    const students = student_id.length
      ? student_id.map((id) => institute.student(id))
      : section.students;
    const chapters = institute.records(makeChapters);
    const fileName = fields.assignment_file_name;
    const subject = institute.subject(fields.subject_id);
    // The lesson is kept by its name. If `lesson_id` matches no chapter it stays undefined, and
    // `describe` later calls the assignment "Subjectwise". Without a file name there is no link
    // either.
    institute.records(makeAssignments).set(
      {
        name,
        subject,
        section,
        teacher: institute.employee(user.uniqueId),
        lesson: chapters.find(({ id }) => String(id) === fields.lesson_id)?.name,
        dueOn: fields.submission_date,
        description: fields.description,
        questions: question,
        maximum: fields.assignment_mark,
        fileName,
        fileLink: fileName && fileAddress(institute, 'emp_assignment_folder', fileName),
      },
      students,
    );
    const message = `${asTaught({ section, subject }).name}: ${name}`;
    // Runs over the same students that were given the assignment, and after it was stored, so the
    // news does not come ahead of the homework.
    for (const student of students) {
      notifyFamily(institute, student, { type: 15, title: 'New assignment', message });
    }
    return { message: `"${name}" is set.` };
  },

  // The student is named by `ids.user` here and by `ids.student` for a parent. `user` goes along
  // as the reader, which decides where a comment gets its delete button.
  getAssignmsentUrl: ({ institute, user, ids }) =>
    copiesOf(institute, institute.student(ids.user), user),
  getParentAssignment: ({ institute, user, ids }) =>
    copiesOf(institute, institute.student(ids.student), user),

  // Shows teachers what they have set themselves, and class teachers also what others have set for
  // their section. `created_by` tells the two apart.
  getEmpAssignmsentUrl({ institute, user }) {
    const employee = institute.employee(user.uniqueId);
    const own = institute
      .records(makeAssignments)
      .all.filter(
        ({ teacher, section }) => teacher === employee || section.classTeacher === employee,
      );
    if (!own.length) throw new Refused('There are no assignments.');
    return {
      assignment_details: own.map((assignment) => ({
        ...describe(assignment),
        id: assignment.id,
        mark: assignment.maximum || null,
        created_by: assignment.teacher === employee ? 'self' : 'other',
        submitted_student_details: assignment.copies
          .filter(({ submittedOn }) => submittedOn)
          .map((copy) => ({
            stu_assignment_id: copy.id,
            student_name: copy.student.fullName,
            submitted_date: copy.submittedOn,
            stu_file_link: workOf(institute, copy).link,
          })),
        comments_list: commentsFor(user, [...assignment.comments, ...questionsIn(assignment)]),
      })),
    };
  },

  // Homework can be withdrawn until the first student has handed in a copy; from then on it is
  // refused, as the work would vanish with it.
  deleteAssignmentUrl({ institute, ids }) {
    const { all } = institute.records(makeAssignments);
    const place = all.findIndex(({ id }) => String(id) === ids.assignment);
    if (place < 0) throw new Refused('This assignment is gone already.');
    if (all[place].copies.some(({ submittedOn }) => submittedOn)) {
      throw new Refused('Somebody has handed in their work meanwhile.');
    }
    // The check for a missing assignment must come before this: `splice` counts -1 from the end
    // and would remove the last assignment.
    all.splice(place, 1);
  },

  getEmployeeAssignmentDetailsUrl: ({ institute, user, fields }) => ({
    comments_list: commentsFor(user, findCopy(institute, fields.stu_assignment_id).comments),
  }),

  getEmployeeEnterassignmentMarkUrl({ institute, fields }) {
    // In spite of its name the field holds the id of a copy, as the mark belongs to one student.
    const copy = findCopy(institute, fields.assignment_id);
    const assignment = assignmentOf(institute, copy);
    const { maximum, name } = assignment;
    // Written as a negation so that text is refused too: "abc" becomes NaN, for which both
    // comparisons are false. With a maximum of 20, "18" passes and "21" does not; without a
    // maximum the limit is 100.
    if (!(Number(fields.mark) >= 0 && Number(fields.mark) <= Number(maximum || 100))) {
      throw new Refused(`The mark must lie between 0 and ${maximum || 100}.`);
    }
    copy.mark = fields.mark;
    // `markOf` reads the mark from the copy, so the message has to be made after the mark is set.
    const message = `"${name}" is marked: ${markOf(assignment, copy)}`;
    notifyFamily(institute, copy.student, { type: 15, title: 'Assignment', message });
    return { message: 'The mark is saved.' };
  },

  getAssignmentPostCommentUrl({ institute, user, fields }) {
    const assignments = institute.records(makeAssignments);
    // The id may be that of an assignment, for a word to the whole group, or that of a copy, for a
    // talk about one student's work.
    const thread = assignments.thread(fields.stu_assignment_id);
    if (!thread) throw new Refused('This assignment is gone.');
    if (!fields.comment.trim()) throw new Refused('Write a comment first.');
    thread.comments.push({ id: assignments.nextId(), by: user, text: fields.comment });
    tellOthers(institute, thread, user);
    return { message: 'Your comment is posted.' };
  },

  getAssignmentDeleteCommentUrl({ institute, user, fields }) {
    // The request does not say where the comment hangs, so assignments and copies are searched
    // together.
    const threads = institute
      .records(makeAssignments)
      .all.flatMap((assignment) => [assignment, ...assignment.copies]);
    // Both must fit, the id and the author, which matches the delete button that `commentsFor`
    // shows on one's own comments.
    const isMeant = ({ id, by }: Comment) => String(id) === fields.comment_id && by === user;
    const thread = threads.find(({ comments }) => comments.some(isMeant));
    if (!thread) throw new Refused('This comment is gone already.');
    thread.comments = thread.comments.filter((comment) => !isMeant(comment));
    return { message: 'Your comment is deleted.' };
  },

  getAssignmentFileUploadUrl({ institute, user, fields }) {
    const { files } = findCopy(institute, fields.stu_assignment_id);
    // Keyed by person: a new upload replaces one's own earlier file, while student and parent can
    // each have one on the same copy.
    files.set(user, fields.stu_assignment_file);
  },

  getAssignmentSubmitUrl({ institute, fields }) {
    const copy = findCopy(institute, fields.stu_assignment_id);
    // `||=` keeps the first date when the work is handed in again; the teacher is notified each
    // time.
    copy.submittedOn ||= day();
    const { teacher, name } = assignmentOf(institute, copy);
    notify(institute, [teacher], {
      type: 15,
      title: 'Assignment',
      message: `${copy.student.fullName} has handed in "${name}"`,
    });
    return { message: 'It is handed in.' };
  },
});

/**
 * Assignments without a copy for this student are passed over. The id in the answer is that of the
 * copy, which the later requests on this work expect.
 */
function copiesOf(institute: Institute, student: Student, reader: Person) {
  const own = institute.records(makeAssignments).all.flatMap((assignment) => {
    const copy = assignment.copies.find((copy) => copy.student === student);
    return copy ? [{ assignment, copy }] : [];
  });
  if (!own.length) throw new Refused('There are no assignments.');
  return {
    stu_assignments: own.map(({ assignment, copy }) => {
      const { link, name, by } = workOf(institute, copy);
      return {
        ...describe(assignment),
        id: copy.id,
        mark: markOf(assignment, copy),
        submitted_date: copy.submittedOn || null,
        submitted: copy.submittedOn && `${copy.submittedOn}, by ${by}`,
        stu_assignment_file: link,
        stu_file_name: name,
        comments_list: commentsFor(reader, [...assignment.comments, ...copy.comments]),
      };
    }),
  };
}

/** It has one link: to its file or, where several have handed in theirs, to a page that lists them. */
function workOf(institute: Institute, { id, files }: Copy) {
  // No file gives a null link, one file its own address. Two files, "a.pdf" and "b.pdf", give the
  // name "a.pdf, b.pdf" and the page for this copy, with that name encoded because commas and
  // spaces cannot stand in the path as they are.
  const names = [...files.values()];
  const name = names.join(', ');
  const link =
    names.length > 1
      ? `${institute.address}/work/${id}/${encodeURIComponent(name)}`
      : name && fileAddress(institute, 'stu_assignment_folder', name);
  const by = [...files.keys()].map(({ fullName }) => fullName).join(' and ');
  return { name, link: link || null, by };
}

/** What is written about work that is not there yet: the teacher has no other place to read it. */
const questionsIn = ({ copies }: Assignment) =>
  copies.filter(({ submittedOn }) => !submittedOn).flatMap(({ comments }) => comments);

/** "18 / 20", a dash as long as it is not marked, or null where there are no marks. */
function markOf({ maximum }: Assignment, { mark }: Copy) {
  // A mark of "18" without a maximum gives "18 / 100". A mark of "0" is a text that is not empty,
  // so it shows as "0" and not as the dash.
  return mark || maximum ? `${mark || '\u2013'} / ${maximum || 100}` : null;
}

function describe({ subject, section, teacher, ...assignment }: Assignment) {
  return {
    name: assignment.name,
    subject: asTaught({ section, subject }).name,
    teacher_name: teacher.fullName,
    course: section.course.name,
    section: section.name,
    type: assignment.lesson ? 'Lessonwise' : 'Subjectwise',
    submission_date: assignment.dueOn,
    description: assignment.description,
    question: assignment.questions,
    file_link: assignment.fileLink,
    file_name: assignment.fileName,
  };
}

/** In the order in which they were written. */
function commentsFor(reader: Person, comments: Comment[]) {
  // The ids grow with time, so sorting by them restores the order after two threads were joined.
  // `toSorted` makes a new list and leaves the stored one alone.
  return comments
    .toSorted((one, other) => one.id - other.id)
    .map(({ id, by, text }) => ({
      comment_id: id,
      commented_by: by.fullName,
      comment: text,
      show_delete_comment_button: by === reader ? 'Yes' : 'No',
    }));
}

/** Families write to the teacher, teachers to one student or to all who have the assignment. */
function tellOthers(institute: Institute, thread: Assignment | Copy, by: Person) {
  // An assignment has `copies` and a copy has not, which tells the two kinds of thread apart.
  const isForAll = 'copies' in thread;
  const { name, teacher } = isForAll ? thread : assignmentOf(institute, thread);
  const message = `${by.fullName} wrote about "${name}"`;
  const news = { type: 15, title: 'Assignment', message };
  if (by.role !== 'Employee') return notify(institute, [teacher], news);
  for (const { student } of isForAll ? thread.copies : [thread]) {
    notifyFamily(institute, student, news);
  }
}

function findCopy(institute: Institute, id: string) {
  const copy = institute.records(makeAssignments).copy(id);
  if (!copy) throw new Refused('There is no such assignment.');
  return copy;
}

/**
 * The `!` relies on the copy belonging to an assignment that is still in the list.
 */
function assignmentOf(institute: Institute, copy: Copy) {
  return institute.records(makeAssignments).all.find(({ copies }) => copies.includes(copy))!;
}
